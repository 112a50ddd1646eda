#include "game/state/card.h"

#include "engine/data/enums.h"
#include "game/state/vuro_cache_game.h"

namespace {

using Reward = GameContext::TypeItemInPopupItemReward;

constexpr Card kCards[] = {
    {Card::kAircraft, 0, Reward::AircraftGeneralCard, 9},
    {Card::kAircraft, 1, Reward::Aircraft1Card, 10},
    {Card::kAircraft, 2, Reward::Aircraft2Card, 11},
    {Card::kAircraft, 3, Reward::Aircraft3Card, 12},
    {Card::kAircraft, 6, Reward::Aircraft6Card, 13},
    {Card::kAircraft, 7, Reward::Aircraft7Card, 14},
    {Card::kAircraft, 8, Reward::Aircraft8Card, 24},
    {Card::kAircraft, 9, Reward::Aircraft9Card, 25},
    {Card::kAircraft, 10, Reward::Aircraft10Card, 38},
    {Card::kWingman, 0, Reward::DroneGeneralCard, 15},
    {Card::kWingman, 1, Reward::Drone1Card, 16},
    {Card::kWingman, 2, Reward::Drone2Card, 17},
    {Card::kWingman, 3, Reward::Drone3Card, 18},
    {Card::kWingman, 4, Reward::Drone4Card, 19},
    {Card::kWingman, 5, Reward::Drone5Card, 20},
    {Card::kWingman, 6, Reward::Drone6Card, 32},
    {Card::kWingman, 7, Reward::Drone7Card, 39},
    {Card::kWing, 0, Reward::WingGeneralCard, 28},
    {Card::kWing, 1, Reward::Wing1Card, 29},
    {Card::kWing, 2, Reward::Wing2Card, 30},
    {Card::kWing, 3, Reward::Wing3Card, 37},
};

template <class Test>
const Card* Find(Test test) {
  auto found = std::ranges::find_if(kCards, test);
  return found == std::end(kCards) ? nullptr : found;
}

}  // namespace

int32_t Card::Count() const {
  using Store = VuroCacheGame;
  switch (craft) {
    case kAircraft: return type ? Store::GetSpaceShipCards(AircraftTypeEnum(type)) : Store::GetSpaceShipGeneralCards();
    case kWingman: return type ? Store::GetWingmanCards(WingmanTypeEnum(type)) : Store::GetWingmanGeneralCards();
    case kWing: return type ? Store::GetWingCards(WingTypeEnum(type)) : Store::GetWingGeneralCards();
  }
  return 0;
}

void Card::Add(int32_t amount, const std::string& why, const std::string& where) const {
  using Store = VuroCacheGame;
  int32_t count = Count() + amount;
  if (craft == kAircraft && type)
    Store::SetSpaceShipCards(AircraftTypeEnum(type), count, why, where);
  else if (craft == kAircraft)
    Store::SetSpaceShipGeneralCards(count, why, where);
  else if (craft == kWingman && type)
    Store::SetWingmanCards(WingmanTypeEnum(type), count, why, where);
  else if (craft == kWingman)
    Store::SetWingmanGeneralCards(count, why, where);
  else if (type)
    Store::SetWingCards(WingTypeEnum(type), count, why, where);
  else
    Store::SetWingGeneralCards(count, why, where);
}

std::string Card::CraftName() const {
  if (craft == kAircraft) return NameOf(AircraftTypeEnum(type));
  return craft == kWingman ? NameOf(WingmanTypeEnum(type)) : NameOf(WingTypeEnum(type));
}

const Card* Card::Of(Craft craft, int32_t type) {
  return Find([&](const Card& card) { return card.craft == craft && card.type == type; });
}
const Card* Card::OfGift(const std::string& gift) {
  return Find([&](const Card& card) { return EnumName(card.reward) == gift; });
}
const Card* Card::OfMail(int32_t mail) {
  return Find([&](const Card& card) { return card.mail == mail; });
}
