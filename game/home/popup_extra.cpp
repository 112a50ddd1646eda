#include "game/home/popup_extra.h"

#include "engine/object/messages.h"
#include "game/frame/countdown.h"
#include "game/frame/sound_manager.h"
#include "game/home/home_scene_jorvo.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/client_config.h"
#include "game/net/event_name.h"
#include "game/net/report_messages.h"
#include "game/popups/back_key.h"
#include "game/popups/gates.h"
#include "game/popups/level_gate.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"
#include "game/state/event_dates.h"

COMPONENT(PopupExtra)
COMPONENT(PlaceholderScene)

namespace {

constexpr float kFirstCardY = -300, kCardDistance = 250;

// "02:03:04", or "01:02:03:04" from one day on, in yellow.
std::string HubClockText(Interval left) {
  std::string text = ClockText(left - Interval::Days(left.days()));
  if (left.days() > 0) text = (left.days() < 10 ? "0" : "") + std::to_string(left.days()) + ":" + text;
  return "[FFFF00FF]" + text + "[-]";
}

}  // namespace

void PopupExtra::OnEnabled() {
  ShowRecords();
  CSExpendsion{}.Send();
  btnEvent->SetActive(true);
  RefreshPositionMenu();
  Start(CountDownEvent());
}

void PopupExtra::ShowRecords() {
  using Texts = ScriptLocalization;
  std::string wave = std::to_string(CacheGame::GetMaxWavesEndlessReached());
  lHighestWave->SetText(Filled(Texts::highest_wave(), "wave_number", wave));
  lWinrate->SetText(Filled(Texts::win_rate(), "percent_number", CachePvp::GetWinrateText()));
  lRank->SetText(Texts::rank() + ": " + std::to_string(CachePvp::Ranking()));
  Ref<HomeSceneJorVO> home = HomeSceneJorVO::Instance();
  buttonWarningButtonPVP->SetActive(home && home->HasSessionReward());
  Messages::Listen(EventName::PVP::SessionRewardedInfo, WhileEnabled(this),
                   [this] { buttonWarningButtonPVP->SetActive(true); });
}

void PopupExtra::RefreshPositionMenu() {
  int place = 0;
  for (SceneObject* card : scrollView->object().child(0)->children()) {
    if (card->active()) card->SetLocalPosition({0, kFirstCardY - kCardDistance * float(place++)});
  }
  scrollView->ResetPosition();
}

Routine PopupExtra::CountDownEvent() {
  auto showing = [this](std::string text) {
    return [this, text](Interval left) { lEventCountdown->SetText(Filled(text, "time", HubClockText(left))); };
  };
  if (!EventDates::IsOver()) {
    co_await CountDown(EventDates::Start(), showing(ScriptLocalization::open_in()));
    co_await CountDown(EventDates::Finish(), showing(ScriptLocalization::end_in()));
  }
  btnEvent->SetActive(false);
  RefreshPositionMenu();
}

void PopupExtra::OnClickBtnEvent() {
  SoundManager::PlayClickButton();
  if (!Gates::Online()) return;
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  if (!EventDates::HasStarted())
    return popups.ShowTextNotifiToast(ScriptLocalization::msg_not_started_yet(), false, 1.5f);
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Events;
  popups.ShowEventPopup();
}

void PopupExtra::OnClickBtnEndless() {
  SoundManager::PlayClickButton();
  if (!LevelGate{GameContext::LEVEL_UNLOCK_ENDLESS_MODE, 1.38f}.Admits()) return;
  GameContext::modeGamePlay = GameContext::ModeGamePlay::EndLess;
  GameContext::levelCampaignMode = GameContext::LevelCampaignMode::Normal;
  object().SetActive(false);
  PopupManagerPelar::Instance()->ShowSelectLevelPopup();
}

void PopupExtra::OnClickBtnPvP() {
  SCVersionConfig version = CachePvp::sCVersionConfig();
  if (!Gates::Network() || !Gates::NormalLevel(CachePvp::RequireLevelPlayPvp())) return;
  if (!Gates::Version(version.canPVP, version.isMaintainPVP)) return;
  if (CachePvp::CanPlayPvp() != 1)
    return PopupManager::Instance()->ShowToast(ScriptLocalization::notifi_pvp_coming_soon());
  if (Gates::Online() && Gates::Named("pvp")) LoadingSceneManager::Instance()->LoadSceneHomeUI("PVPMain");
}

void PopupExtra::OnClickBtnTournament() {
  SCVersionConfig version = CachePvp::sCVersionConfig();
  if (!Gates::Network() || !Gates::Online()) return;
  if (Gates::Version(version.canTournament, version.isMaintainTournament) && Gates::Named("tournament"))
    PopupManager::Instance()->ShowTournamentPopup();
}

void PopupExtra::OnClickBtn2VS2() {
  SCVersionConfig version = CachePvp::sCVersionConfig();
  if (!Gates::Network() || !Gates::Online() || !Gates::NormalLevel(CachePvp::RequireLevelPlay2v2())) return;
  if (Gates::Version(version.canPVP2v2, version.isMaintainPVP2v2) && Gates::Named("2vs2"))
    PopupManager::Instance()->ShowPVP2V2Popup();
}

void PopupExtra::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideExtraPopup();
}

void PlaceholderScene::OnCreated() {
  object().Add<BackKey>()->otherwise = [this] { GoHome(); };
}

void PlaceholderScene::GoHome() { LoadingSceneManager::Instance()->LoadSceneHomeUI("Home"); }
