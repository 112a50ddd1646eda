#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/hangar/craft_view.h"

// Shows the player's selected ship, and follows a change in the hangar. A layout has the parts that it wants: the
// living ship, a still picture, its rank, name and level.
class ChangePlaneShow : public Behaviour {
 public:
  void ChangePlaneShowInUI();

  void OnEnabled() override;

 private:
  Ref<CraftView> craftView;
  Ref<UISprite> sShip, sRank;
  Ref<Label> lName, lLevel;

  FIELDS(craftView, sShip, sRank, lName, lLevel)
  OPERATIONS(ChangePlaneShowInUI)
};
