#include "engine/data/fields.h"

#include <algorithm>
#include <cstdio>

Colour ColourFrom(const std::string& hex) {
  bool sound = (hex.size() == 7 || hex.size() == 9) && hex[0] == '#' &&
               hex.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos;
  if (!sound) throw DataError("expected a colour such as \"#3fe8ff\" or \"#3fe8ff80\", got \"" + hex + '"');
  return Colour::Hex(std::stoul(hex.substr(1, 6), nullptr, 16),
                     hex.size() == 9 ? std::stoul(hex.substr(7), nullptr, 16) / 255.f : 1);
}

std::string ColourText(Colour colour) {
  auto part = [](float value) { return int(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
  char text[10];
  std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", part(colour.r), part(colour.g), part(colour.b), part(colour.a));
  return part(colour.a) == 255 ? std::string(text, 7) : text;
}
