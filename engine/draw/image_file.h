#pragma once
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

// A decoded image: rows from the top, four bytes for each pixel (red, green, blue, alpha).
struct DecodedImage {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;
};

// Decodes an untrusted PNG or JPEG file in bounded time and memory. Returns nothing for any other format, for a broken
// file, and for an image that is wider or higher than `largestSide`.
std::optional<DecodedImage> DecodeImage(std::string_view file, int largestSide);
