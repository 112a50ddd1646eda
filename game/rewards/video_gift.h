#pragma once
#include "engine/time/calendar.h"
#include "engine/ui/label.h"

// The button for the gift that a video pays: a few times a day, with a wait between two gifts. The server sets both
// numbers. An owner of the premium pack gets the gift without the video.
class PanelBtnVideoGift : public Behaviour {
 public:
  // Opens the popup that offers the video.
  void bVideoTop();
  // Plays the video, or says why not.
  void Btn_VideoGiftTop();
  bool CanRewardNow() const;
  void UpdateEverySecond();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  // A copy goes to the ad manager, so that a watched video pays out whatever becomes of the button.
  struct Limits {
    Interval wait;
    int32_t numUseHourlyRewardMax = 0;

    bool AreUsedUp() const;
    void ResetNextRewardTime() const;
    void CallBackFinishVideoAds() const;
  };

  Routine KeepTime();
  std::string CountdownText() const;

  int32_t rewardIntervalHours = 6, rewardIntervalSeconds = 0;  // added to the server's minutes
  Vec2 shiftInLevel;                                           // moves the button clear of the result popups
  Ref<SceneObject> fxBtnVideo, sBgTime;
  Ref<Label> lTimeToView;
  Limits limits_;

  FIELDS(rewardIntervalHours, rewardIntervalSeconds, shiftInLevel, fxBtnVideo, sBgTime, lTimeToView)
  OPERATIONS(bVideoTop)
};

// Offers that video. It shows the button's countdown and passes the tap on to it.
class PopupVideoReward : public Behaviour {
 public:
  // Empty while the gift is ready.
  void RefreshTime(const std::string& text);
  void bWatch();
  void bClose();

 private:
  void ShowReady(bool ready);

  Ref<SceneObject> buttonWatchActive, buttonWatchDeactive;
  Ref<Label> lTimeCountDown;

  FIELDS(buttonWatchActive, buttonWatchDeactive, lTimeCountDown)
  OPERATIONS(bWatch, bClose)
};
