// The draw of the gift for a watched video.

#include "engine/data/random.h"
#include "game/state/cache_pvp.h"
#include "game/state/tormek_mail.h"

namespace {

struct GiftAmounts {
  CachePvp::Numbers list;
  int32_t identity;  // the base of their weights
};

const GiftAmounts kGiftGold{
    {100, 200, 300, 400, 420, 450, 480, 500, 600, 700, 800, 900, 2000, 5000, 10000, 20000, 50000, 100000}, 300};
const GiftAmounts kGiftGems{{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 150, 300, 500, 900, 1000}, 5};
const GiftAmounts kGiftCards{{1, 1, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3, 3, 3, 3, 3, 4, 5, 10, 50, 100}, 2};
const GiftAmounts kGiftItems{{1, 4, 5, 6, 7, 8, 9, 10, 12, 14, 17, 20}, 5};

struct GiftCategory {
  int32_t weight;          // of 100
  CachePvp::Numbers keys;  // equally likely
  const GiftAmounts& amounts;
};

std::vector<GiftCategory> GiftCategories() {
  using enum TormekMail::Key;
  return {{50, {ITEM_GOLD}, kGiftGold},
          {10, {ITEM_GEM}, kGiftGems},
          {10,
           {ITEM_CARD_PLANE_1, ITEM_CARD_PLANE_2, ITEM_CARD_PLANE_3, ITEM_CARD_PLANE_4, ITEM_CARD_PLANE_5,
            ITEM_CARD_PLANE_6, ITEM_CARD_PLANE_7},
           kGiftCards},
          {5, {ITEM_CARD_PLANE_GENERAL}, kGiftCards},
          {5,
           {ITEM_CARD_WINGMAN_1, ITEM_CARD_WINGMAN_2, ITEM_CARD_WINGMAN_3, ITEM_CARD_WINGMAN_4, ITEM_CARD_WINGMAN_5,
            ITEM_CARD_WINGMAN_6, ITEM_CARD_WINGMAN_7},
           kGiftCards},
          {3, {ITEM_CARD_WINGMAN_GENERAL}, kGiftCards},
          {5, {ITEM_CARD_WING_1, ITEM_CARD_WING_2}, kGiftCards},
          {2, {ITEM_CARD_WINGMAN_GENERAL}, kGiftCards},
          {10, {ITEM_POWER_UP, ITEM_ACTIVESKILL, ITEM_LIFE}, kGiftItems}};
}

}  // namespace

ItemVolumeTormekMail CachePvp::GetRewardFromVideo() {
  static const std::vector<GiftCategory> categories = GiftCategories();
  int32_t roll = Random::Through(0, 100);
  for (const auto& [weight, keys, amounts] : categories) {
    roll -= weight;
    if (roll <= 0) return {Random::Pick(keys), GetValueFromList(amounts.list, amounts.identity)};
  }
  return {};
}

int32_t CachePvp::GetValueFromList(const Numbers& list, int32_t value) {
  auto weight = [&](int32_t entry) { return float(value) / float(entry); };
  float sum = 0;
  for (int32_t entry : list) sum += weight(entry);
  float drawn = Random::Between(0, sum);
  for (int32_t entry : list) {
    drawn -= weight(entry);
    if (drawn <= 0) return entry;
  }
  return list.empty() ? 0 : list.back();  // rounding has left a remainder
}
