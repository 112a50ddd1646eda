/*
 * Computes eased progress, either from a formula or from cubic pieces between keys. Each family is
 * written once, as an ease-in, and mirrored for the other two forms. A Curve without keys falls
 * back to its Ease; ReadJson fills in missing slopes and ensures the rising key times that
 * evaluation divides by.
 */
#include "engine/time/ease.h"

#include <algorithm>
#include <cmath>

#include "engine/data/fields.h"

namespace {

constexpr double kPi = 3.14159265358979;

// The "In" form of each easing family; "Out" and "InOut" are mirrored from it.
double Outset(int family, double t) {
  switch (family) {
    case 0: return 1 - std::cos(t * kPi / 2);
    case 1: return t * t;
    case 2: return t * t * t;
    case 3: return t * t * t * t;
    case 4: return t * t * t * t * t;
    // The power alone would give 1/1024 at 0, so the ends are set exactly.
    case 5: return t <= 0 ? 0 : t >= 1 ? 1 : std::pow(2, 10 * (t - 1));
    case 6: return 1 - std::sqrt(std::max(0.0, 1 - t * t));
    case 7: return t <= 0 ? 0 : t >= 1 ? 1 : -std::pow(2, 10 * (t - 1)) * std::sin((t - 1.075) * 2 * kPi / 0.3);
    case 8: return t * t * (2.70158 * t - 1.70158);
  }
  // A bouncing ball, played backwards.
  constexpr struct {
    double end, middle, height;
  } kJumps[] = {{1, 0, 0}, {2, 1.5, 0.75}, {2.5, 2.25, 0.9375}, {9, 2.625, 0.984375}};
  // At t = 0.5, left is 1.375, so the second jump applies and the result is 1 - (0.015625 + 0.75)
  // = 0.234375.
  double left = (1 - t) * 2.75;
  const auto* jump = kJumps;
  while (left >= jump->end) ++jump;
  return 1 - ((left - jump->middle) * (left - jump->middle) + jump->height);
}

}  // namespace

float Eased(Ease ease, float share) {
  if (ease == Ease::Linear) return share;
  // After Linear the enum goes in threes, so its order matters: OutCubic is 8, which gives family
  // 2 and shape 1.
  int family = (int(ease) - 1) / 3, shape = (int(ease) - 1) % 3;
  double t = share;
  if (shape == 0) return float(Outset(family, t));
  if (shape == 1) return float(1 - Outset(family, 1 - t));
  return float(t < 0.5 ? Outset(family, 2 * t) / 2 : 1 - Outset(family, 2 - 2 * t) / 2);
}

Curve::Curve(std::vector<Key> keys)
    : ease_(Ease::Linear), keys_(keys.empty() ? nullptr : std::make_shared<std::vector<Key>>(std::move(keys))) {}

float Curve::operator()(float share) const {
  if (!keys_) return Eased(ease_, share);
  auto next =
      std::upper_bound(keys_->begin(), keys_->end(), share, [](float t, const Key& key) { return t < key.time; });
  if (next == keys_->begin()) return next->value;
  const Key& a = next[-1];
  if (next == keys_->end()) return a.value;
  const Key& b = *next;
  float length = b.time - a.time, t = (share - a.time) / length;
  // Slopes are per unit of time; multiplying by the length fits them to t, which runs from 0 to 1
  // between two keys.
  float slopeA = a.after * length, slopeB = b.before * length, way = b.value - a.value;
  return a.value + t * (slopeA + t * (3 * way - 2 * slopeA - slopeB + t * (slopeA + slopeB - 2 * way)));
}

void Curve::ReadJson(const Json& json) {
  if (json.IsText()) return void(*this = EnumFrom<Ease>(json.Text()));
  std::vector<Key> keys;
  std::vector<bool> smooth;
  for (const std::vector<float>& key : FromJson<std::vector<std::vector<float>>>(json)) {
    if (key.size() != 2 && key.size() != 4)
      throw DataError("expected [time, value] or [time, value, slope before, slope after]");
    if (!keys.empty() && key[0] <= keys.back().time) throw DataError("expected keys in the order of their times");
    smooth.push_back(key.size() == 2);
    keys.push_back(key.size() == 2 ? Key{key[0], key[1]} : Key{key[0], key[1], key[2], key[3]});
  }
  if (keys.empty()) throw DataError("expected an ease or a list of keys");
  for (size_t i = 0; i < keys.size(); ++i) {
    if (!smooth[i] || keys.size() == 1) continue;
    // A key without slopes takes the slope between its neighbours, and an end key stands in for
    // its own missing neighbour. Times 0, 0.5, 1 with values 0, 1, 1 give slopes 2, 1, 0.
    const Key &from = keys[i ? i - 1 : 0], &to = keys[std::min(i + 1, keys.size() - 1)];
    keys[i].before = keys[i].after = (to.value - from.value) / (to.time - from.time);
  }
  *this = Curve(std::move(keys));
}
