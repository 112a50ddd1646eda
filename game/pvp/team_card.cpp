#include "game/pvp/team_card.h"

#include "game/frame/game_context.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/pvp_util.h"
#include "game/net/records/player.h"

COMPONENT(TeamCard)

void TeamCard::ShowScore(int32_t score) {
  lScore->SetText(ScriptLocalization::season_score() + ": " + GameContext::FormatNumber(score));
}

void TeamCard::ShowPlayer(const Mp::Pvp::Player& player) {
  Fill(player);
  for (const Ref<Label>& label : {lFound, lScore, lWinRate}) label->SetText("");
  if (!player.pvP2vs2SeasonData) return;
  ShowScore(player.pvP2vs2SeasonData->score);
  lWinRate->SetText(
      Filled(ScriptLocalization::win_rate(), "percent_number", ZQNetExtensions::GetWinrateText2v2(player)));
}

void TeamCard::ShowSelf() {
  Fill(CachePvp::MyInfo());
  lFound->SetText("");
  ShowScore(CachePvp::PvP2vs2SeasonData.score);
}

void TeamCard::ShowFree() {
  ShowUnknown();
  lFound->SetText("");
  lScore->SetText("?");
}

void TeamCard::ShowFound() {
  ShowUnknown();
  for (const Ref<Label>& label : {Get<PlayerCard>()->lName, lScore, lWinRate}) label->SetText("");
  lFound->SetText(ScriptLocalization::title_player_found());
}
