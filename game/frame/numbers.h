#pragma once
#include <charconv>
#include <cmath>
#include <optional>

#include "game/frame/trimmed.h"

// The decimal number that a text holds, with nothing but white space around it; none when it holds anything else, or a
// number outside the type's range.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
  text = Trimmed(text);
  const char* end = text.data() + text.size();
  Number number;
  auto [stop, error] = std::from_chars(text.data(), end, number);
  if (error != std::errc() || stop != end || !std::isfinite(double(number))) return {};
  return number;
}
