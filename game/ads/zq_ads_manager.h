#pragma once
#include <functional>
#include <utility>

#include "engine/object/statics.h"

// All ads go through this class: rewarded videos, and full-screen ads between two screens. The desktop has none; tests
// set `videoReady` and end the video with FinishVideo.
class ZqAdsManager {
 public:
  enum LocationClickInterstitial {
    btn_Inter_RetryWin = 1,
    btn_Inter_NextWin,
    btn_Inter_RetryRevival,
    btn_Inter_RetryLose,
    btn_Inter_RetryPause
  };
  enum LocationClickVideo {
    btn_video_Top = 1,
    btn_video_Revival,
    btn_video_X2CoinWin,
    btn_video_X2CoinLose,
    btn_video_LuckyWheel,
    btn_video_BuyPack,
    btn_video_Sever,
    btn_video_EndGame
  };

  static inline bool videoReady = false;
  static bool isRewardedVideoAvailable() { return videoReady; }
  // There is one listener of each kind; set both before showing a video.
  static void AddRewardedListenner(std::function<void()> listener) { rewarded_ = std::move(listener); }
  static void AddClosedListenner(std::function<void()> listener) { closed_ = std::move(listener); }
  static void ShowRewardedAds(LocationClickVideo) { showing_ = true; }
  static void ShowInterstitialAds(LocationClickInterstitial) {}

  // The running video ends, with its reward or without.
  static void FinishVideo(bool rewarded) {
    if (!std::exchange(showing_, false)) return;
    if (rewarded && rewarded_) rewarded_();
    if (closed_) closed_();
  }

 private:
  static inline std::function<void()> rewarded_, closed_;
  static inline bool showing_ = false;

  STATICS(videoReady, rewarded_, closed_, showing_)
};
