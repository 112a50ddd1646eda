/*
 * Gives ships, wingmen and wings one interface over the separate functions that the catalogue and
 * the saved game have for each. Most methods pick the row of kCraftStores for their kind and call
 * a function there with the type number. What is equipped goes through SlotOf instead, because
 * wingmen have two places. Setters write to the saved game and leave the entry itself unchanged.
 */
#include "game/state/craft_entry.h"

#include <algorithm>

#include "game/state/cache_game.h"
#include "game/state/hangar_value.h"
#include "game/state/sheets.h"

namespace {

// Lets a store's operation on an enumeration take the plain number.
template <class Type, auto kOperation, class... More>
auto ByNumber(int32_t type, More... more) {
  // The operation is a template argument, so each instance is a plain function whose address fits
  // the pointers of CraftStore. For AircraftTypeEnum, the number 7 is passed on as TwilightX.
  return kOperation(Type(type), more...);
}

template <class Sheet>
const CraftRow& RowIn(int32_t type) {
  return Sheet::Get(type);
}

// Where the catalogue and the saved game keep one kind of craft.
struct CraftStore {
  // The highest type number, taken from the last enumerator. A craft added behind that one must
  // replace it here, or All leaves the new craft out.
  int32_t count;
  std::string (*name)(int32_t type), (*description)(int32_t type), (*picture)(int32_t type, int32_t rank);
  const CraftRow& (*sheet)(int32_t type);
  int32_t (*unlocked)(int32_t type), (*rank)(int32_t type), (*level)(int32_t type);
  void (*setUnlocked)(int32_t type, int32_t value), (*setRank)(int32_t type, int32_t value),
      (*setLevel)(int32_t type, int32_t value);
};

// In the order of Card::Craft.
constexpr CraftStore kCraftStores[] = {
    {.count = int32_t(AircraftTypeEnum::ThunderBolt),
     .name = HangarValue::AircraftNames,
     .description = HangarValue::AircraftDescriptions,
     .picture = HangarValue::AircraftIconSpriteName,
     .sheet = RowIn<AircraftSheet>,
     .unlocked = CacheGame::GetSpaceShipIsUnlocked,
     .rank = ByNumber<AircraftTypeEnum, CacheGame::GetSpaceShipRank>,
     .level = ByNumber<AircraftTypeEnum, CacheGame::GetSpaceShipLevel>,
     .setUnlocked = CacheGame::SetSpaceShipIsUnlocked,
     .setRank = ByNumber<AircraftTypeEnum, CacheGame::SetSpaceShipRank, int32_t>,
     .setLevel = ByNumber<AircraftTypeEnum, CacheGame::SetSpaceShipLevel, int32_t>},
    {.count = int32_t(WingmanTypeEnum::LightningBlade),
     .name = HangarValue::WingmanNames,
     .description = HangarValue::WingmanDescriptions,
     .picture = HangarValue::WingmanIconSpriteName,
     .sheet = RowIn<WingmanSheet>,
     .unlocked = CacheGame::GetWingManIsUnlocked,
     .rank = ByNumber<WingmanTypeEnum, CacheGame::GetWingmanRank>,
     .level = ByNumber<WingmanTypeEnum, CacheGame::GetWingmanLevel>,
     .setUnlocked = CacheGame::SetWingManIsUnlocked,
     .setRank = ByNumber<WingmanTypeEnum, CacheGame::SetWingmanRank, int32_t>,
     .setLevel = ByNumber<WingmanTypeEnum, CacheGame::SetWingmanLevel, int32_t>},
    {.count = int32_t(WingTypeEnum::WingOfResolution),
     .name = HangarValue::WingNames,
     .description = HangarValue::WingDescriptions,
     .picture = HangarValue::WingIconSpriteName,
     .sheet = RowIn<WingSheet>,
     .unlocked = CacheGame::GetWingIsUnlocked,
     .rank = ByNumber<WingTypeEnum, CacheGame::GetWingRank>,
     .level = ByNumber<WingTypeEnum, CacheGame::GetWingLevel>,
     .setUnlocked = CacheGame::SetWingIsUnlocked,
     .setRank = ByNumber<WingTypeEnum, CacheGame::SetWingRank, int32_t>,
     .setLevel = ByNumber<WingTypeEnum, CacheGame::SetWingLevel, int32_t>},
};

// Where the equipped craft of a kind and place is saved.
struct CraftSlot {
  int32_t (*get)();
  void (*set)(int32_t type);
};

// Ships and wings have one place each, so the place matters only for wingmen, where all but
// LeftWingman means the right side.
CraftSlot SlotOf(Card::Craft kind, WingmanPosType place) {
  if (kind == Card::kAircraft) return {CacheGame::GetSpaceShipUserSelected, CacheGame::SetSpaceShipUserSelected};
  if (kind == Card::kWing) return {CacheGame::GetWingUserSelected, CacheGame::SetWingUserSelected};
  if (place == WingmanPosType::LeftWingman)
    return {CacheGame::GetWingManLeftUserSelected, CacheGame::SetWingManLeftUserSelected};
  return {CacheGame::GetWingManRightUserSelected, CacheGame::SetWingManRightUserSelected};
}

}  // namespace

