/*
 * Keeps what differs between ships, wingmen and wings in tables indexed by kind, so that callers
 * need no branches of their own. Templates read prices and damage from the sheets, and their
 * instances stand in the tables as function pointers. FirepowerOf takes the damage from the second
 * table and raises it by the perks of the craft's rank. A new kind or type needs its entry at the
 * matching place, since the lookups check no bounds.
 */
#include "game/hangar/hangar_kind.h"

#include <algorithm>
#include <cmath>

#include "game/ads/firebase_log_vexnor.h"
#include "game/locale/script_localization.h"
#include "game/player/rank_perks.h"
#include "game/state/cache_game.h"
#include "game/state/hangar_value.h"
#include "game/state/sheets.h"

namespace {

// A level costs one currency: the first of gold, gems and energy that its row names.
template <class Sheet>
CraftPrice PriceIn(int32_t level) {
  const auto& row = Sheet::Get(level);
  if (row.gold >= 1) return {Purse::Gold, row.gold};
  // Compiled only for sheets that have an energy column; the others go straight on to gems.
  if constexpr (requires { row.energy; }) {
    // Gems win over energy: a row with 0 gold, 0 gems and 40 energy costs 40 energy, but with 5
    // gems it costs 5 gems.
    if (row.gem < 1) return {Purse::Energy, row.energy};
  }
  // In a sheet without energy, a row that names no price also ends here, as 0 gems.
  return {Purse::Gem, row.gem};
}

// In the order of Card::Craft.
constexpr HangarKind kHangarKinds[] = {
    {.purchase = FirebaseLogVexnor::PurchaseAircraft_why,
     .upgrade = FirebaseLogVexnor::UpgradeAircraft_why,
     .evolve = FirebaseLogVexnor::EvolveAircraft_why,
     .evolveFirst = ScriptTerms::notifi_need_evolve_spaceship,
     .unlockFirst = ScriptTerms::notifi_unlock_aircraft_first,
     .newItem = ScriptTerms::panel_congrat_new_aircraft,
     .newRank = ScriptTerms::panel_congrat_new_rank_aircraft,
     .soldFromLevel = 3,
     .priceOf = PriceIn<AirCUpgradeCostSheet>,
     .setTried = CacheGame::SetSpaceShipUserTry,
     .tried = CacheGame::GetSpaceShipUserTry},
    {.purchase = FirebaseLogVexnor::PurchaseDrone_why,
     .upgrade = FirebaseLogVexnor::UpgradeDrone_why,
     .evolve = FirebaseLogVexnor::EvolveDrone_why,
     .evolveFirst = ScriptTerms::notifi_need_evolve_wingman,
     .unlockFirst = ScriptTerms::notifi_unlock_wingman_first,
     .newItem = ScriptTerms::panel_congrat_new_drone,
     .newRank = ScriptTerms::panel_congrat_new_rank_drone,
     .soldFromLevel = 0,
     .priceOf = PriceIn<WingMUpgradeCostSheet>,
     .setTried = CacheGame::SetWingManUserTry,
     .tried = CacheGame::GetWingManUserTry},
    {.purchase = FirebaseLogVexnor::PurchaseWing_why,
     .upgrade = FirebaseLogVexnor::UpgradeWing_why,
     .evolve = FirebaseLogVexnor::EvolveWing_why,
     .evolveFirst = ScriptTerms::notifi_need_evolve_wing,
     .unlockFirst = ScriptTerms::notifi_unlock_wing_first,
     .newItem = ScriptTerms::panel_congrat_new_wing,
     .newRank = ScriptTerms::panel_congrat_new_rank_wing,
     .soldFromLevel = 3,
     .priceOf = PriceIn<WingUpgradeCostSheet>,
     .setTried = CacheGame::SetWingUserTry,
     .tried = CacheGame::GetWingUserTry},
};

// A level beyond the sheet counts as its last row.
template <class Sheet>
int32_t VolleyIn(int32_t level) {
  // The last key of the dictionary is the highest level. If that is 100, level 101 reads row 100,
  // and a negative level reads row 0.
  const auto& row = Sheet::Get(std::clamp(level, 0, Sheet::GetDictionary().rbegin()->first));
  // Where the sheet gives a quantity, the whole volley counts: a power of 30 with 4 shots makes
  // 120.
  if constexpr (requires { row.mainweapon_quantity; })
    return row.mainweapon_power * row.mainweapon_quantity;
  else
    return row.mainweapon_power;
}

// By kind, then by type from 1.
constexpr int32_t (*kVolleys[][10])(int32_t level) = {
    {VolleyIn<AirC1BataFDSheet>, VolleyIn<AirC2SkyWraithSheet>, VolleyIn<AirC3FuryOfAresSheet>, nullptr, nullptr,
     VolleyIn<AirC6MacBirdSheet>, VolleyIn<AirC7TwilightXSheet>, VolleyIn<AirC8StarbombSheet>,
     VolleyIn<AirC9IceShardSheet>, VolleyIn<AirC10ThunderBoltSheet>},
    {VolleyIn<WingM1GaltingSheet>, VolleyIn<WingM2AutoGaltingSheet>, VolleyIn<WingM3LazerSheet>,
     VolleyIn<WingM4DoubleGaltingSheet>, VolleyIn<WingM5HomingMissileSheet>, VolleyIn<WingM6SplasherSheet>,
     VolleyIn<WingM7LightningBladeSheet>},
    {VolleyIn<WingOfJustice1Sheet>, VolleyIn<WingOfRedemption2Sheet>, VolleyIn<WingOfResolution3Sheet>},
};

}  // namespace

std::string CraftPrice::Picture() const {
  // Indexed by currency, so the order here has to follow that of Purse::Currency.
  constexpr BuyType kBuyTypes[] = {BuyType::Gold, BuyType::Gem, BuyType::Energy};
  return HangarValue::BuyResourceSpriteName(kBuyTypes[currency]);
}

const HangarKind& HangarKind::Of(CraftEntry::Kind kind) { return kHangarKinds[kind]; }

int32_t FirepowerOf(CraftEntry craft, int32_t level) {
  // Has to come first, because the type is used as an index below.
  if (!craft.Exists()) return 0;
  // The type number is turned into the enum of all three kinds, but only the entry of the craft's
  // own kind is used.
  const Craft asKind[] = {AircraftTypeEnum(craft.type()), WingmanTypeEnum(craft.type()), WingTypeEnum(craft.type())};
  // Ships count the perk for their main gun, wingmen and wings the one for their own power.
  Perk own = craft.kind() == Card::kAircraft ? Perk::MainPower : Perk::OwnPower;
  // Perks add up and don't multiply: two of 0.1 make a factor of 1.2, so 200 becomes 240.
  float factor = 1;
  ForEachPerk(asKind[craft.kind()], craft.rank(), [&](Perk perk, float amount) {
    if (perk == own) factor += amount;
  });
  // Types start at 1 and the table at 0. Ship types 4 and 5 have a null entry, so a craft of these
  // types must not get here. Rounding comes last, after all perks.
  return int32_t(std::lround(float(kVolleys[craft.kind()][craft.type() - 1](level)) * factor));
}
