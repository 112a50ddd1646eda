#pragma once
#include <charconv>
#include <cmath>
#include <optional>
#include <string_view>

// The decimal number that a text holds, with nothing but white space around it; none when it holds anything else, or a
// number outside the type's range.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
  constexpr std::string_view kWhiteSpace = " \t\r\n";
  size_t first = text.find_first_not_of(kWhiteSpace);
  if (first == text.npos) return {};
  const char* end = text.data() + text.find_last_not_of(kWhiteSpace) + 1;
  Number number;
  auto [stop, error] = std::from_chars(text.data() + first, end, number);
  if (error != std::errc() || stop != end || !std::isfinite(double(number))) return {};
  return number;
}
