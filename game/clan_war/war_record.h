#pragma once
#include <optional>
#include <string>

#include "game/net/clan_war_messages.h"

// What the screens ask of the last record of the clan's war, which CachePvp::clanwarInfo holds. A missing record and
// short lists are dealt with here.
struct WarRecord {
  static constexpr int32_t kDays = 5, kRounds = 3, kLevels = 3;

  static bool IsWarDay() { return CurrentClanWar().phase == ClanWarInfo::WAR; }
  // From 1 to 5: two days of collecting, then three of war.
  static int32_t Day() { return 2 * CurrentClanWar().phase - 2 + CurrentClanWar().round; }
  // Whether the player's clan fights now, so that the screen of the day shows.
  static bool IsFighting();

  // ---- collecting

  // The last level that was won today; 0 for none. The next one is open.
  static int32_t LastLevel();
  static bool IsCompleted(int32_t level);
  // Null without one.
  static const CollectionDayReward* RewardOf(int32_t level);

  // ---- the bosses, by the rounds of the war, which count from 1

  struct Boss {
    int32_t id = 0;  // from 1 to 6, or 0 if unknown
    int64_t hitPoints = 0, damage = 0;

    int64_t Left() const { return hitPoints > damage ? hitPoints - damage : 0; }
    float ShareLeft() const { return hitPoints > 0 ? float(double(Left()) / double(hitPoints)) : 0; }
    bool IsDead() const { return hitPoints > 0 && Left() == 0; }
    std::string Picture() const;
    // The scene of the fight; empty for an unknown boss.
    std::string Scene() const;
    bool CanBeFought() const { return !Scene().empty() && !IsDead(); }
  };
  static Boss BossOf(int32_t round);
  static Boss BossNow() { return BossOf(CurrentClanWar().round); }
  static int64_t DamageOf(const ClanWarTeamInfo& team, int32_t round);

  // ---- ships

  static bool IsUsed(int32_t ship);
};

// A day of the war: that of the present record when it is made. A screen keeps one, and compares it with a new one to
// notice that what it shows is over.
struct WarDay {
  int64_t week = CurrentClanWar().weekId;
  int32_t phase = CurrentClanWar().phase, round = CurrentClanWar().round;
  bool isFighting = WarRecord::IsFighting();
  bool operator==(const WarDay&) const = default;
};
