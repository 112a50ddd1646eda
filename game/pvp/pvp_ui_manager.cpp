#include "game/pvp/pvp_ui_manager.h"

#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "game/net/coop_messages.h"
#include "game/net/event_name.h"
#include "game/net/match_messages.h"
#include "game/net/report_messages.h"
#include "game/popups/back_key.h"
#include "game/popups/panel_coin_gem.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/pvp/match_result.h"
#include "game/pvp/popup_find_2v2.h"
#include "game/pvp/popup_find_pvp.h"
#include "game/pvp/popup_main_pvp.h"
#include "game/pvp/popup_room_pvp.h"
#include "game/pvp/team_match.h"
#include "game/state/cache_pvp.h"
#include "game/state/tormek_mail.h"

COMPONENT(PvPUIManager)
COMPONENT(CoOpModeManager)

namespace {

// The server announces a season's reward until it is claimed.
void OfferReward(const SCPvPSessionRewardedInfo& reward) {
  if (reward.status != SCMessage::SUCCESS) return;
  using Mail = TormekMail;
  PopupManager::Instance()->ShowClaimPopup(
      {{Mail::ITEM_GOLD, reward.gold}, {Mail::ITEM_GEM, reward.gem}, {Mail::ITEM_CARD_PLANE_GENERAL, reward.card}},
      EventName::PVP_REWARD, true);
}

}  // namespace

void PvPUIManager::OnCreated() {
  Singleton::OnCreated();
  BeginMatchMenu(CSSceneLoaded::SCENE_PVP_MAIN);
  object().Add<BackKey>()->otherwise = [this] { PressBack(); };
}

void PvPUIManager::OnEnabled() {
  Messages::Listen(EventName::PVP::SessionRewardedInfo, WhileEnabled(this), OfferReward);
  Scenes::OnLoaded().Add(WhileEnabled(this), [this](const std::string&) { OnLevelFinishedLoading(); });
}

void PvPUIManager::OnFirstFrame() {
  if (auto bar = PanelCoinGem::Instance()) bar->indent = 0;
}

// A scene shows the bars in its first frame.
Routine PvPUIManager::HideBars() {
  co_await NextFrame();
  PopupManagerPelar::Instance()->HidePanelCoinGem();
  PopupManagerPelar::Instance()->HidePanelBtnVideoTop();
}

// The way back to the tournament's popup or to the lobby of two against two stays open during an arranged duel.
bool PvPUIManager::OpensWithSearch() {
  const PopupManager& popups = *PopupManager::Instance();
  return popups.goToPVP || (popups.goToTournament && CachePvp::typePVP == MatchKind::kTournament) ||
         (popups.goTo2v2 && CachePvp::typePVP == MatchKind::kPair);
}

void PvPUIManager::OnLevelFinishedLoading() {
  if (OpensWithSearch()) ShowSearch();
}

// A search that is open already begins anew.
void PvPUIManager::ShowSearch() {
  const bool isPair = CachePvp::typePVP == MatchKind::kPair;
  isPaused_ = false;
  popupMainPvP->object().SetActive(false);
  popupFindPvP->object().SetActive(false);
  popupFind2v2->object().SetActive(false);
  (isPair ? popupFind2v2->object() : popupFindPvP->object()).SetActive(true);
  Start(HideBars());
}

bool PvPUIManager::IsSearching() const { return popupFindPvP->isActive() || popupFind2v2->isActive(); }

void PvPUIManager::PauseSearch() {
  if (Match::IsOn() || isPaused_ || !IsSearching()) return;
  isPaused_ = true;
  popupFindPvP->isActive() ? popupFindPvP->StopSearch() : CSCoopPvPStopMatching{}.Send();
  resuming_.Stop();
  resuming_ = Start(ResumeWithoutAnswer());
}

void PvPUIManager::ResumeSearch() {
  if (!std::exchange(isPaused_, false) || Match::IsOn()) return;
  if (popupFindPvP->isActive())
    popupFindPvP->Search();
  else if (popupFind2v2->isActive())
    TeamMatch::Search();
}

Routine PvPUIManager::ResumeWithoutAnswer() {
  constexpr double kLongestWait = 15;
  co_await RealSeconds(kLongestWait);
  ResumeSearch();
}

void PvPUIManager::ShowMain() {
  popupFindPvP->object().SetActive(false);
  popupFind2v2->object().SetActive(false);
  popupMainPvP->object().SetActive(true);
}

void PvPUIManager::PressBack() {
  if (popupRoomPvP->isActive()) return popupRoomPvP->OnClickBtnClose();
  if (popupFind2v2->isActive()) return popupFind2v2->OnClickBtnBack();
  popupFindPvP->isActive() ? popupFindPvP->OnClickBtnBack() : popupMainPvP->OnClickBtnBack();
}
