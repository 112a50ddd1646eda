#pragma once
#include "engine/object/statics.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// The VIP levels, a page for each: its badge, the player's progress towards it, and its benefits. It opens on the level
// that the player can reach next.
class PopupVip : public Behaviour {
 public:
  static inline bool OpenFromHome = true;  // not from the shop
  STATICS(OpenFromHome)

  // Page 0 shows level 1.
  void ShowInfo(int32_t vip);

  void OnClickBtnLeft();
  void OnClickBtnRight();
  void OnClickBtnInfo();
  void OnClickBtnClose();

  void OnEnabled() override;

 private:
  void ShowNextLevel();
  void ShowProgress();
  void ShowBenefits();

  int32_t currentVip = 0;  // the page
  Ref<UISprite> sVipIcon, sProgressBackground;
  Ref<Label> lCurrentVip, lProgress, lProgressValue, lListNeed, lVipBenefit;
  std::vector<Ref<UISprite>> sListBenefit;
  std::vector<Ref<Label>> lListBenefit;
  Ref<SceneObject> buttonLeft, buttonRight;

  FIELDS(sVipIcon, sProgressBackground, lCurrentVip, lProgress, lProgressValue, lListNeed, lVipBenefit, sListBenefit,
         lListBenefit, buttonLeft, buttonRight)
  OPERATIONS(OnClickBtnLeft, OnClickBtnRight, OnClickBtnInfo, OnClickBtnClose)
};

// Explains how VIP points are earned.
class PopupVipInfo : public Behaviour {
 public:
  void OnClickBtnBack();
  OPERATIONS(OnClickBtnBack)
};

// Announces a new VIP level.
class PopupVipCongratulation : public Behaviour {
 public:
  void Refresh();
  void OnClickBtnBack();

 private:
  Ref<Label> lMessage, lRank;
  Ref<UISprite> sRank;

  FIELDS(lMessage, lRank, sRank)
  OPERATIONS(OnClickBtnBack)
};

// Shows PopupVipCongratulation 2 s after the VIP level has changed, unless the player is in a level by then. It stands
// on the object of IAPCallbackManager, and so lasts for the whole run.
class VipAnnouncer : public Behaviour {
 public:
  void OnCreated() override;

 private:
  static Routine Announce();
};

// The strip at the foot of the shop: the player's badge and the way to the next level. A tap opens PopupVip.
class PanelVipInShop : public Behaviour {
 public:
  void OnClickBtnInfo();

  void OnEnabled() override;

 private:
  void Refresh();

  Ref<UISprite> sVipIcon, sProgressBar;
  Ref<Label> lNotVip, lMorePoints, lProgressBar;
  Ref<SceneObject> progress;

  FIELDS(sVipIcon, sProgressBar, lNotVip, lMorePoints, lProgressBar, progress)
  OPERATIONS(OnClickBtnInfo)
};
