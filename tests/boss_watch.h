#pragma once
#include <algorithm>
#include <cstdio>
#include <map>

#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/bosses/phased/phased_boss.h"
#include "tests/dodger.h"

// Watches the fight with a boss: how long each of its phases lasts, and how long the ship has nothing to dodge.
class BossWatch {
 public:
  void Look(const Dodger& dodger) {
    auto boss = Scenes::FindFirst<BossAction>();
    if (!boss) return;
    const double now = Time::Now(), passed = now - std::exchange(last_, now);
    hadShield_ |= boss->IsShielded();
    bool isStunned = hadShield_ && !boss->IsShielded();
    if (!boss->fighting() || isStunned) since_ = now;
    if (!boss->fighting()) return;
    fought_ += passed;
    auto phased = dynamic_cast<PhasedBoss*>(boss.Get());
    seconds_[phased ? phased->phase : 0] += passed;
    if (double quiet = std::min(dodger.quiet(), now - since_); quiet > quiet_) quiet_ = quiet, quietAt_ = fought_;
  }
  double quiet() const { return quiet_; }
  void NextFlight() { hadShield_ = false, last_ = since_ = fought_ = 0, ++flights_; }
  void Print() const {
    if (seconds_.empty()) return;
    std::printf("  nothing to dodge for %.1f s until %.0f s; phases of", quiet_, quietAt_);
    for (auto [phase, seconds] : seconds_) std::printf(" %.0f", seconds / flights_);
    std::printf(" s");
  }

 private:
  std::map<int, double> seconds_;   // in each phase, in all flights
  double quiet_ = 0, quietAt_ = 0;  // the longest time with nothing to dodge, and when in its fight that ended
  double fought_ = 0, last_ = 0, since_ = 0;
  bool hadShield_ = false;
  int flights_ = 0;
};
