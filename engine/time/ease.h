#pragma once
#include <cstdint>
#include <memory>
#include <vector>

class Json;

// The standard easing functions.
// clang-format off
enum class Ease : uint8_t {
  Linear,
  InSine, OutSine, InOutSine,
  InQuad, OutQuad, InOutQuad,
  InCubic, OutCubic, InOutCubic,
  InQuart, OutQuart, InOutQuart,
  InQuint, OutQuint, InOutQuint,
  InExpo, OutExpo, InOutExpo,
  InCirc, OutCirc, InOutCirc,
  InElastic, OutElastic, InOutElastic,
  InBack, OutBack, InOutBack,
  InBounce, OutBounce, InOutBounce,
};
// clang-format on

// The eased progress at a fraction of the duration: from 0 to 1, though some eases overshoot.
float Eased(Ease ease, float share);

// An easing curve: a standard ease, or a custom curve through keys. In data: "OutBack", or keys as [time, value] or
// [time, value, slope before, slope after]; without slopes the curve is smooth.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    float before = 0, after = 0;  // slopes
  };

  Curve(Ease ease = Ease::Linear) : ease_(ease) {}
  explicit Curve(std::vector<Key> keys);

  float operator()(float share) const;

  void ReadJson(const Json& json);

 private:
  Ease ease_;
  std::shared_ptr<const std::vector<Key>> keys_;
};
