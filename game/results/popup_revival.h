#pragma once
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tweens.h"

// Offered at the first game over of a campaign level: more lives for gems or for a video, with a ten-second countdown.
class PopupRevival : public Behaviour {
 public:
  void StartTimeRevival();

  void Btn_UseGem();
  void ButtonVideoAds();
  void ButtonRetry();
  void BackListLevel();
  void CallBackFinishVideoAds();
  void CallBackClosedVideoAds();

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFirstFrame() override;

  FIELDS(lTime, sTime, lNumCoinBtn, lDiscountRoyalPack, discount, btnVideoAdsBox, objIconVideoAds, animButtonBonusVideo,
         lnumLifeBonusVideo)
  OPERATIONS(Btn_UseGem, ButtonVideoAds, ButtonRetry, BackListLevel)

 private:
  void ShowTime(float left);
  void Revive(int lives);
  void GiveUp();
  // Names of events end in "SaveLife" or, when the video gives two lives, also in "Save2Life".
  void LogVideo(const std::string& event) const;

  Ref<Label> lTime, lNumCoinBtn, lDiscountRoyalPack, lnumLifeBonusVideo;
  Ref<UISprite> sTime;
  Ref<SceneObject> discount, objIconVideoAds;
  Ref<Button> btnVideoAdsBox;
  Ref<Tweener> animButtonBonusVideo;
  Tween tweenlTimeID;
  int numLifeBonusVideo = 1;
  bool videoCallBackFinish = false;
};
