#pragma once
#include <functional>

#include "game/frame/singleton.h"

// The game's only way to ads. It decides by itself whether an interstitial is shown; a rewarded video is shown whenever
// it is asked for. Every impression goes to the server. To offer a video:
//
//   if (!ZqAdsManager::isRewardedVideoAvailable()) return SayThereIsNone();
//   ZqAdsManager::AddRewardedListenner(...);
//   ZqAdsManager::AddClosedListenner(...);
//   ZqAdsManager::ShowRewardedAds(ZqAdsManager::btn_video_Top);
class ZqAdsManager : public PersistentSingleton<ZqAdsManager> {
 public:
  // The button that led to an ad. The server gets these names.
  enum LocationClickInterstitial : int32_t {
    btn_Inter_RetryWin = 1,
    btn_Inter_NextWin,
    btn_Inter_RetryRevival,
    btn_Inter_RetryLose,
    btn_Inter_RetryPause,
    btn_Inter_InterstitialSever
  };
  enum LocationClickVideo : int32_t {
    unknown,
    btn_video_Top,
    btn_video_Revival,
    btn_video_X2CoinWin,
    btn_video_X2CoinLose,
    btn_video_LuckyWheel,
    btn_video_BuyPack,
    btn_video_Sever,
    btn_video_EndGame
  };

  // Shows one only to players above level 3 who have never paid, and never within the cool-down after another ad.
  // Without a location the report says "unknown".
  static void ShowInterstitialAds(LocationClickInterstitial locationClick = {});

  static bool isRewardedVideoAvailable();
  // Each replaces the listener of the video before.
  static void AddRewardedListenner(std::function<void()> listener);
  static void AddClosedListenner(std::function<void()> listener);
  static void ShowRewardedAds(LocationClickVideo locationClick);

  void OnPause(bool paused) override;

 protected:
  void RegisterInstance() override;

 private:
  static constexpr int32_t levelStartShowInter = 3;

  void ListenToService();
  bool MayShowInterstitial() const;
  void ReLoadloadInter();
  // Draws the id for the reports of a new ad, and starts the cool-down.
  void BeginAd(std::string_view location);
  Routine WaitForShowInterAgain();
  void Report(const char* type, int32_t status) const;

  // The service's notifications.
  void InterstitialAdShowSucceededEvent();
  void InterstitialAdClickedEvent();
  void InterstitialAdClosedEvent();
  void RewardedVideoAdOpenedEvent();
  void RewardedVideoAdStartedEvent();
  void RewardedVideoAdRewardedEvent();
  void RewardedVideoAdClickedEvent();
  void RewardedVideoAdClosedEvent();

  std::string adsId, where;  // of the ad being shown
  bool readyShowInterAgain = true;
  std::function<void()> VideoRewardedEvent, VideoClosedEvent;
};
