#pragma once
#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <vector>

#include "engine/data/fields.h"

// A value that changes over a life or along a line, in evenly spread steps. In data: one value, or a list [0, 1, 0.4].
template <class T>
class Ramp {
 public:
  Ramp(T value) : steps_{value} {}
  Ramp(std::initializer_list<T> steps) : steps_(steps) {}

  // After a share of the way, from 0 to 1.
  T At(float share) const {
    if (steps_.size() == 1) return steps_[0];
    float place = std::clamp(share, 0.f, 1.f) * float(steps_.size() - 1);
    size_t step = std::min(size_t(place), steps_.size() - 2);
    return Lerp(steps_[step], steps_[step + 1], place - float(step));
  }

  void ReadJson(const Json& json) {
    if (!json.IsList()) return void(steps_ = {FromJson<T>(json)});
    if (json.Items().empty()) throw DataError("expected at least one value");
    steps_ = FromJson<std::vector<T>>(json);
  }

 private:
  std::vector<T> steps_;
};

// Chance for the eyes alone: it leaves the game's own Random as it is, whatever gets drawn.
class Dice {
 public:
  float Share() {
    state_ = state_ * 747796405u + 2891336453u;
    uint32_t word = ((state_ >> ((state_ >> 28) + 4)) ^ state_) * 277803737u;  // O'Neill's PCG
    return float((word >> 22 ^ word) >> 8) * 0x1p-24f;
  }

 private:
  static inline uint32_t seeds = 0;
  uint32_t state_ = seeds += 0x9e3779b9;
};

// Any value between two. In data: one value for always the same, or [low, high].
struct Range {
  float low = 0, high = 0;

  float Pick(Dice& dice) const { return Lerp(low, high, dice.Share()); }

  void ReadJson(const Json& json) {
    if (!json.IsList()) return void(low = high = FromJson<float>(json));
    Vec2 pair = FromJson<Vec2>(json);
    low = pair.x, high = pair.y;
  }
};
