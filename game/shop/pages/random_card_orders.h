#pragma once
#include <optional>

#include "game/frame/singleton.h"
#include "game/net/records/shop.h"
#include "game/state/reward.h"

struct SCRandomShopBuyItem;
struct SCRandomShopReset;

// Sends the random card shop's orders to the server, one at a time, and settles them: on the server's success it takes
// the gems and grants the item. It lasts for the whole run, so an answer counts also when the shop has closed.
class RandomCardOrders : public PersistentSingleton<RandomCardOrders> {
 public:
  // What the player gets for an item; an empty reward for one that this version can't grant.
  static Reward RewardOf(const RandomShopItem& item);

  // Each sends nothing while another order waits for its answer.
  void Buy(const RandomShopItem& item);
  void Reset(int32_t price);

  // With the item's id, and what the player received.
  Event<int32_t, Reward> OnBought;

  void OnCreated() override;

 private:
  void OnRandomShopBuyItem(const SCRandomShopBuyItem& reply);
  void OnRandomShopReset(const SCRandomShopReset& reply);
  bool IsWaiting() const { return item_ || resetPrice_; }

  std::optional<RandomShopItem> item_;
  std::optional<int32_t> resetPrice_;
};
