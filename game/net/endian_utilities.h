#pragma once
#include <algorithm>
#include <array>
#include <bit>
#include <type_traits>

struct EndianUtilities {
  // The number with its bytes in reverse order.
  template <class T>
  static T Swap(T val) {
    static_assert(std::is_arithmetic_v<T>);
    auto bytes = std::bit_cast<std::array<char, sizeof(T)>>(val);
    std::ranges::reverse(bytes);
    return std::bit_cast<T>(bytes);
  }
};
