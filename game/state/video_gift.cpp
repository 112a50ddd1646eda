// The draw of the gift for a watched video.

#include "engine/data/random.h"
#include "game/state/cache_pvp.h"
#include "game/state/tormek_mail.h"

namespace {

// The amounts of each kind of gift, and the bases of their weights.
const CachePvp::Numbers listIdentityGold{100, 200, 300, 400,  420,  450,   480,   500,   600,
                                         700, 800, 900, 2000, 5000, 10000, 20000, 50000, 100000};
const CachePvp::Numbers listIdentityGem{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 150, 300, 500, 900, 1000};
const CachePvp::Numbers listIdentityCard{1, 1, 1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3, 3, 3, 3, 3, 4, 5, 10, 50, 100};
const CachePvp::Numbers listIdentityItem{1, 4, 5, 6, 7, 8, 9, 10, 12, 14, 17, 20};
constexpr int32_t identityGold = 300, identityGem = 5, identityCard = 2, identityItem = 5;

struct GiftCategory {
  int32_t weight;          // of 100
  CachePvp::Numbers keys;  // equally likely
  const CachePvp::Numbers& amounts;
  int32_t identity;
};

std::vector<GiftCategory> GiftCategories() {
  using enum TormekMail::Key;
  return {{50, {ITEM_GOLD}, listIdentityGold, identityGold},
          {10, {ITEM_GEM}, listIdentityGem, identityGem},
          {10,
           {ITEM_CARD_PLANE_1, ITEM_CARD_PLANE_2, ITEM_CARD_PLANE_3, ITEM_CARD_PLANE_4, ITEM_CARD_PLANE_5,
            ITEM_CARD_PLANE_6, ITEM_CARD_PLANE_7},
           listIdentityCard,
           identityCard},
          {5, {ITEM_CARD_PLANE_GENERAL}, listIdentityCard, identityCard},
          {5,
           {ITEM_CARD_WINGMAN_1, ITEM_CARD_WINGMAN_2, ITEM_CARD_WINGMAN_3, ITEM_CARD_WINGMAN_4, ITEM_CARD_WINGMAN_5,
            ITEM_CARD_WINGMAN_6, ITEM_CARD_WINGMAN_7},
           listIdentityCard,
           identityCard},
          {3, {ITEM_CARD_WINGMAN_GENERAL}, listIdentityCard, identityCard},
          {5, {ITEM_CARD_WING_1, ITEM_CARD_WING_2}, listIdentityCard, identityCard},
          {2, {ITEM_CARD_WINGMAN_GENERAL}, listIdentityCard, identityCard},
          {10, {ITEM_POWER_UP, ITEM_ACTIVESKILL, ITEM_LIFE}, listIdentityItem, identityItem}};
}

}  // namespace

ItemVolumeTormekMail CachePvp::GetRewardFromVideo() {
  static const std::vector<GiftCategory> listRandom = GiftCategories();
  int32_t roll = Random::Through(0, 100);
  for (const auto& [weight, keys, amounts, identity] : listRandom) {
    roll -= weight;
    if (roll <= 0) return {Random::Pick(keys), GetValueFromList(amounts, identity)};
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
