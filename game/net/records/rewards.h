#pragma once
#include "engine/data/fields.h"

// The records of rewards that the server grants.

// A reward of a notice or a season; its index is one of TormekMail's keys.
struct PromotionItem {
  int32_t itemIndex = 0, volume = 0;
  FIELDS(itemIndex, volume)
};

struct GiftcodeItem {
  int32_t id = 0;
  std::string item;
  int32_t value = 0;
  FIELDS(id, item, value)
};

struct Giftcode {
  std::string code, desc;
  std::vector<GiftcodeItem> items;
  FIELDS(code, desc, items)
};
