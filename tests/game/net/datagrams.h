#pragma once
#include <bit>
#include <cstdint>
#include <initializer_list>
#include <string>

// A datagram of a match as it is on the wire: big-endian numbers, of which the first are its type and its sender's
// code.
inline std::string Datagram(std::initializer_list<int32_t> numbers) {
  std::string bytes;
  for (int32_t number : numbers) {
    for (int shift = 24; shift >= 0; shift -= 8) bytes += char(uint32_t(number) >> shift);
  }
  return bytes;
}

inline int32_t Bits(float number) { return std::bit_cast<int32_t>(number); }
