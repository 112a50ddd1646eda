#pragma once
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/ads/zq_ads_manager.h"
#include "game/results/level_result.h"

// The base of the result popups: stars, score and gold that count up, a video that multiplies the gold, and the buttons
// that leave. The result is saved before any of it is shown.
class PopupGameResult : public Behaviour {
 public:
  void ButtonRetry();
  void BackListLevel();
  void ButtonShop();
  void ButtonVideoAds();
  void CallBackFinishVideoAds();
  void CallBackClosedVideoAds() {}

  FIELDS(frame, lNumLevel, lNumScore, lScoreBonus, lNumCoin, lCoinBonus, sStar1, sStar2, sStar3, lGetStar1, lGetStar2,
         lGetStar3, btnVideoAdsSpr, btnVideoAdsBox, fxVideoAds, objIconVideoAds, lTextInBtnVideoAds,
         lNumGoldAddBtnVideoAds)
  OPERATIONS(ButtonRetry, BackListLevel, ButtonShop, ButtonVideoAds)

 protected:
  // The ad placements of this popup.
  struct Places {
    ZqAdsManager::LocationClickVideo video;
    ZqAdsManager::LocationClickInterstitial retry;
  };
  virtual Places places() const = 0;

  // Counts a label up after a delay, then shows the bonus beside it. Runs in real time, because game time may be
  // stopped.
  static void CountUp(Ref<Label> label, Ref<Label> more, LevelResult::Earned earned, float delay, float seconds);
  void ShowStar(int n, bool shine);
  // Hides a row of the popup: the rows below it move up, and the frame gets shorter.
  void LeaveOut(SceneObject& part);
  void OfferVideo(int multiplier);
  // Whether the end-of-level video popup may open by itself.
  static bool MayOfferEndVideo(int afterSeconds, int aboveLevel);

  LevelResult result_;
  Ref<UISprite> frame;
  Ref<Label> lNumLevel, lNumScore, lScoreBonus, lNumCoin, lCoinBonus;
  Ref<UISprite> sStar1, sStar2, sStar3;
  Ref<Label> lGetStar1, lGetStar2, lGetStar3;

 private:
  bool fourfold() const { return valueNhanCoin > 2; }

  Ref<UISprite> btnVideoAdsSpr;
  Ref<Button> btnVideoAdsBox;
  Ref<SceneObject> fxVideoAds, objIconVideoAds;
  Ref<Label> lTextInBtnVideoAds, lNumGoldAddBtnVideoAds;
  int valueNhanCoin = 2;  // the video multiplies the gold by this
};
