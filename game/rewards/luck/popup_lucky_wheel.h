#pragma once
#include "engine/ui/prize_wheel.h"
#include "engine/ui/tweens.h"
#include "game/popups/element_item_info.h"
#include "game/rewards/button_readiness.h"

// The lucky wheel: one free spin and one for a video each day, and one for each ticket. The prize is drawn and saved,
// together with its price, when the spin starts; it is announced when the wheel lands or the popup closes.
class PopupLuckyWheel : public Behaviour {
 public:
  static void ShowPopupLuckyWheel();
  static bool HasFreeSpin();

  void OnclickButtonSpin();
  void OnClickButtonVideoSpin();
  void OnClickButtonFreeSpin();
  void OnClickButtonPurchase();
  void OnClickButtonBack();

  void OnPeg();
  void OnSpinReward(int32_t index);

  void OnCreated() override { InitData(); }
  void OnEnabled() override;

 private:
  void InitData();
  void Refresh();
  bool MaySpinToday(bool available) const;
  void CallBackFinishVideoAds();
  void OnPurchaseSuccessed(const std::string& productName);
  void DoSpin(void (*pay)());
  void TellPrize(const Reward& slot) const;

  Ref<PrizeWheel> prizeWheel;
  Ref<ButtonReadiness> btnVideoSpinSprite, btnFreeSpinSprite;
  Ref<Label> priceIap, labelTicketPack, labelCurrentTickets, labelBtnVideo;
  Ref<Tweener> btnSpinTweenScale, pointer;
  Ref<SceneObject> highLightReward, tutAnimator, fxVipItem;

  std::vector<Ref<ElementItemInfo>> slots_;
  Reward prize_;  // of the running spin; for a card box, its cards

  FIELDS(prizeWheel, btnVideoSpinSprite, btnFreeSpinSprite, priceIap, labelTicketPack, labelCurrentTickets,
         labelBtnVideo, btnSpinTweenScale, pointer, highLightReward, tutAnimator, fxVipItem)
  OPERATIONS(OnclickButtonSpin, OnClickButtonVideoSpin, OnClickButtonFreeSpin, OnClickButtonPurchase, OnClickButtonBack,
             OnPeg, OnSpinReward)
};
