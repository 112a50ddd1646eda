#pragma once
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/ads/zq_ads_manager.h"
#include "game/results/level_result.h"

// What the popups at the end of a level share: stars, score and gold that count up, a video that multiplies the gold,
// and the ways on. The result is settled before any of it shows.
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
  // Where ads stand in this popup.
  struct Places {
    ZqAdsManager::LocationClickVideo video;
    ZqAdsManager::LocationClickInterstitial retry;
  };
  virtual Places places() const = 0;

  // Counts a label up after a delay, then shows the bonus beside it. In real time, as the game may stand still.
  static void CountUp(Ref<Label> label, Ref<Label> more, LevelResult::Earned earned, float delay, float seconds);
  void ShowStar(int n, bool shine);
  // Takes a part of the frame away: what stands below it moves up, and the frame gets shorter.
  void LeaveOut(SceneObject& part);
  void OfferVideo(int multiplier);
  // More offers after the level may push themselves forward.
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
