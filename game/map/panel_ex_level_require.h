#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/rank.h"

// Shows the ship and the rank that an extra level asks for, in place of the loadout while the player lacks them.
class PanelExLevelRequire : public Behaviour {
 public:
  void ShowPanel(int32_t aircraftType, Rank rank);

 private:
  Ref<UISprite> sAircraftIcon, sAircraftRank;
  Ref<Label> lAircraftName, lAdvice;

  FIELDS(sAircraftIcon, sAircraftRank, lAircraftName, lAdvice)
};
