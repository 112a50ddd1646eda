#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "engine/data/fields.h"

// One reward as the server sends it. For a ship, wingman, wing or secondary weapon the value is its number minus 1;
// for everything else it is the amount. Reward::OfKey turns it into something that can be shown and granted.
struct ItemVolumeTormekMail {
  int32_t key = 0, value = 0;
  bool operator==(const ItemVolumeTormekMail&) const = default;
  FIELDS(key, value)
};

// The keys by which the server names rewards, in mails and everywhere else, and what a mail's button does.
struct TormekMail {
  // ITEM_CARD_PLANE_1 to _8 count the eight ships that have cards, so _4 is the card of ship 6.
  // clang-format off
  enum Key : int32_t {
    ITEM_GOLD = 1, ITEM_GEM, ITEM_POWER_UP, ITEM_ACTIVESKILL, ITEM_LIFE,
    ITEM_PLANE = 6, ITEM_WINGMAN, ITEM_SECONDARY_WEAPON,
    ITEM_CARD_PLANE_GENERAL = 9, ITEM_CARD_PLANE_1, ITEM_CARD_PLANE_2, ITEM_CARD_PLANE_3, ITEM_CARD_PLANE_4,
    ITEM_CARD_PLANE_5,
    ITEM_CARD_WINGMAN_GENERAL = 15, ITEM_CARD_WINGMAN_1, ITEM_CARD_WINGMAN_2, ITEM_CARD_WINGMAN_3, ITEM_CARD_WINGMAN_4,
    ITEM_CARD_WINGMAN_5,
    ITEM_VIP_POINT = 21, ITEM_LUCKY_WHEEL_TICKET, ITEM_PREMIUM_PACK, ITEM_CARD_PLANE_6, ITEM_CARD_PLANE_7,
    ITEM_INFINITY_PACK = 26, ITEM_WING, ITEM_CARD_WING_GENERAL, ITEM_CARD_WING_1, ITEM_CARD_WING_2,
    ITEM_ENERGY = 31, ITEM_CARD_WINGMAN_6, ITEM_BOX_CARD1, ITEM_BOX_CARD2, ITEM_BOX_CARD3, ITEM_BOX_CARD4,
    ITEM_CARD_WING_3 = 37, ITEM_CARD_PLANE_8, ITEM_CARD_WINGMAN_7, ITEM_CLAN_MEDAL, ITEM_DIAMOND_CHEST, ITEM_GOLD_CHEST
  };
  // clang-format on
  enum Action : int32_t {
    ACTION_NOTHING = -1,
    ACTION_GO_URL = 1,
    ACTION_GO_SHOP,
    ACTION_CLAIM,
    ACTION_CLAIMED,
    ACTION_CLAN_INFO,
    ACTION_CLAN_HOME,
    ACTION_CLAN_WAR = 43
  };

  // The icon of a reward; empty for an unknown key or craft.
  static std::string GetSpriteName(int32_t key, int32_t value);
  // The key of each item name that has one.
  static const std::map<std::string, int32_t>& ItemIndex();
};
