#include "game/net/shop_messages.h"

#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/state/cache_pvp.h"

// "shop" and "shop_buy_item" drive popups, and are bound beside those.
RELAY_MESSAGE(SCBuyRoyaltyPack, EventName::RoyaltyPack::BuyRoyaltyPack)
RELAY_MESSAGE(SCGetRoyaltyPackInfo, EventName::RoyaltyPack::GetRoyaltyPackInfo)
RELAY_MESSAGE(SCRoyaltyPackOpenChest, EventName::RoyaltyPack::RoyaltyPackOpenChest)
RELAY_MESSAGE(SCMyRandomShop, EventName::RandomShop::MyRandomShop)
RELAY_MESSAGE(SCRandomShopBuyItem, EventName::RandomShop::RandomShopBuyItem)
RELAY_MESSAGE(SCRandomShopReset, EventName::RandomShop::RandomShopReset)
BIND_MESSAGE(SCMyShop)
BIND_MESSAGE(SCShopReset)
BIND_MESSAGE(SCVip)

void SCMyShop::OnData() {
  if (status == SUCCESS && shop) CachePvp::listShopItem = shop->shopItems;
  Messages::Send(EventName::Shop::MyShop, *this);
}

void SCShopReset::OnData() {
  if (status == SUCCESS && shop) CachePvp::listShopItem = shop->shopItems;
  Messages::Send(EventName::Shop::ShopReset, *this);
}

void SCVip::OnData() {
  if (CachePvp::myVipPoint() < vipPoint) CachePvp::RestoreVipPoints(vipPoint);
}
