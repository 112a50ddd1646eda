#include "engine/data/colour.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

#include "engine/data/json.h"

std::optional<Colour> Colour::FromDigits(std::string_view digits) {
  uint32_t value = 0;
  const char* end = digits.data() + digits.size();
  bool whole = std::from_chars(digits.data(), end, value, 16).ptr == end;
  if (whole && digits.size() == 6) return Hex(value);
  if (whole && digits.size() == 8) return Hex(value >> 8, float(value & 255) / 255);
  return {};
}

std::string Colour::Text() const {
  auto part = [](float value) { return int(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
  char text[10];
  std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", part(r), part(g), part(b), part(a));
  return part(a) == 255 ? std::string(text, 7) : text;
}

void Colour::ReadJson(const Json& json) {
  const std::string& text = json.Text();
  std::optional<Colour> read;
  if (text.starts_with('#')) read = FromDigits(std::string_view(text).substr(1));
  if (!read) throw DataError("expected a colour such as \"#3fe8ff\" or \"#3fe8ff80\", got \"" + text + '"');
  *this = *read;
}

Json Colour::WriteJson() const { return Text(); }
