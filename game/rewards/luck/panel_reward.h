#pragma once
#include "engine/object/template.h"
#include "game/popups/reward_cards.h"
#include "game/rewards/luck/lucky_box.h"

// Covers the screen while lucky boxes open: it fades in, the chest shakes and bursts, and the prizes appear. They have
// been granted before.
class PanelReward : public Behaviour {
 public:
  void ShowPopupListReward(LuckyBox box, std::vector<LuckyBox::Prize> prizes);
  void OnFadeInSuccessed() { Start(OpenChest()); }
  void OnClickBtnConfirm();

 private:
  Routine OpenChest();

  Ref<SceneObject> goldChest, gemChest, title, confirm;
  Ref<RewardCards> cards;
  Ref<SceneObject> chest_;
  std::vector<LuckyBox::Prize> prizes_;

  FIELDS(goldChest, gemChest, title, confirm, cards)
  OPERATIONS(OnFadeInSuccessed, OnClickBtnConfirm)
};

// Lists every prize that a kind of box can hold.
class PanelRewardsInfo : public Behaviour {
 public:
  void Show(LuckyBox box);
  void OnClickClosePanel() { object().SetActive(false); }

 private:
  Template elementPrefab;
  Ref<SceneObject> listElementsTrans;
  Ref<Widget> frame;
  Ref<Label> title;
  float offsetX = 104, offsetY = 110;

  FIELDS(elementPrefab, listElementsTrans, frame, title, offsetX, offsetY)
  OPERATIONS(OnClickClosePanel)
};