std::vector<CraftEntry> CraftEntry::All(Kind kind) {
  std::vector<CraftEntry> all;
  // Starts at 1 because 0 stands for no craft.
  for (int32_t type = 1; type <= kCraftStores[kind].count; ++type) {
    if (CraftEntry craft(kind, type); craft.Exists()) all.push_back(craft);
  }
  return all;
}

// After Unequip the saved type is 0, so callers can get an entry for which Exists is false.
CraftEntry CraftEntry::Equipped(Kind kind, Place place) { return {kind, SlotOf(kind, place).get()}; }

// Exactly the craft that can be flown have cards of their own.
bool CraftEntry::Exists() const { return type_ != 0 && Card::Of(kind_, type_); }

std::string CraftEntry::Name() const { return kCraftStores[kind_].name(type_); }
std::string CraftEntry::Description() const { return kCraftStores[kind_].description(type_); }
std::string CraftEntry::KeyName() const { return Exists() ? OwnCard().CraftName() : ""; }
std::string CraftEntry::Picture(Rank rank) const { return kCraftStores[kind_].picture(type_, int32_t(rank)); }
const CraftRow& CraftEntry::Sheet() const { return kCraftStores[kind_].sheet(type_); }

int32_t CraftEntry::SkillAt(Rank rank) const {
  const CraftRow& row = Sheet();
  switch (rank) {
    case Rank::B: return row.skill_rank_b;
    case Rank::A: return row.skill_rank_a;
    case Rank::S: return row.skill_rank_s;
    case Rank::SS: return row.skill_rank_ss;
    case Rank::SSS: return row.skill_rank_sss;
    // C has no case of its own, so a rank outside the list also reads the skill of C.
    default: return row.skill_rank_c;
  }
}

bool CraftEntry::IsUnlocked() const { return kCraftStores[kind_].unlocked(type_) == 1; }
void CraftEntry::Unlock() const { kCraftStores[kind_].setUnlocked(type_, 1); }

// A saved number outside the ranks reads as the nearest one: 0 becomes C, and a number above SSS
// becomes SSS. The saved value itself stays as it is.
Rank CraftEntry::rank() const { return std::clamp(Rank(kCraftStores[kind_].rank(type_)), Rank::C, Rank::SSS); }
void CraftEntry::SetRank(Rank rank) const { kCraftStores[kind_].setRank(type_, int32_t(rank)); }

int32_t CraftEntry::level() const { return kCraftStores[kind_].level(type_); }
void CraftEntry::SetLevel(int32_t level) const { kCraftStores[kind_].setLevel(type_, level); }

void CraftEntry::Equip(Place place) const {
  // A wingman leaves the other side before it takes this one, so it never holds both. If type 3 is
  // on the right and is equipped on the left, the right is set to 0 and then the left to 3. A
  // different wingman on the right stays there.
  if (kind_ == Card::kWingman) Unequip(place == Place::LeftWingman ? Place::RightWingman : Place::LeftWingman);
  SlotOf(kind_, place).set(type_);
}

void CraftEntry::Unequip(Place place) const {
  // The place is cleared only if this craft holds it, so another craft is not removed by mistake.
  // For a ship the call does nothing, since a ship can only be replaced by equipping another.
  if (kind_ != Card::kAircraft && IsEquipped(place)) SlotOf(kind_, place).set(0);
}
