/*
 * Maps a card, which is a kind of craft plus a type number, to the saved counter of how many the
 * player has, and finds the card that belongs to a reward. Type 0 means the counter of the general
 * card both when reading and when writing, so Count and Add must choose by the same rules.
 */
#include "game/state/card.h"

#include <algorithm>

#include "engine/data/enums.h"
#include "game/state/reward.h"
#include "game/state/vuro_cache_game.h"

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
  // The sum is taken in 64 bits and capped, so 2147483647 plus 5 stays 2147483647 instead of
  // overflowing. A negative amount lowers the count.
  auto count = int32_t(std::min<int64_t>(int64_t(Count()) + amount, INT32_MAX));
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

// The reward is built only to look up its card, hence the amount of 0.
const Card* Card::Of(Craft craft, int32_t type) { return Reward(Card{craft, type}, 0).card(); }
const Card* Card::OfGift(const std::string& gift) { return Reward(gift).card(); }
const Card* Card::OfMail(int32_t mail) { return Reward::OfKey(mail, 0).card(); }
