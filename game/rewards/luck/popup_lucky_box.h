#pragma once
#include "game/popups/back_key.h"
#include "game/rewards/luck/panel_reward.h"
#include "game/state/account_memory.h"

struct SCGetRoyaltyPackInfo;

// Sells lucky boxes for gold or gems, one or ten at a time, and shows the best prizes of each kind.
class PopupLuckyBox : public Behaviour, public AnswersBack {
 public:
  static void ShowPopup();

  bool hasFreeGoldChest = false;  // the single gold box is free now

  void OnClickBtnSmallGold();
  void OnclickBtnBigGold();
  void OnClickBtnSmallGem() { Buy({Purse::Gem}, 1); }
  void OnClickBtnBigGem() { Buy({Purse::Gem}, 10); }
  void ShowGoldPanelRewardsInfo() { panelRewardsInfo->ShowGoldRewardsInfo(); }
  void ShowGemPanelRewardsInfo() { panelRewardsInfo->ShowGemRewardsInfo(); }
  void OnClickBtnBack();
  // The back key closes the list of prizes first, and does nothing while a box opens.
  void OnClickBtnBackOnDevice();
  bool OnBack() override { return OnClickBtnBackOnDevice(), true; }

  void OnEnabled() override;

 private:
  void ShowPrices();
  bool isClickBtnOpenBox() const { return panelReward->object().active(); }
  // Says whether the boxes were opened.
  bool Buy(LuckyBox box, int count);
  void OpenFreeBox();
  static Routine ClaimFreeBox();
  static void OpenOwedBox();

  static inline bool isBoxOwed = false;  // the server was asked for the free box, and it hasn't been opened yet
  ACCOUNT_STATICS(isBoxOwed)

  Ref<PanelReward> panelReward;
  Ref<PanelRewardsInfo> panelRewardsInfo;
  Ref<SceneObject> goldItemsValuable, gemItemsValuable;  // hold the cells of the two showcases
  Ref<Label> lSmallGold, lBigGold, lSmallGem, lBigGem;

  FIELDS(panelReward, panelRewardsInfo, goldItemsValuable, gemItemsValuable, lSmallGold, lBigGold, lSmallGem, lBigGem)
  OPERATIONS(OnClickBtnSmallGold, OnclickBtnBigGold, OnClickBtnSmallGem, OnClickBtnBigGem, ShowGoldPanelRewardsInfo,
             ShowGemPanelRewardsInfo, OnClickBtnBack)
};

// Makes the single gold box free for a holder of the royal pack who hasn't had it today. It asks the server each time
// the popup opens.
class RoyaltyLuckyBoxFree : public Behaviour {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnRoyaltyPackInfo(const SCGetRoyaltyPackInfo& answer);
  void SetFree(bool free);

  Ref<SceneObject> lPrice, lFree;

  FIELDS(lPrice, lFree)
};
