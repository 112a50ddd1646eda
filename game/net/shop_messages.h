#pragma once
#include "game/net/message.h"
#include "game/net/records/rewards.h"
#include "game/net/records/shop.h"

// Purchases, the shops that the server keeps, and gift codes. Replies are posted on the event bus whatever their
// status, under EventName::RoyaltyPack, RandomShop, Shop and UIHome.

// ---- store purchases

// Sent as important, by CachePvp::LogIAPToServer.
struct CSInApp : CSMessage {
  std::string inapp_item, price, currencyCode, where;
  int32_t vipPoint = 0;
  std::string productID, transactionID, packageName, purchaseToken, purchaseDate;
  CLIENT_MESSAGE("buy_iap", inapp_item, price, currencyCode, where, vipPoint, productID, transactionID, packageName,
                 purchaseToken, purchaseDate)
};

// A push: the order of the gold and gem packs, and which of them count double.
struct SCShop : SCMessage {
  std::vector<int32_t> ordersGold, promotionsGold;
  int32_t serverX2PurchaseGold = 0;
  std::vector<int32_t> ordersGem, promotionsGem;
  int32_t serverX2PurchaseGem = 0, firstTabIndex = 0;
  SERVER_MESSAGE("shop", ordersGold, promotionsGold, serverX2PurchaseGold, ordersGem, promotionsGem,
                 serverX2PurchaseGem, firstTabIndex)
};

// A push that restores VIP points; it never lowers them.
struct SCVip : SCMessage {
  int32_t vip = 0, vipPoint = 0;
  SERVER_MESSAGE("vip", vip, vipPoint)
};

// ---- the royal pack and the lucky boxes

struct CSGetRoyaltyPackInfo : CSMessage {
  static constexpr int32_t HOME_SCREEN = 0, POP_ROYALTY_PACK = 1, POP_LUCKY_BOX = 2;
  int32_t type = HOME_SCREEN;  // who asks; the reply repeats it
  CLIENT_MESSAGE("get_royalty_pack_info", HOME_SCREEN, POP_ROYALTY_PACK, POP_LUCKY_BOX, type)
};
struct SCGetRoyaltyPackInfo : SCMessage {
  bool auto_ = false;
  std::optional<RoyaltyPackData> data;
  int32_t type = 0;
  SERVER_MESSAGE("get_royalty_pack_info", auto_, data, type)
};

struct CSBuyRoyaltyPack : CSMessage {
  CLIENT_ORDER("buy_royalty_pack", SCBuyRoyaltyPack)
};
struct SCBuyRoyaltyPack : SCMessage {
  std::optional<RoyaltyPackData> data;
  SERVER_MESSAGE("buy_royalty_pack", data)
};

// The holder's free small gold box.
struct CSRoyaltyPackOpenChest : CSMessage {
  CLIENT_ORDER("royalty_pack_open_chest", SCRoyaltyPackOpenChest)
};
struct SCRoyaltyPackOpenChest : SCMessage {
  SERVER_MESSAGE("royalty_pack_open_chest")
};

struct CSOpenLuckyBoxGoldX10 : CSMessage {
  CLIENT_MESSAGE("open_lucky_box_gold_x10")
};

// ---- the random card shop

struct CSMyRandomShop : CSMessage {
  CLIENT_MESSAGE("my_random_shop")
};
struct SCMyRandomShop : SCMessage {
  std::optional<RandomShop> shop;
  SERVER_MESSAGE("my_random_shop", shop)
};

struct CSRandomShopBuyItem : CSMessage {
  int32_t itemId = 0;
  CLIENT_ORDER("random_shop_buy_item", SCRandomShopBuyItem, itemId)
};
struct SCRandomShopBuyItem : SCMessage {
  static constexpr int32_t ITEM_NOT_IN_SHOP = 3, ITEM_SOLD_OUT = 4;
  int32_t itemId = 0;
  std::optional<RandomShop> randomShop;
  SERVER_MESSAGE("random_shop_buy_item", ITEM_NOT_IN_SHOP, ITEM_SOLD_OUT, itemId, randomShop)
};

struct CSRandomShopReset : CSMessage {
  CLIENT_ORDER("random_shop_reset", SCRandomShopReset)
};
struct SCRandomShopReset : SCMessage {
  static constexpr int32_t NOT_ENOUGH_RESET_QUOTA = 3;
  std::optional<RandomShop> shop;
  SERVER_MESSAGE("random_shop_reset", NOT_ENOUGH_RESET_QUOTA, shop)
};

// ---- the clan's medal shop

struct CSMyShop : CSMessage {
  CLIENT_MESSAGE("my_shop")
};
struct SCMyShop : SCMessage {
  std::optional<Shop> shop;
  SERVER_MESSAGE("my_shop", shop)
};

struct CSShopBuyItem : CSMessage {
  int32_t itemId = 0;
  CLIENT_ORDER("shop_buy_item", SCShopBuyItem, itemId)
};
struct SCShopBuyItem : SCMessage {
  static constexpr int32_t NOT_ENOUGH_MEDAL = 2, ITEM_NOT_IN_SHOP = 3, ITEM_SOLD_OUT = 4;
  int32_t itemId = 0;
  std::optional<Shop> shop;
  SERVER_MESSAGE("shop_buy_item", NOT_ENOUGH_MEDAL, ITEM_NOT_IN_SHOP, ITEM_SOLD_OUT, itemId, shop)
};

struct CSShopReset : CSMessage {
  CLIENT_ORDER("shop_reset", SCShopReset)
};
struct SCShopReset : SCMessage {
  static constexpr int32_t NOT_ENOUGH_MEDAL = 2, NOT_ENOUGH_RESET_QUOTA = 3;
  std::optional<Shop> shop;
  SERVER_MESSAGE("shop_reset", NOT_ENOUGH_MEDAL, NOT_ENOUGH_RESET_QUOTA, shop)
};

// ---- gift codes

struct CSGiftcode : CSMessage {
  std::string giftcode;
  std::string action = "check";
  CLIENT_ORDER("giftcode", SCGiftcode, giftcode, action)
};
struct SCGiftcode : SCMessage {
  static constexpr int32_t GIFTCODE_WAS_USED = 36, GIFTCODE_WAS_NOT_FOUND = 37;
  std::string action;
  std::optional<Giftcode> data;
  SERVER_MESSAGE("giftcode", GIFTCODE_WAS_USED, GIFTCODE_WAS_NOT_FOUND, action, data)
};
