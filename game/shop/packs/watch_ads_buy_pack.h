#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/shop/offer.h"

// The panel on a pack's page that gives the pack for a number of rewarded videos, a few each day. The three packs
// share one counter.
class WatchAdsBuyPack : public Behaviour {
 public:
  enum class TypePackWatchAds { StarterPack, PremiumPack, VipPack };

  void ShowDataStart();
  void ButtonWatchAds();

  void OnEnabled() override { ShowDataStart(); }

 private:
  // What a running video counts towards. It needs no panel, which may be gone when the video ends.
  struct Goal {
    Offer pack;
    TypePackWatchAds type;
    int32_t videos;
    Ref<WatchAdsBuyPack> panel;
  };
  static Routine CountVideo(Goal goal);
  static void CallBackBuyPack(const Goal& goal);

  TypePackWatchAds typePackWatchAds = TypePackWatchAds::StarterPack;
  int32_t numWatchAdsNeed = 1;
  Ref<UISprite> sBtnAds, sFillBar;
  Ref<Label> lFillBar, lRemainToday;

  FIELDS(typePackWatchAds, numWatchAdsNeed, sBtnAds, sFillBar, lFillBar, lRemainToday)
  OPERATIONS(ButtonWatchAds)
};
