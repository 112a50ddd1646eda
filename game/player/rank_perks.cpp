/*
 * Keeps the perks that craft earn by rank in one fixed table and hands out those that a given
 * craft has reached. A caller passes the craft, its rank and a callback, which is called once for
 * each matching row. Nothing is stored or added up here, so applying an amount is entirely the
 * callback's work.
 */
#include "game/player/rank_perks.h"

namespace {

// One row of the table. What the amount means depends on the perk: powers are fractions such as
// 0.15, Life and SkillNumber are whole counts, and cooldowns are negative because they get
// shorter. A callback therefore has to look at the perk before it uses the number.
struct RankPerk {
  Craft craft;
  Rank rank;
  Perk perk;
  float amount;
};

using enum AircraftTypeEnum;
using enum WingmanTypeEnum;
using enum Perk;
using WingTypeEnum::WingOfJustice, WingTypeEnum::WingOfRedemption, WingTypeEnum::WingOfResolution;

// Each row holds what its rank adds, not a total. GatlingGun has SecondPower 0.05 at B and again
// at S, so at S the callback gets 0.05 twice and has to add them to reach 0.1. The rows of a craft
// run from low to high rank, which is also the order of the calls.
constexpr RankPerk kPerks[] = {
    {BataFD, Rank::B, SkillTime, 1},
    {BataFD, Rank::A, MainPower, 0.15f},
    {BataFD, Rank::SS, Life, 1},
    {BataFD, Rank::SSS, SkillNumber, 1},

    {SkyWraith, Rank::B, SkillTime, 1},
    {SkyWraith, Rank::A, MainPower, 0.15f},
    {SkyWraith, Rank::SS, SkillCooldown, -3},
    {SkyWraith, Rank::SSS, SkillNumber, 1},

    {FuryOfAres, Rank::B, SkillTime, 1},
    {FuryOfAres, Rank::A, Life, 1},
    {FuryOfAres, Rank::SS, MainPower, 0.2f},
    {FuryOfAres, Rank::SSS, SkillNumber, 1},

    {MacBird, Rank::B, SkillTime, 1},
    {MacBird, Rank::A, Life, 1},
    {MacBird, Rank::SS, SkillCooldown, -4},
    {MacBird, Rank::SSS, SkillNumber, 1},

    {TwilightX, Rank::B, SkillTime, 1},
    {TwilightX, Rank::A, Life, 1},
    {TwilightX, Rank::SS, MainPower, 0.3f},
    {TwilightX, Rank::SSS, SkillNumber, 1},

    {StarBomb, Rank::B, Life, 1},
    {StarBomb, Rank::A, SkillCooldown, -3},
    {StarBomb, Rank::SS, MainPower, 0.25f},
    {StarBomb, Rank::SSS, SkillNumber, 1},

    {IceShard, Rank::B, MainPower, 0.15f},
    {IceShard, Rank::A, Life, 1},
    {IceShard, Rank::SS, SkillCooldown, -4},
    {IceShard, Rank::SSS, SkillNumber, 1},

    {ThunderBolt, Rank::B, Life, 1},
    {ThunderBolt, Rank::A, MainPower, 0.2f},
    {ThunderBolt, Rank::SS, SecondPower, 0.2f},
    {ThunderBolt, Rank::SSS, SkillNumber, 1},

    {GatlingGun, Rank::C, OverCharge, 0.3f},
    {GatlingGun, Rank::B, SecondPower, 0.05f},
    {GatlingGun, Rank::A, OwnPower, 0.1f},
    {GatlingGun, Rank::S, SecondPower, 0.05f},
    {GatlingGun, Rank::SS, GoldSurge, 0.05f},
    {GatlingGun, Rank::SSS, Revenge, 0.2f},

    {AutoGatlingGun, Rank::C, OverCharge, 0.3f},
    {AutoGatlingGun, Rank::B, OwnPower, 0.08f},
    {AutoGatlingGun, Rank::A, MainPower, 0.07f},
    {AutoGatlingGun, Rank::S, OwnPower, 0.08f},
    {AutoGatlingGun, Rank::SS, SkillCooldown, -2.5f},
    {AutoGatlingGun, Rank::SSS, Revenge, 0.2f},

    {Lazer, Rank::C, OverCharge, 0.3f},
    {Lazer, Rank::B, SkillPower, 0.02f},
    {Lazer, Rank::A, OwnPower, 0.1f},
    {Lazer, Rank::S, SkillPower, 0.03f},
    {Lazer, Rank::SS, ScoreBoost, 0.015f},
    {Lazer, Rank::SSS, Revenge, 0.2f},

    {DoubleGalting, Rank::C, OverCharge, 0.3f},
    {DoubleGalting, Rank::B, OwnPower, 0.08f},
    {DoubleGalting, Rank::A, SecondPower, 0.07f},
    {DoubleGalting, Rank::S, OwnPower, 0.08f},
    {DoubleGalting, Rank::SS, GoldSurge, 0.05f},
    {DoubleGalting, Rank::SSS, Revenge, 0.2f},

    {HomingMissile, Rank::C, OverCharge, 0.3f},
    {HomingMissile, Rank::B, MainPower, 0.05f},
    {HomingMissile, Rank::A, OwnPower, 0.1f},
    {HomingMissile, Rank::S, MainPower, 0.05f},
    {HomingMissile, Rank::SS, SkillCooldown, -2.5f},
    {HomingMissile, Rank::SSS, Revenge, 0.2f},

    {Splasher, Rank::C, OverCharge, 0.3f},
    {Splasher, Rank::B, OwnPower, 0.08f},
    {Splasher, Rank::A, SkillPower, 0.05f},
    {Splasher, Rank::S, OwnPower, 0.08f},
    {Splasher, Rank::SS, ScoreBoost, 0.015f},
    {Splasher, Rank::SSS, Revenge, 0.2f},

    {LightningBlade, Rank::C, OverCharge, 0.3f},
    {LightningBlade, Rank::B, OwnPower, 0.1f},
    {LightningBlade, Rank::A, SkillPower, 0.05f},
    {LightningBlade, Rank::S, LongBlade, 1},
    {LightningBlade, Rank::SS, MainPower, 0.08f},
    {LightningBlade, Rank::SSS, Revenge, 0.2f},

    {WingOfJustice, Rank::B, WingSkillCooldown, -2},
    {WingOfJustice, Rank::A, Life, 1},
    {WingOfJustice, Rank::S, WingSkillNumber, 1},
    {WingOfJustice, Rank::SS, OwnPower, 0.2f},
    {WingOfJustice, Rank::SSS, WingSkillNumber, 1},

    {WingOfRedemption, Rank::B, Life, 1},
    {WingOfRedemption, Rank::A, SkillNumber, 1},
    {WingOfRedemption, Rank::S, WingSkillNumber, 1},
    {WingOfRedemption, Rank::SS, OwnPower, 0.2f},
    {WingOfRedemption, Rank::SSS, Life, 1},

    {WingOfResolution, Rank::B, Life, 1},
    {WingOfResolution, Rank::A, WingSkillTime, 3},
    {WingOfResolution, Rank::S, WingSkillNumber, 1},
    {WingOfResolution, Rank::SS, OwnPower, 0.2f},
    {WingOfResolution, Rank::SSS, MainPower, 0.15f},
};

}  // namespace

// Lower ranks count too, which relies on Rank being ordered from low to high. BataFD at S gets
// SkillTime 1 and MainPower 0.15, but not yet the rows for SS and SSS. A craft without rows gets
// no call. The calls happen before this returns, so the callback may capture the caller's locals
// by reference.
void ForEachPerk(Craft craft, Rank rank, const std::function<void(Perk, float)>& grant) {
  for (const RankPerk& each : kPerks) {
    if (each.craft == craft && each.rank <= rank) grant(each.perk, each.amount);
  }
}
