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
    if (double calm = std::min(dodger.calm(), now - since_); calm > calm_) calm_ = calm, calmAt_ = fought_;
  }
  double calm() const { return calm_; }
  void NextFlight() { hadShield_ = false, last_ = since_ = fought_ = 0, ++flights_; }
  void Print() const {
    if (seconds_.empty()) return;
    std::printf("  calm for %.1f s until %.0f s; phases of", calm_, calmAt_);
    for (auto [phase, seconds] : seconds_) std::printf(" %.0f", seconds / flights_);
    std::printf(" s");
  }

 private:
  std::map<int, double> seconds_;  // in each phase, in all flights
  double calm_ = 0, calmAt_ = 0;   // the longest time with nothing to dodge, and when in its fight that ended
  double fought_ = 0, last_ = 0, since_ = 0;
  bool hadShield_ = false;
  int flights_ = 0;
};
