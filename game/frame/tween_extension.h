#pragma once
#include <functional>

#include "engine/time/tween.h"
#include "engine/ui/label.h"

// A number as short as it can be written: 1.5, 2.
template <class Number>
std::string PlainText(Number number);

// Labels that count from one number to another: TweenLabelNumber(gold, 1000, 1500, 0.5f).RealTime(). The text of each
// number comes from the row below, unless the caller brings a converter.
namespace TweenExtension {

template <class Number>
struct Counter {
  using Converter = std::function<std::string(Number)>;
  std::string (*usual)(Number);

  Tween operator()(Ref<Label> label, Number initial, Number final, float duration, Converter text = {}) const {
    if (!text) text = usual;
    return Change(label, initial, final, duration, [label, text](Number value) { label->SetText(text(value)); });
  }
};

std::string InGroups(int32_t number);

inline constexpr Counter<int32_t> TweenLabelNumber{InGroups}, TweenTextMeshNumber{InGroups},
    TweenTextInt{PlainText<int32_t>};
inline constexpr Counter<int64_t> TweenTextLong{PlainText<int64_t>};
inline constexpr Counter<float> TweenTextFloat{PlainText<float>};
inline constexpr Counter<double> TweenTextDouble{PlainText<double>};

}  // namespace TweenExtension
