#include "game/pvp/popup_rank_reward.h"

#include <algorithm>

#include "game/frame/game_context.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/coop_messages.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/popup_main_pvp.h"
#include "game/social/medal_rank_title.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupRankReward)
COMPONENT(PopupRankReward2v2)

namespace {

constexpr const char* kTimeColour = "[44B52E]";

std::string InYellow(const std::string& what, int32_t amount) {
  return what + " [ffff00]" + std::to_string(amount) + "[-]";
}

}  // namespace

void PopupRankReward::OnEnabled() {
  const Mp::Pvp::PlayerLevel& rank = CachePvp::PlayerLevel;
  lYourRank->SetText(
      Filled(ScriptLocalization::msg_your_rank(), "rank_number", "[EE9D44FF]" + MedalRankTitle::TextOf(rank) + "[-]"));
  lTimeValue->SetText(SeasonText(ScriptLocalization::info_season_end(), CachePvp::timeEndSession, kTimeColour) + "[-]");
  sRank->SetPicture(MedalRankTitle::PictureOf(rank));
}

void PopupRankReward::bClose() { PopupManager::Instance()->HideRankRewardPopup(); }

void PopupRankReward2v2::OnEnabled() {
  lSeasonScore->SetText(ScriptLocalization::season_score() + ": [ffff00]" +
                        GameContext::FormatNumber(CachePvp::PvP2vs2SeasonData.score) + "[-]");
  if (!CachePvp::coopPvPTournamentInfo || !CachePvp::coopPvPTournamentInfo->info) return;
  const PvP2vs2TournamentInfo& season = *CachePvp::coopPvPTournamentInfo->info;
  const bool runs = season.state != PvP2vs2TournamentInfo::END;
  lTimeValue->SetText(SeasonText(runs ? ScriptLocalization::info_season_end() : ScriptLocalization::info_season_start(),
                                 runs ? season.endTimeRemain : season.startTimeRemain, kTimeColour) +
                      "[-]");
  for (size_t i = 0; i < std::min(season.rewards.size(), listChestName.size()); ++i) {
    const PvP2vs2SeasonRewardData& chest = season.rewards[i];
    listChestName[i]->SetText(CachePvp::MedalRank2v2Title(chest.name));
    listChestSprite[i]->SetPicture(CachePvp::GetSpriteNameChest(chest.name));
    listChestRequire[i]->SetText(InYellow(ScriptLocalization::label_require(), chest.scoreReward));
    listChestWin[i]->SetText(InYellow(ScriptLocalization::win() + ":", chest.scoreWin));
    listChestLose[i]->SetText(InYellow(ScriptLocalization::lose() + ":", chest.scoreLose));
    const int32_t contents[] = {chest.gold, chest.gem, chest.wing};
    for (size_t k = 0; k < 3; ++k) listChestReward[3 * i + k]->SetText(GameContext::FormatNumber(contents[k]));
  }
}

void PopupRankReward2v2::bClose() { PopupManager::Instance()->HideRankRewardPopup2v2(); }
