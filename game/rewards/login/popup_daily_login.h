#pragma once
#include "engine/object/event.h"
#include "engine/object/statics.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// One day of the seven-day calendar. The whole cell is its claim button.
class ItemDailyLogin : public Behaviour {
 public:
  void SetDataStart();
  void BtnClaim();

 private:
  int32_t indexDayGetData = 1;
  Ref<Label> lDay, lnumGift, lClaim;
  Ref<UISprite> sBg, sIconGift;
  Ref<SceneObject> sGlowBg, sGlowInButton, tick;

  FIELDS(indexDayGetData, lDay, lnumGift, lClaim, sBg, sIconGift, sGlowBg, sGlowInButton, tick)
  OPERATIONS(BtnClaim)
};

// The seven-day calendar. Opening it counts today.
class PopupDailyLogin : public Behaviour {
 public:
  // It was closed with all seven gifts claimed; the home screen hides its button then.
  static inline Event<> OnFinished;

  void SetDataStartPopup();
  void Btn_Back();
  void OnEnabled() override { SetDataStartPopup(); }

  STATICS(OnFinished)
  OPERATIONS(Btn_Back)
};
