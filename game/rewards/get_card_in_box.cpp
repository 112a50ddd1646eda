#include "game/rewards/get_card_in_box.h"

#include <algorithm>

#include "engine/data/random.h"
#include "engine/device/log.h"
#include "game/locale/script_localization.h"
#include "game/state/card.h"
#include "game/state/sheets.h"

namespace {

struct Box {
  const char* name;
  int32_t RateCardBoxSheet::*chance;  // in percent, summed up to the row
  int32_t RateCardBoxSheet::*cards;
};

constexpr Box kBoxes[] = {
    {"BoxCard1", &RateCardBoxSheet::BoxCard1, &RateCardBoxSheet::BoxCard1Num},
    {"BoxCard2", &RateCardBoxSheet::BoxCard2, &RateCardBoxSheet::BoxCard2Num},
    {"BoxCard3", &RateCardBoxSheet::BoxCard3, &RateCardBoxSheet::BoxCard3Num},
    {"BoxCard4", &RateCardBoxSheet::BoxCard4, &RateCardBoxSheet::BoxCard4Num},
};

const Box* FindBox(const std::string& name) {
  const Box* found = std::ranges::find(kBoxes, name, &Box::name);
  return found == std::end(kBoxes) ? nullptr : found;
}

void TellReward(Card::Craft craft, int32_t type) {
  if (const Card* card = Card::Of(craft, type)) GetCardInBox::typeItemPopupItemReward = card->reward;
}

}  // namespace

bool GetCardInBox::IsBox(const std::string& name) { return FindBox(name); }

void GetCardInBox::GetCardInBoxByRate(const std::string& whyLogFirebase, const std::string& nameBox,
                                      int32_t valueBonusCard, bool getRewardNow) {
  const Box* box = FindBox(nameBox);
  if (!box) return;
  int32_t roll = Random::Through(1, 100);
  for (const auto& [key, row] : RateCardBoxSheet::GetDictionary()) {
    if (row.*box->chance < roll) continue;
    return GetPlaneAddCard(key, row.Type, row.Index, valueBonusCard * row.*box->cards, whyLogFirebase, getRewardNow);
  }
}

void GetCardInBox::GetPlaneAddCard(int32_t key, const std::string& typePlane, int32_t indexPlane, int32_t numCardAdd,
                                   const std::string& whyLogFirebase, bool getRewardNow) {
  textCardShowToast.clear();
  numItemPopupItemReward = numCardAdd;
  bool general = typePlane.starts_with("General");
  std::string craft = general ? typePlane.substr(7) : typePlane;
  if (craft == "Aircraft")
    PlaneGetTypeItemPopupItemReward(indexPlane);
  else if (craft == "Wingman")
    WingmanGetTypeItemPopupItemReward(indexPlane);
  else
    return;

  const Card* card = Card::Of(craft == "Aircraft" ? Card::kAircraft : Card::kWingman, general ? 0 : indexPlane);
  if (!card) return;
  if (getRewardNow) card->Add(numCardAdd, whyLogFirebase);
  std::string name = !general              ? card->CraftName() + " Cards"
                     : craft == "Aircraft" ? ScriptLocalization::item_name_uni_aircraft_card()
                                           : ScriptLocalization::item_name_uni_drone_card();
  textCardShowToast = std::to_string(numCardAdd) + " " + name;
  Log::Info("card box, row " + std::to_string(key) + ": " + textCardShowToast);
}

void GetCardInBox::PlaneGetTypeItemPopupItemReward(int32_t indexPlane) { TellReward(Card::kAircraft, indexPlane); }
void GetCardInBox::WingmanGetTypeItemPopupItemReward(int32_t indexWingman) { TellReward(Card::kWingman, indexWingman); }
