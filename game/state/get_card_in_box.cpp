#include "game/state/get_card_in_box.h"

#include <algorithm>

#include "engine/data/odds.h"
#include "engine/data/random.h"
#include "game/state/card.h"
#include "game/state/sheets.h"

namespace {

// The columns of one box in the sheet.
struct BoxColumns {
  const char* name;
  int32_t RateCardBoxSheet::*chance;  // in percent, summed up to the row
  int32_t RateCardBoxSheet::*cards;
};

constexpr BoxColumns kBoxes[] = {
    {"BoxCard1", &RateCardBoxSheet::BoxCard1, &RateCardBoxSheet::BoxCard1Num},
    {"BoxCard2", &RateCardBoxSheet::BoxCard2, &RateCardBoxSheet::BoxCard2Num},
    {"BoxCard3", &RateCardBoxSheet::BoxCard3, &RateCardBoxSheet::BoxCard3Num},
    {"BoxCard4", &RateCardBoxSheet::BoxCard4, &RateCardBoxSheet::BoxCard4Num},
};

const Card* CardOfRow(const std::string& type, int32_t index) {
  if (type == "GeneralAircraft") return Card::Of(Card::kAircraft, 0);
  if (type == "Aircraft") return Card::Of(Card::kAircraft, index);
  if (type == "GeneralWingman") return Card::Of(Card::kWingman, 0);
  if (type == "Wingman") return Card::Of(Card::kWingman, index);
  return nullptr;
}

Reward RememberDraw(Reward cards) {
  GetCardInBox::typeItemPopupItemReward = cards.popupKind();
  GetCardInBox::numItemPopupItemReward = cards.amount;
  GetCardInBox::textCardShowToast.clear();
  if (const Card* card = cards.card()) {
    std::string name = card->type ? card->CraftName() + " Cards" : cards.Title();
    GetCardInBox::textCardShowToast = std::to_string(cards.amount) + ' ' + name;
  }
  return cards;
}

}  // namespace

Reward GetCardInBox::GetCardInBoxByRate(const std::string& whyLogFirebase, const std::string& nameBox,
                                        int32_t valueBonusCard, bool getRewardNow) {
  const BoxColumns* box = std::ranges::find(kBoxes, nameBox, &BoxColumns::name);
  if (box == std::end(kBoxes)) return {};
  const auto& rows = RateCardBoxSheet::GetDictionary();
  auto drawn = DrawByOdds(rows, Random::Through(1, 100), [box](const auto& row) { return row.second.*box->chance; });
  if (drawn == rows.end()) return RememberDraw({});
  const RateCardBoxSheet& row = drawn->second;
  return GetPlaneAddCard(row.Type, row.Index, valueBonusCard * row.*box->cards, whyLogFirebase, getRewardNow);
}

Reward GetCardInBox::GetPlaneAddCard(const std::string& typePlane, int32_t indexPlane, int32_t numCardAdd,
                                     const std::string& whyLogFirebase, bool getRewardNow) {
  const Card* card = CardOfRow(typePlane, indexPlane);
  if (!card) return RememberDraw({});
  if (getRewardNow) card->Add(numCardAdd, whyLogFirebase);
  return RememberDraw({*card, numCardAdd});
}
