#pragma once
#include "engine/object/statics.h"
#include "game/popups/back_key.h"
#include "game/popups/reward_cards.h"
#include "game/rewards/button_readiness.h"

// One day of the thirty-day calendar; a tap describes its gift.
class ThirtyDaysItem : public Behaviour {
 public:
  void InitData(int32_t day, bool canClaim);

 private:
  Ref<ElementItemInfo> elementItemInfo;
  Ref<Label> lTitle;
  Ref<SceneObject> sCurrentSprite;

  FIELDS(elementItemInfo, lTitle, sCurrentSprite)
};

// Covers the calendar and shows the gift that has just been claimed. The currency bar counts it when this closes.
class ThirtyDaysRewardPanel : public Behaviour {
 public:
  void Show(const Reward& gift, bool isValuable);
  void OnClickBtnConfirm();
  void OnDisabled() override { std::exchange(gift_, {}).Announce(); }

 private:
  Ref<RewardCards> cards;
  Reward gift_;

  FIELDS(cards)
  OPERATIONS(OnClickBtnConfirm)
};

// The thirty-day calendar. Whether its button claims is decided when it opens, so midnight changes nothing on screen.
class PopupThirtyDaysLogin : public Behaviour, public AnswersBack {
 public:
  // Opens it if today's gift is unclaimed, at most once a run.
  static void CheckToAutoShowPopup();

  void OnClickBtnClaim();
  void OnClickBtnBack();
  // The back key does nothing while the claimed gift is shown.
  bool OnBack() override;
  void OnEnabled() override { Refresh(); }

  static inline bool isShowed = false;  // it has opened by itself in this run

 private:
  void Refresh();

  Ref<SceneObject> days;
  Ref<ButtonReadiness> sBtnClaim;
  Ref<ThirtyDaysRewardPanel> rewardPanel;
  bool canClaim_ = false;

  STATICS(isShowed)
  FIELDS(days, sBtnClaim, rewardPanel)
  OPERATIONS(OnClickBtnClaim, OnClickBtnBack)
};
