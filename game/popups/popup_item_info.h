#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/reward.h"

// Describes one reward: its icon, name, amount and use. A tap on a reward cell opens it.
class PopupItemInfo : public Behaviour {
 public:
  void ShowPopup(const Reward& reward);
  void OnClickOutSide();

 private:
  Ref<UISprite> sIcon;
  Ref<Label> lName, lQuantity, lDescription;

  FIELDS(sIcon, lName, lQuantity, lDescription)
  OPERATIONS(OnClickOutSide)
};
