#include "game/home/home_scene.h"

#include "engine/draw/preload.h"
#include "engine/time/time.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/popup_notice_in_trial.h"
#include "game/home/daily_reset.h"
#include "game/home/group_button_top_right_home.h"
#include "game/net/pvp_util.h"
#include "game/net/report_messages.h"
#include "game/popups/back_key.h"
#include "game/popups/panel_coin_gem.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/pvp/team_match.h"
#include "game/rewards/login/login_calendars.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"
#include "game/state/event_dates.h"

COMPONENT(HomeScene)

void HomeScene::OnCreated() {
  Singleton::OnCreated();
  // Nothing that a level earned has been sent to the server.
  if (std::exchange(GameContext::isInGameCampaign, false)) PvpUtil::SendUpdatePlayer("OpenHome");
  GameContext::levelCampaignMode = GameContext::LevelCampaignMode::Normal;
  CheckToShowButtonEvent();
}

void HomeScene::OnFirstFrame() {
  Ref<BackKey> back = object().Add<BackKey>();
  back->isReady = [] { return GameContext::readyClickShowPopup; };
  back->sound = SoundManager::PlayShowPopup;
  back->otherwise = [] { PopupManagerPelar::Instance()->ShowExitGamePopup(); };
  GameContext::modeGamePlay = GameContext::ModeGamePlay::None;
  GameContext::readyClickShowPopup = false;
  TeamMatch::Forget();
  ExtensionMethods::Delay(*this, 0.68f, [] { GameContext::readyClickShowPopup = true; });
  Time::SetScale(1);
  SoundManager::ReturnToHomeBG();
  PanelCoinGem::Instance()->indent = barIndent;
  ChangeDataByDate();
  AutoShowPoupStart();
  Start(LoadPicturesAhead());
  GameContext::typeShowBarFromScene = GameContext::TypeShowBarFromScene::Home;
  if (CachePvp::isConnectServer) CSSceneLoaded{.sceneIndex = CSSceneLoaded::SCENE_HOME}.Send();
}

void HomeScene::WhenHasOfferWall(bool show) {
  if (CacheGame::GetMaxLevel3Difficult() <= CacheRemoteConfig::GetLevelUnlockOfferWall()) return;
  if (CacheRemoteConfig::GetVersionUnlockOfferWall() > GameContext::VERSION_OFFERWALL_NOW) return;
  btnOfferWallObj->canShow = show;
  btnOfferWallObj->object().SetActive(show);
  btnOfferWallObj->SetShowFirst(show);  // gives it a slot in the closed column
}

void HomeScene::CheckToShowButtonEvent() {
  bool isOver = EventDates::IsOver();
  btnExtraEvent->SetActive(!isOver);
  btnNormalExtra->SetActive(isOver);
}

void HomeScene::ChangeDataByDate() {
  std::string notifi = DailyReset::RunIfDue();
  if (!notifi.empty()) Start(TellDailyGifts(notifi));
}

// The profile and the hangars show all craft, and would stall if they had to load everything when they open.
Routine HomeScene::LoadPicturesAhead() {
  co_await RealSeconds(1);  // the screen still opens
  for (CraftEntry::Kind kind : {Card::kAircraft, Card::kWingman, Card::kWing})
    for (const CraftEntry& craft : CraftEntry::All(kind)) Preload::Ahead(craft.Picture());
  for (const char* picture : {"ui_popup", "hangar_hatch"}) Preload::Ahead(picture);
}

// Waits for the player to close the login calendar, which the toast would cover.
Routine HomeScene::TellDailyGifts(std::string notifi) {
  co_await Seconds(1);
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  co_await Until([&] { return !popups.IsActiveDailyLoginPopup() && !popups.IsActiveThirtyDaysPopup(); });
  ShowSuccess(notifi, 4);
}

// ---- popups that open by themselves

void HomeScene::AutoShowPoupStart() {
  ReturnToOnlineScreen();
  if (RetryEventLevel() || TryOut::Return()) return;
  LoginCalendars::OpenIfDue();
  WarnOfEventEnd();
}

void HomeScene::ReturnToOnlineScreen() {
  PopupManager& popups = *PopupManager::Instance();
  if (std::exchange(popups.goToClanWar, false)) popups.ShowWardayPopup();
  if (std::exchange(popups.goToTournament, false)) {
    PopupManagerPelar::Instance()->ShowExtraPopup();
    popups.ShowTournamentPopup();
  }
  if (std::exchange(popups.goTo2v2, false)) {
    PopupManagerPelar::Instance()->ShowExtraPopup();
    popups.ShowPVP2V2Popup();
  }
}

bool HomeScene::RetryEventLevel() {
  using enum GameContext::TypeLoadPopupSelectEvent;
  if (std::exchange(GameContext::typeLoadPopupSelectEvent, NotShow) != Main_Click_Retry) return false;
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Events;
  PopupManagerPelar::Instance()->ShowEventPopup();
  PopupManagerPelar::Instance()->ShowSelectLevelPopup();
  return true;
}

void HomeScene::WarnOfEventEnd() {
  if (EventDates::EndsSoon() && std::exchange(GameContext::showPopupNotifiFinishEvent, false))
    PopupManagerPelar::Instance()->ShowNotifiFinishEventPopup();
}
