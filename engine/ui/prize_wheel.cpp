/*
 * Draws the winning slot by weight before anything moves, then turns the wheel there and reports
 * the slot on landing.
 */
#include "engine/ui/prize_wheel.h"

#include <algorithm>
#include <cmath>

#include "engine/data/odds.h"

COMPONENT(PrizeWheel)

void PrizeWheel::SetWeights(const std::vector<int>& weights) {
  sums_.clear();
  for (int sum = 0; int weight : weights) sums_.push_back(sum += std::max(weight, 0));
}

int PrizeWheel::Spin() {
  // Lands a running spin first, so that its result is still reported.
  Stop();
  int slot = int(DrawByOdds(sums_, Random::Through(1, sums_.back())) - sums_.cbegin());
  float offCentre = (dice_.Share() - 0.5f) * 0.6f * Step();
  // Falling angles turn the wheel clockwise. With 8 slots, slot 2 and 5 turns this is 90 - 2160 =
  // -2070 degrees, plus offCentre.
  float from = object().localAngle(), to = -AngleOf(slot) + offCentre - 360 * float(turns + 1);
  peg_ = int(std::lround(from / Step()));
  spin_ = Change(this, from, to, duration, [this](float angle) { Turn(angle); });
  spin_.Ease(Ease::OutCubic).RealTime().Then([this, slot] { onResult(slot); });
  return slot;
}

void PrizeWheel::Turn(float angle) {
  object().SetLocalAngle(angle);
  int peg = int(std::lround(angle / Step()));
  if (std::exchange(peg_, peg) != peg) onPeg();
}
