#include "game/clan_war/popup_reward_info.h"

#include "game/clan_war/war_tables.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_manager.h"

COMPONENT(PopupRewardInfo)

void PopupRewardInfo::OnEnabled() {
  constexpr const char* kTiers[] = {"I", "II", "III"};
  for (size_t i = 0; i < listLeague.size(); ++i)
    listLeague[i]->SetText(LeagueRow::Name(LeagueRow::All()[i / 3].code, kTiers[i % 3]));
  lTrophy->SetText(ScriptLocalization::title_clan_trophy() + ": " + GameContext::FormatNumber(CurrentClanWar().trophy));
  RefreshInfoEndSeason();
  tabs->Reset();
  tabs->Select(0);
}

void PopupRewardInfo::ShowTab(int32_t tab) { tabs->Select(tab); }

void PopupRewardInfo::RefreshInfoEndSeason() {
  const ClanWarInfo& war = CurrentClanWar();
  const LeagueRow* league = LeagueRow::Of(war.levelCode);
  const SeasonRow* season = SeasonRow::Of(war.levelCode, war.levelName);
  const bool hasOne = war.hasCurrentSeasonReward;
  noReward->SetActive(!hasOne);
  hasReward->SetActive(hasOne);
  if (!hasOne) return;
  if (!league) league = &LeagueRow::All()[0];
  badge->Show(league->code, war.levelName);
  lLeague->SetText(LeagueRow::Name(league->code, war.levelName));
  spriteReward->SetPicture(league->chest);
  if (!season) return;
  const int32_t amounts[] = {season->gold, season->gem, season->chests};
  for (size_t i = 0; i < std::size(amounts); ++i) listLabelReward[i]->SetText(GameContext::FormatNumber(amounts[i]));
}

void PopupRewardInfo::bBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideRewardInfoClanWarPopup();
}
