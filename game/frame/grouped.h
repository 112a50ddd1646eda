#pragma once
#include <cstdint>
#include <string>

// A count as screens show it: 128450 is "128,450".
inline std::string Grouped(int64_t number) {
  std::string text = std::to_string(number);
  for (int place = int(text.size()) - 3; place > (number < 0); place -= 3) text.insert(size_t(place), 1, ',');
  return text;
}
