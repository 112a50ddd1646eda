/*
 * Shows the duel lobby with its stakes, the time left in the season and the ways on. OnEnabled
 * fills it through LoadUI, unless the scene opens with a search and goToPVP is not set.
 * OnClickBtnFight checks the gold, chooses the duel and hands over to the search panel. The stake
 * is read from VuroCacheGame and set through Match::Choose.
 */
#include "game/pvp/popup_main_pvp.h"

#include <algorithm>

#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/match_messages.h"
#include "game/popups/gates.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/pvp/popup_room_pvp.h"
#include "game/pvp/pvp_ui_manager.h"
#include "game/state/cache_pvp.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupMainPvP)

std::string SeasonText(const std::string& term, int64_t seconds, const std::string& daysColour,
                       const std::string& hoursColour, const std::string& end) {
  // A negative time counts as 0, so a season that is over shows no days and no hours. 97200
  // seconds give 1 day and 3 hours, as 86400 + 10800.
  const Interval left = Interval::Seconds(double(std::max<int64_t>(seconds, 0)));
  std::string text = Filled(term, "total_day", daysColour + std::to_string(left.days()) + end);
  return Filled(text, "total_hour", hoursColour + std::to_string(left.hours()) + end);
}

void PopupMainPvP::OnEnabled() {
  SoundManager::ReturnToHomeBG();
  if (PopupManager::Instance()->goToPVP || !PvPUIManager::OpensWithSearch()) LoadUI();
}

void PopupMainPvP::LoadUI() {
  const BetChooser::Bets amounts = BetChooser::BetsOf(CachePvp::listGoldBet());
  // A stake that is no longer on offer gives way to the first one. With goToPVP set it is kept, as
  // it may belong to a match already arranged.
  const bool isOffered = std::ranges::count(amounts, VuroCacheGame::GetBettingAmountPvP()) > 0;
  if (!isOffered && !PopupManager::Instance()->goToPVP) SetBettingAmount(amounts[0]);
  bets->Show(amounts, VuroCacheGame::GetBettingAmountPvP());
  lSeasonEnd->SetText(
      SeasonText(ScriptLocalization::info_season_end(), CachePvp::timeEndSession, "[ff0000]", "[ff0000]", "[-]"));
}

void PopupMainPvP::SetBettingAmount(int32_t amount) { Match::Choose(MatchKind::kDuel, amount); }

void PopupMainPvP::OnClickBtnFight() {
  SoundManager::PlayClickButton();
  const int32_t least = BetChooser::BetsOf(CachePvp::listGoldBet())[0];
  // The two checks differ in their message. If the first stake on offer is 100, the chosen one 500
  // and the player has 300 gold, the first check passes and the second stops the fight.
  if (!Gates::Gold(least, ScriptLocalization::notifi_pvp_more_gold()) ||
      !Gates::Gold(VuroCacheGame::GetBettingAmountPvP(), ScriptLocalization::notifi_not_enough_coin()))
    return;
  // Has to come before ShowSearch, because the search panel reads the kind and sends its request
  // when it is enabled.
  Match::Choose(MatchKind::kDuel);
  PvPUIManager::Instance()->ShowSearch();
}

void PopupMainPvP::SCFindOpponentCallback(int32_t findState, int32_t) {
  // Other states are dropped, as there is no search on this panel that they could change.
  if (findState == SCFindOpponent::ERROR) PopupManager::Instance()->ShowToast("Server is busy now!");
}

void PopupMainPvP::ButtonInvite() { PopupManager::Instance()->ShowInviteFriendsPopup(); }
void PopupMainPvP::OnClickBtnCreate() {
  PvPUIManager::Instance()->popupRoomPvP->ShowPopupRoom(PopupRoomPvP::RoomType::Create);
}
void PopupMainPvP::OnClickBtnJoin() {
  PvPUIManager::Instance()->popupRoomPvP->ShowPopupRoom(PopupRoomPvP::RoomType::Join);
}
void PopupMainPvP::ButtonLeaderboard() { PopupManager::Instance()->ShowRankingPVP(false); }
void PopupMainPvP::ButtonReward() { PopupManager::Instance()->ShowRankRewardPopup(); }

void PopupMainPvP::ButtonLiveScore() {
  CachePvp::LoadLiveScore = MatchKind::kDuel;
  PopupManager::Instance()->ShowLiveScorePopup();
}

void PopupMainPvP::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  LoadingSceneManager::Instance()->LoadSceneHomeUI("Home");
}
