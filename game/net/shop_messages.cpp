#include "game/net/shop_messages.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/state/cache_pvp.h"
#include "game/state/tormek_mail.h"

// "shop" changes the currency bar, and is bound beside the popups.
RELAY_MESSAGE(SCBuyRoyaltyPack, EventName::RoyaltyPack::BuyRoyaltyPack)
RELAY_MESSAGE(SCGetRoyaltyPackInfo, EventName::RoyaltyPack::GetRoyaltyPackInfo)
RELAY_MESSAGE(SCRoyaltyPackOpenChest, EventName::RoyaltyPack::RoyaltyPackOpenChest)
RELAY_MESSAGE(SCMyRandomShop, EventName::RandomShop::MyRandomShop)
RELAY_MESSAGE(SCRandomShopBuyItem, EventName::RandomShop::RandomShopBuyItem)
RELAY_MESSAGE(SCRandomShopReset, EventName::RandomShop::RandomShopReset)
RELAY_MESSAGE(SCGiftcode, EventName::UIHome::GiftCode)
BIND_MESSAGE(SCMyShop)
BIND_MESSAGE(SCShopBuyItem)
BIND_MESSAGE(SCShopReset)
BIND_MESSAGE(SCVip)

// The ids come in runs of five for each kind of reward.
int32_t ShopItem::RewardKey() const {
  using enum TormekMail::Key;
  constexpr int32_t kKeys[] = {ITEM_ENERGY,       ITEM_CARD_WING_1,  ITEM_CARD_WING_2,  ITEM_CARD_WING_3,
                               ITEM_CARD_PLANE_1, ITEM_CARD_PLANE_2, ITEM_CARD_PLANE_3, ITEM_CARD_PLANE_4};
  size_t run = size_t(std::max(id, 1) - 1) / 5;
  return run < std::size(kKeys) ? kKeys[run] : 0;
}

void Shop::Keep() const {
  CachePvp::listShopItem = shopItems;
  CachePvp::Medal(medal);
}

void SCMyShop::OnData() {
  if (status == SUCCESS && shop) shop->Keep();
  Messages::Send(EventName::Shop::MyShop, *this);
}

void SCShopBuyItem::OnData() {
  if (status == SUCCESS && shop) shop->Keep();
  Messages::Send(EventName::Shop::ShopBuyItem, *this);
}

void SCShopReset::OnData() {
  if (status == SUCCESS && shop) shop->Keep();
  Messages::Send(EventName::Shop::ShopReset, *this);
}

void SCVip::OnData() {
  if (CachePvp::myVipPoint() < vipPoint) CachePvp::RestoreVipPoints(vipPoint);
}
