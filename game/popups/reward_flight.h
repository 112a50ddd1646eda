#pragma once
#include <vector>

#include "engine/data/random.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/reward.h"

// Coins, gems or energy that fly from where they were won to their counter at the top of the screen. The currency bar
// often lies behind a popup, so the flight brings its own copy of the counter. It is only a show: the rewards have been
// granted before.
class RewardFlight : public Behaviour {
 public:
  struct Source {
    Reward reward;  // anything but a currency is left out
    Vec2 place;     // in the world
  };
  static void Play(const std::vector<Source>& sources);
  static void Play(const Reward& reward, Vec2 place) { Play({{reward, place}}); }

 private:
  Routine Fly(Purse::Currency currency, std::vector<Source> sources);
  Routine FlyOne(Vec2 from, int32_t shown);

  Ref<Widget> purse;
  Ref<UISprite> sign;
  Ref<Label> total;
  Dice dice_;

  FIELDS(purse, sign, total)
};
