#include "game/rewards/video_gift.h"

#include <cstdio>

#include "engine/object/messages.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/zq_ads_manager.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/locale/script_localization.h"
#include "game/net/client_config.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/popups/toast.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/save_together.h"
#include "game/state/tormek_mail.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PanelBtnVideoGift)
COMPONENT(PopupVideoReward)

static constexpr const char* kNoMoreVideos = " n/a";

bool PanelBtnVideoGift::Limits::AreUsedUp() const {
  return CacheGame::GetNumUseHourlyRewardOneDay() >= numUseHourlyRewardMax;
}

void PanelBtnVideoGift::Limits::ResetNextRewardTime() const {
  VuroCacheGame::SetNextTimeReward(Calendar::Now() + wait);
}

void PanelBtnVideoGift::Limits::CallBackFinishVideoAds() const {
  if (!VuroCacheGame::IsAlreadyPurchasePremiumPack()) FirebaseLogVexnor::LogOtherEvent("Ad_CompAdsHourlyReward");
  SaveTogether([this] {
    CacheGame::SetNumUseHourlyRewardOneDay(CacheGame::GetNumUseHourlyRewardOneDay() + 1);
    // After the day's last gift there is no wait, so the first of the next day is ready at once.
    if (!AreUsedUp()) ResetNextRewardTime();
    PopupManager::Instance()->ShowClaimPopup({CachePvp::GetRewardFromVideo()}, FirebaseLogVexnor::VideoTop_why);
  });
}

// More than the whole wait can be left only after the clock was put back.
bool PanelBtnVideoGift::CanRewardNow() const {
  DateTime next = VuroCacheGame::GetNextTimeReward();  // read first: before any gift it is the present moment
  Interval left = next - Calendar::Now();
  return left <= Interval() || left > limits_.wait;
}

void PanelBtnVideoGift::OnCreated() {
  if (MainScene::Instance()) object().SetLocalPosition(object().localPosition() + shiftInLevel);
}

void PanelBtnVideoGift::OnEnabled() {
  const auto& config = CachePvp::sCClientConfig();
  limits_ = {Interval::Hours(rewardIntervalHours) + Interval::Minutes(config.videoTopCountDown) +
                 Interval::Seconds(rewardIntervalSeconds),
             config.videoTopMaxShownADay};
  Messages::Listen(EventName::WatchVideo::WatchVideo, WhileEnabled(this), &PanelBtnVideoGift::Btn_VideoGiftTop);
  Start(KeepTime());
}

Routine PanelBtnVideoGift::KeepTime() {
  for (;;) {
    UpdateEverySecond();
    co_await RealSeconds(1);
  }
}

std::string PanelBtnVideoGift::CountdownText() const {
  if (limits_.AreUsedUp()) return kNoMoreVideos;
  if (CanRewardNow()) return "";
  Interval left = VuroCacheGame::GetNextTimeReward() - Calendar::Now();
  char text[32];
  std::snprintf(text, sizeof text, "%02d:%02d", left.minutes(), left.seconds());
  return text;
}

void PanelBtnVideoGift::UpdateEverySecond() {
  std::string text = CountdownText();
  fxBtnVideo->SetActive(text.empty());
  sBgTime->SetActive(!text.empty());
  lTimeToView->SetText(text);
  Ref<PopupVideoReward> popup = PopupManager::Instance()->FindPopup<PopupVideoReward>("video_reward");
  if (popup && popup->isActive()) popup->RefreshTime(text);
}

void PanelBtnVideoGift::bVideoTop() {
  if (!PopupManager::Instance()->IsVideoRewardPopupActive()) {
    PopupManager::Instance()->ShowVideoRewardPopup();
    UpdateEverySecond();
  }
  FirebaseLogVexnor::LogClickButton("VideoTop");
}

void PanelBtnVideoGift::Btn_VideoGiftTop() {
  SoundManager::PlayClickButton();
  if (limits_.AreUsedUp()) return ShowRefusal(ScriptLocalization::notifi_videoads_tomorrow(), 1.6f);
  if (!CanRewardNow()) return ShowRefusal(ScriptLocalization::notifi_videoads_wait(), 1.6f);
  if (VuroCacheGame::IsAlreadyPurchasePremiumPack()) return limits_.CallBackFinishVideoAds();

  for (const char* event : {"Ad_ClickAdmob", "Ad_ClickHourlyReward"}) FirebaseLogVexnor::LogOtherEvent(event);
  if (!ZqAdsManager::isRewardedVideoAvailable()) return ShowRefusal(ScriptLocalization::notifi_ads_not_available());
  ZqAdsManager::AddRewardedListenner([limits = limits_] { limits.CallBackFinishVideoAds(); });
  ZqAdsManager::AddClosedListenner([] {});
  ZqAdsManager::ShowRewardedAds(ZqAdsManager::btn_video_Top);
  for (const char* event : {"Ad_ShowAdmob", "Ad_ShowAdHourlyReward"}) FirebaseLogVexnor::LogOtherEvent(event);
}

void PopupVideoReward::RefreshTime(const std::string& text) {
  ShowReady(text.empty());
  lTimeCountDown->SetText(text == kNoMoreVideos ? "n/a" : text);
}

void PopupVideoReward::ShowReady(bool ready) {
  buttonWatchActive->SetActive(ready);
  buttonWatchDeactive->SetActive(!ready);
}

void PopupVideoReward::bWatch() {
  ShowReady(false);  // so that a second tap can't start a second video
  Messages::Send(EventName::WatchVideo::WatchVideo);
}

void PopupVideoReward::bClose() { PopupManager::Instance()->HideVideoRewardPopup(); }
