#pragma once
#include <array>
#include <string>
#include <string_view>
#include <utility>

#include "engine/data/json.h"

// The names of an enumeration's values, as the code spells them. They serve data files, saved keys and message types.
// Values from 0 to 255 have names.

namespace enums {

using Names = std::array<std::string_view, 256>;

// Splits the compiler's spelling of a list of values: "... = {Rank::C, (Rank)7, Rank::B, ...".
Names Split(std::string_view spelled);

// Spells all values in one instantiation, because one for each value compiles slowly.
template <class E, E... values>
std::string_view Spelled() {
  return __PRETTY_FUNCTION__;
}

template <class E>
const Names& NamesOf() {
  static const Names names = []<size_t... i>(std::index_sequence<i...>) { return Split(Spelled<E, E(i)...>()); }
  (std::make_index_sequence<std::tuple_size_v<Names>>());
  return names;
}

// The index of a name; throws DataError for an unknown one.
size_t Find(const Names& names, std::string_view name);

}  // namespace enums

// Empty for a number without a name.
template <class E>
std::string_view EnumName(E value) {
  return size_t(value) < 256 ? enums::NamesOf<E>()[size_t(value)] : std::string_view();
}

template <class E>
std::string EnumText(E value) {
  return std::string(EnumName(value));
}

template <class E>
E EnumFrom(std::string_view name) {
  return E(enums::Find(enums::NamesOf<E>(), name));
}
