#pragma once
#include "game/popups/reward_cards.h"
#include "game/rewards/luck/lucky_box.h"
#include "game/rewards/prize_grid.h"

// Covers the screen while lucky boxes open: it fades in, the chest shakes and bursts, and the prizes appear. They have
// been granted before.
class PanelReward : public Behaviour {
 public:
  void ShowPopupOneReward(LuckyBox box, const LuckyBox::Prize& prize) { ShowPopupListReward(box, {prize}); }
  void ShowPopupListReward(LuckyBox box, std::vector<LuckyBox::Prize> prizes);
  void OnFadeInSuccessed() { Start(OpenChest()); }
  void OnClickBtnConfirm();
  void OnDisabled() override { AnnouncePrizes(); }  // the popup may be closed before the chest has opened

 private:
  Routine OpenChest();
  void AnnouncePrizes();

  Ref<SceneObject> goldChest, gemChest, title, confirm;
  Ref<RewardCards> cards;
  Ref<SceneObject> chest_;
  std::vector<LuckyBox::Prize> prizes_;  // until the currency bar has been told

  FIELDS(goldChest, gemChest, title, confirm, cards)
  OPERATIONS(OnFadeInSuccessed, OnClickBtnConfirm)
};

// Lists every prize that a kind of box can hold.
class PanelRewardsInfo : public PrizeGrid {
 public:
  void ShowGoldRewardsInfo() { Show({Purse::Gold}); }
  void ShowGemRewardsInfo() { Show({Purse::Gem}); }

 private:
  void Show(LuckyBox box);
};
