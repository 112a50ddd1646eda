#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class Json;

// An RGBA colour, each channel from 0 to 1. In data: "#3fe8ff", "#3fe8ff80".
struct Colour {
  float r = 1, g = 1, b = 1, a = 1;

  constexpr Colour operator*(Colour c) const { return {r * c.r, g * c.g, b * c.b, a * c.a}; }
  constexpr Colour operator+(Colour c) const { return {r + c.r, g + c.g, b + c.b, a + c.a}; }
  constexpr Colour operator-(Colour c) const { return {r - c.r, g - c.g, b - c.b, a - c.a}; }
  constexpr Colour operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
  constexpr bool operator==(const Colour&) const = default;
  constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }

  // From 0xrrggbb.
  static constexpr Colour Hex(uint32_t rgb, float alpha = 1) {
    return {(rgb >> 16 & 255) / 255.f, (rgb >> 8 & 255) / 255.f, (rgb & 255) / 255.f, alpha};
  }
  // Parses six or eight hex digits, such as "3fe8ff80". Returns nothing for any other text.
  static std::optional<Colour> FromDigits(std::string_view digits);

  std::string Text() const;
  void ReadJson(const Json& json);
  Json WriteJson() const;
};
