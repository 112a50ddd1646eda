#include "tests/career/shopping.h"

#include <algorithm>
#include <optional>
#include <stdexcept>

#include "game/hangar/workshop.h"
#include "game/popups/level_gate.h"
#include "game/state/constant.h"
#include "game/state/sheets.h"
#include "tests/career/phone.h"

namespace {

// A wingman or wing is upgraded while that costs less than a third of the ship's next level.
constexpr int kCompanionThrift = 3;

// A place in the loadout, with the button that leads to its hangar.
struct Slot {
  const char* door;
  CraftEntry::Kind kind;
  WingmanPosType place = WingmanPosType::LeftWingman;
  LevelGate gate{0};

  CraftEntry Flown() const { return CraftEntry::Equipped(kind, place); }
};

constexpr Slot kSlots[] = {
    {"loadout/ships", Card::kAircraft},
    {"loadout/leftWingman", Card::kWingman},
    {"loadout/rightWingman", Card::kWingman, WingmanPosType::RightWingman, {Constant::UNLOCK_RIGHT_WINGMAN_LEVEL}},
    {"loadout/wings", Card::kWing, WingmanPosType::LeftWingman, {Constant::UNLOCK_WING_LEVEL}},
};

// Buttons to press for one craft in the hangar of a slot.
struct Errand {
  const Slot* slot;
  CraftEntry craft;
  std::vector<std::string> buttons;
};
using MaybeErrand = std::optional<Errand>;

std::vector<CraftEntry> Owned(CraftEntry::Kind kind) {
  std::vector<CraftEntry> all = CraftEntry::All(kind);
  std::erase_if(all, [](CraftEntry craft) { return !craft.IsUnlocked(); });
  return all;
}

// The other wingman, if this is the slot of one and both slots are open.
std::optional<CraftEntry> NeighbourOf(const Slot& slot) {
  for (const Slot& other : kSlots) {
    if (&other != &slot && other.kind == slot.kind && other.gate.IsOpen()) return other.Flown();
  }
  return {};
}

// The best craft owned that doesn't fly in another slot. It may not exist.
CraftEntry FavouriteFor(const Slot& slot) {
  std::vector<CraftEntry> owned = Owned(slot.kind);
  std::erase(owned, NeighbourOf(slot));
  return owned.empty() ? CraftEntry(slot.kind, 0) : owned.back();
}

MaybeErrand Unlocking(const Slot& slot) {
  std::optional<CraftEntry> neighbour = NeighbourOf(slot);
  if (neighbour && neighbour->type() < slot.Flown().type()) return {};  // the weaker wingman is replaced first
  for (CraftEntry craft : CraftEntry::All(slot.kind)) {
    if (craft.IsUnlocked() || craft.type() < FavouriteFor(slot).type()) continue;
    int32_t cards = craft.Sheet().card_unlock;
    if (cards > 0 && craft.OwnCard().Count() >= cards) return Errand{&slot, craft, {"btnUnlock", "btnContinue"}};
    if (auto price = Workshop::UnlockPrice(craft, Purse::Gem); price && price->Affordable())
      return Errand{&slot, craft, {"btnBuyGem", "btnContinue"}};
  }
  return {};
}

bool IsAtCap(CraftEntry craft) { return craft.level() >= Workshop::CapOf(craft.rank()); }

MaybeErrand Evolving(const Slot& slot) {
  CraftEntry craft = FavouriteFor(slot);
  if (!craft.Exists() || !Workshop::CanEvolve(craft)) return {};
  if (craft.OwnCard().Count() < Evolution::Of(craft)->cards && !IsAtCap(craft)) return {};
  return Errand{&slot, craft, {"btnEvolve", "btnConfirm", "btnContinue"}};
}

// The cheapest next level, if the player can pay it. They save up for it otherwise.
MaybeErrand Upgrading() {
  MaybeErrand cheapest;
  int32_t least = INT32_MAX;
  for (const Slot& slot : kSlots) {
    CraftEntry craft = FavouriteFor(slot);
    if (!slot.gate.IsOpen() || !craft.Exists() || IsAtCap(craft)) continue;
    CraftPrice price = *Workshop::NextLevelPrice(craft);
    if (price.currency != Purse::Gold && !price.Affordable()) continue;
    int32_t felt = price.amount * (slot.kind == Card::kAircraft ? 1 : kCompanionThrift);
    if (felt < least) least = felt, cheapest = Errand{&slot, craft, {"btnUpgrade"}};
  }
  return cheapest && Workshop::CanUpgrade(cheapest->craft) ? cheapest : std::nullopt;
}

MaybeErrand Equipping(const Slot& slot) {
  CraftEntry craft = FavouriteFor(slot);
  if (slot.kind == Card::kAircraft)
    craft = std::ranges::max(Owned(slot.kind), {}, [](CraftEntry ship) { return FirepowerOf(ship, ship.level()); });
  if (!craft.Exists() || craft == slot.Flown()) return {};
  return Errand{&slot, craft, {"btnEquip"}};
}

MaybeErrand InAnySlot(MaybeErrand (*errandOf)(const Slot&)) {
  for (const Slot& slot : kSlots) {
    if (!slot.gate.IsOpen()) continue;
    if (MaybeErrand errand = errandOf(slot)) return errand;
  }
  return {};
}

MaybeErrand NextErrand() {
  for (const MaybeErrand& errand : {InAnySlot(Unlocking), InAnySlot(Evolving), Upgrading(), InAnySlot(Equipping)}) {
    if (errand) return errand;
  }
  return {};
}

// Scrolls the hangar's strip to a craft's cell, and taps it.
void Focus(Phone& phone, CraftEntry craft) {
  const std::string cell = craft.KeyName();
  auto swipe = [&] { phone.Swipe({360, 150}, {Phone::Find(cell)->position().x > 0 ? -200.f : 200.f, 0}); };
  phone.RepeatUntil(
      cell, [&] { return Phone::Reaches(cell); }, swipe);
  phone.Press(cell);
}

void Run(Phone& phone, const Errand& errand) {
  auto state = [craft = errand.craft, slot = errand.slot] {
    return std::tuple(craft.IsUnlocked(), craft.rank(), craft.level(), slot->Flown());
  };
  auto before = state();
  Focus(phone, errand.craft);
  for (const std::string& button : errand.buttons) phone.Press(button);
  if (state() == before) throw std::runtime_error(errand.buttons[0] + " did nothing for " + errand.craft.KeyName());
}

}  // namespace

bool Shopping::HasErrands() { return NextErrand().has_value(); }

void Shopping::RunErrands(Phone& phone) {
  for (MaybeErrand errand = NextErrand(); errand;) {
    const Slot* hangar = errand->slot;
    phone.Press(hangar->door);
    for (; errand && errand->slot == hangar; errand = NextErrand()) Run(phone, *errand);
    phone.PressBack();
  }
}
