#include "game/player/rank_perks.h"

namespace {

struct RankPerk {
  Craft craft;
  Rank rank;
  Perk perk;
  float amount;
};

using enum AircraftTypeEnum;
using enum Perk;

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
};

}  // namespace

void ForEachPerk(Craft craft, Rank rank, const std::function<void(Perk, float)>& grant) {
  for (const RankPerk& each : kPerks) {
    if (each.craft == craft && each.rank <= rank) grant(each.perk, each.amount);
  }
}
