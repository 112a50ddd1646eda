#include "game/shop/pages/random_card_orders.h"

#include "engine/object/messages.h"
#include "engine/ui/label.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/shop_messages.h"
#include "game/shop/refusal.h"
#include "game/state/save_together.h"

COMPONENT(RandomCardOrders)

Reward RandomCardOrders::RewardOf(const RandomShopItem& item) {
  int64_t quantity = int64_t(item.quantity) + (item.sale ? item.extraAmount : 0);
  bool sound = quantity > 0 && quantity <= INT32_MAX && item.price >= 0;
  return sound ? Reward(item.name, int32_t(quantity)) : Reward();
}

void RandomCardOrders::OnCreated() {
  PersistentSingleton::OnCreated();
  Messages::Listen(EventName::RandomShop::RandomShopBuyItem, this, &RandomCardOrders::OnRandomShopBuyItem);
  Messages::Listen(EventName::RandomShop::RandomShopReset, this, &RandomCardOrders::OnRandomShopReset);
  Messages::Listen(EventName::ChangeProperties::DisconnectFromServer, this, [this] {
    item_.reset();
    resetPrice_.reset();
  });
}

void RandomCardOrders::Buy(const RandomShopItem& item) {
  if (IsWaiting()) return;
  item_ = item;
  CSRandomShopBuyItem{.itemId = item.id}.Send();
}

void RandomCardOrders::Reset(int32_t price) {
  if (IsWaiting()) return;
  resetPrice_ = std::max(price, 0);
  CSRandomShopReset{}.Send();
}

void RandomCardOrders::OnRandomShopBuyItem(const SCRandomShopBuyItem& reply) {
  std::optional<RandomShopItem> item = std::exchange(item_, {});
  if (!item) return;
  if (reply.status == reply.ITEM_NOT_IN_SHOP) return ShowRefusal(ScriptLocalization::msg_item_not_in_shop());
  if (reply.status == reply.ITEM_SOLD_OUT) return ShowRefusal(ScriptLocalization::msg_item_sold_out());
  if (reply.status != reply.SUCCESS) return ShowRefusal(Label::Literal(reply.message));
  if (reply.itemId != item->id) return;
  Reward given;
  SaveTogether([&] {
    given = RewardOf(*item).Grant(FirebaseLogVexnor::RandomCardShop_Why);
    Purse::Add(Purse::Gem, -item->price, FirebaseLogVexnor::RandomCardShop_Why, "Card_" + std::to_string(item->id));
  });
  OnBought(item->id, given);
}

void RandomCardOrders::OnRandomShopReset(const SCRandomShopReset& reply) {
  std::optional<int32_t> price = std::exchange(resetPrice_, {});
  if (!price) return;
  if (reply.status == reply.SUCCESS)
    Purse::Add(Purse::Gem, -*price, FirebaseLogVexnor::RandomCardShop_Why, "RandomCardShopReset");
  else if (reply.status == reply.NOT_ENOUGH_RESET_QUOTA)
    ShowRefusal(ScriptLocalization::msg_not_enough_reset_quota());
  else
    ShowRefusal(Label::Literal(reply.message));
}
