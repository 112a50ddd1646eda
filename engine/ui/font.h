#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/vec.h"

// A shaped glyph: one character, or a ligature of several. Lengths are fractions of the font size.
struct Letter {
  uint32_t face = 0, glyph = 0;
  uint32_t at = 0;  // the byte of the text where it begins
  float advance = 0;
  Vec2 offset;
};

// A typeface in one weight, with fallback fonts for the characters that it lacks.
class Font {
 public:
  // By the family's name; an empty or unknown one means the font that the player's language names under the term
  // "Font Localization".
  static const Font& Get(const std::string& family, bool bold);
  // Incremented when the language changes, which makes earlier text layouts stale.
  static int Generation();

  // Turns a run of text in one direction into glyphs, in reading order.
  std::vector<Letter> Shape(std::string_view text, bool rightToLeft = false) const;

  float ascent() const { return ascent_; }
  float height() const { return height_; }

 private:
  std::vector<uint32_t> faces_;  // in fallback order
  float ascent_ = 1, height_ = 1.2f;
};

// A glyph's white image on a page. Lengths are pixels, measured from the glyph's origin on the baseline.
struct GlyphImage {
  int page = -1;  // -1 for a space
  Vec2 low, high;
  Rect uv;
};

// Rasterises a glyph once for each size and caches it. `shift` offsets it by quarter pixels, to keep letter spacing
// even. An outline is a separate image, to be drawn below the glyph.
const GlyphImage& GlyphFor(uint32_t face, uint32_t glyph, float pixels, int shift, float outline);
