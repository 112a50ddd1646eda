#pragma once
#include <array>
#include <string>
#include <string_view>
#include <utility>

#include "engine/data/json.h"

// The names of an enumeration's values, as the code spells them. They serve data files, saved keys and message types.
// Values from 0 to 255 have names.

namespace enums {

template <auto value>
constexpr std::string_view Spelled() {
  std::string_view text = __PRETTY_FUNCTION__;  // "... [with auto value = Rank::C; ..." or "... = (Rank)9; ..."
  text.remove_prefix(text.find("value = ") + 8);
  text = text.substr(0, text.find_first_of(";]"));
  if (text.find(')') != text.npos) return {};
  size_t colon = text.rfind(':');
  return colon == text.npos ? text : text.substr(colon + 1);
}

template <class E, size_t... i>
constexpr auto Collect(std::index_sequence<i...>) {
  return std::array<std::string_view, sizeof...(i)>{Spelled<E(i)>()...};
}

template <class E>
inline constexpr auto kNames = Collect<E>(std::make_index_sequence<256>());

}  // namespace enums

// Empty for a number without a name.
template <class E>
constexpr std::string_view EnumName(E value) {
  return size_t(value) < 256 ? enums::kNames<E>[size_t(value)] : std::string_view();
}

template <class E>
std::string EnumText(E value) {
  return std::string(EnumName(value));
}

template <class E>
E EnumFrom(std::string_view name) {
  for (size_t i = 0; i < 256; ++i) {
    if (!name.empty() && enums::kNames<E>[i] == name) return E(i);
  }
  throw DataError("no value is named \"" + std::string(name) + '"');
}
