#pragma once
#include "engine/object/event.h"
#include "engine/time/routine.h"
#include "game/net/records/shop.h"
#include "game/state/reward.h"

// The random card shop's orders, run by the page that places them. At the server's success they take the gems and grant
// the item, whether or not the page is still open.
struct RandomCardOrders {
  // What the player gets for an item; an empty reward for one that this version can't grant.
  static Reward RewardOf(const RandomShopItem& item);

  static Routine Buy(RandomShopItem item);
  static Routine Reset(int32_t price);

  // With the item's id, and what the player received.
  static inline Event<int32_t, Reward> OnBought;
  STATICS(OnBought)
};
