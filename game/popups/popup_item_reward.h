#pragma once
#include "game/popups/reward_cards.h"

// Shows what the player has just been given. It grants nothing: the caller grants first.
class PopupItemReward : public Behaviour {
 public:
  // Opens the scene's popup with these rewards. Empty ones are left out, and without any it stays closed.
  static void Show(std::vector<Reward> rewards);

  // The same in steps, on the open popup: so many cells, then the kind and amount of each, counted from 1.
  void ShowListItem(int32_t totalItem) { cards->Deal(totalItem); }
  void ShowOneItem(int32_t indexItem, Reward::PopupKind typeItem, int32_t numItem);

  void Btn_Clamp();
  void OnEnabled() override;

 private:
  Ref<RewardCards> cards;

  FIELDS(cards)
  OPERATIONS(Btn_Clamp)
};
