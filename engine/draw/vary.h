#pragma once
#include <algorithm>
#include <initializer_list>
#include <vector>

#include "engine/data/fields.h"
#include "engine/data/random.h"

// A value interpolated between evenly spaced stops, over a lifetime or along a line. In data: one value, or a list [0,
// 1, 0.4].
template <class T>
class Ramp {
 public:
  Ramp(T value) : steps_{value} {}
  Ramp(std::initializer_list<T> steps) : steps_(steps) {}

  // The value at a position from 0 to 1.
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

// A range to pick random values from. In data: one fixed value, or [low, high].
struct Range {
  float low = 0, high = 0;

  float Pick(Dice& dice) const { return Lerp(low, high, dice.Share()); }

  void ReadJson(const Json& json) {
    if (!json.IsList()) return void(low = high = FromJson<float>(json));
    Vec2 pair = FromJson<Vec2>(json);
    low = pair.x, high = pair.y;
  }
};
