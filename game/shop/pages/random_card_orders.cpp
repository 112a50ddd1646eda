#include "game/shop/pages/random_card_orders.h"

#include "game/ads/firebase_log_vexnor.h"
#include "game/locale/script_localization.h"
#include "game/net/shop_messages.h"
#include "game/popups/order.h"
#include "game/state/save_together.h"

namespace {

constexpr const auto& kWhy = FirebaseLogVexnor::RandomCardShop_Why;
// These orders wait for each other, since they spend the same gems.
constexpr const char* kForGems = "random card shop";

constexpr Refusal kBuyRefusals[] = {{SCRandomShopBuyItem::ITEM_NOT_IN_SHOP, ScriptTerms::msg_item_not_in_shop},
                                    {SCRandomShopBuyItem::ITEM_SOLD_OUT, ScriptTerms::msg_item_sold_out}};
constexpr Refusal kResetRefusals[] = {
    {SCRandomShopReset::NOT_ENOUGH_RESET_QUOTA, ScriptTerms::msg_not_enough_reset_quota}};

void Settle(const RandomShopItem& item) {
  Reward given;
  SaveTogether([&] {
    given = RandomCardOrders::RewardOf(item).Grant(kWhy);
    Purse::Add(Purse::Gem, -item.price, kWhy, "Card_" + std::to_string(item.id));
  });
  RandomCardOrders::OnBought(item.id, given);
}

}  // namespace

Reward RandomCardOrders::RewardOf(const RandomShopItem& item) {
  int64_t quantity = int64_t(item.quantity) + (item.sale ? item.extraAmount : 0);
  bool sound = quantity > 0 && quantity <= INT32_MAX && item.price >= 0;
  return sound ? Reward(item.name, int32_t(quantity)) : Reward();
}

Routine RandomCardOrders::Buy(RandomShopItem item) {
  auto loading = ShowLoading();
  auto settle = [item](const SCRandomShopBuyItem&) { Settle(item); };
  co_await Order(CSRandomShopBuyItem{.itemId = item.id}, settle, kBuyRefusals).OfKind(kForGems);
}

Routine RandomCardOrders::Reset(int32_t price) {
  auto loading = ShowLoading();
  auto pay = [price](const SCRandomShopReset&) {
    SaveTogether([&] { Purse::Add(Purse::Gem, -std::max(price, 0), kWhy, "RandomCardShopReset"); });
  };
  co_await Order(CSRandomShopReset{}, pay, kResetRefusals).OfKind(kForGems);
}
