#pragma once
#include <vector>

#include "engine/data/random.h"
#include "engine/object/behaviour.h"
#include "engine/object/event.h"
#include "engine/time/tween.h"

// A wheel of fortune that turns its own object. Its slots are equally wide: slot 0 lies at the object's top and the
// others follow clockwise. The slot is drawn when the spin starts, and the wheel slows down until that one is on top.
class PrizeWheel : public Behaviour {
 public:
  float duration = 4.5f;  // of a spin, in real time
  int turns = 5;          // whole turns before it lands
  Event<> onPeg;          // the border between two slots passes the top
  Event<int> onResult;    // it has landed on this slot
  FIELDS(duration, turns, onPeg, onResult)

  // One for each slot. A slot's chance is its share of their sum.
  void SetWeights(const std::vector<int>& weights);
  bool HasPrizes() const { return !sums_.empty() && sums_.back() > 0; }
  // The angle of a slot on the wheel.
  float AngleOf(int slot) const { return -Step() * float(slot); }

  // Starts a spin and returns the slot on which it will land. The wheel must have prizes.
  int Spin();
  bool spinning() const { return spin_.running(); }
  // Lands at once, with the result. Deactivating the wheel does the same.
  void Stop() { spin_.Complete(); }

  void OnDisabled() override { Stop(); }

 private:
  float Step() const { return 360 / float(sums_.size()); }
  void Turn(float angle);

  std::vector<int> sums_;  // of the weights up to each slot
  Tween spin_;
  int peg_ = 0;  // counts the borders that have passed
  Dice dice_;
};
