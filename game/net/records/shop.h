#pragma once
#include "engine/data/fields.h"

// The records of the shops that the server keeps.

struct RandomShopItem {
  int32_t id = 0;
  std::string name;
  int32_t quantity = 0, price = 0, extraAmount = 0;
  bool sale = false, soldOut = false;
  FIELDS(id, name, quantity, price, extraAmount, sale, soldOut)
};

// The random card shop.
struct RandomShop {
  std::vector<RandomShopItem> shopItems;
  int32_t resetPrice = 0;
  int64_t timeToReset = 0;  // seconds until the next draw
  int32_t resetRemain = 0;  // draws that can still be bought
  FIELDS(shopItems, resetPrice, timeToReset, resetRemain)
};

struct ShopItem {
  int32_t id = 0;
  std::string name;
  int32_t quantity = 0, price = 0;
  bool soldOut = false;
  FIELDS(id, name, quantity, price, soldOut)

  int32_t RewardKey() const;  // what it brings, as one of TormekMail's keys; 0 for an id beyond them
};

// The clan's medal shop.
struct Shop {
  std::vector<ShopItem> shopItems;
  int32_t medal = 0, resetPrice = 0;
  int64_t timeToReset = 0;
  int32_t resetRemain = 0;
  FIELDS(shopItems, medal, resetPrice, timeToReset, resetRemain)

  void Keep() const;  // as what CachePvp knows of the goods and of the player's medals
};

// The state of the royal pack.
struct RoyaltyPackData {
  bool gemDaily = false, goldenChest = false;
  int64_t timeRemain = 0;
  static constexpr int32_t ACTIVE = 0, EXPIRE = 1;
  int32_t status = ACTIVE;
  FIELDS(gemDaily, goldenChest, timeRemain, ACTIVE, EXPIRE, status)
};
