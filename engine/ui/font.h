#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/vec.h"

// A letter as a font draws it, or several that it joins into one. Lengths are shares of the font's size.
struct Letter {
  uint32_t face = 0, glyph = 0;
  uint32_t at = 0;  // the byte of the text where it begins
  float advance = 0;
  Vec2 offset;
};

// A typeface in one weight, with others behind it that lend the letters it lacks.
class Font {
 public:
  // By the family's name; an empty or unknown one means the font that the player's language names under the term
  // "Font Localization".
  static const Font& Get(const std::string& family, bool bold);
  // Raised when the language changes: texts measured before are out of date.
  static int Generation();

  // Turns a run of text in one direction into glyphs, in reading order.
  std::vector<Letter> Shape(std::string_view text, bool rightToLeft = false) const;

  float ascent() const { return ascent_; }
  float height() const { return height_; }

 private:
  std::vector<uint32_t> faces_;  // in the order in which they are asked for a letter
  float ascent_ = 1, height_ = 1.2f;
};

// A letter's picture on a page, white, for any colour. Lengths are pixels; zero is where the letter stands on its line.
struct GlyphImage {
  int page = -1;  // none for a blank
  Vec2 low, high;
  Rect uv;
};

// Draws each letter once for a size and keeps it. Shift moves it by quarters of a pixel, so that letters keep their
// distances; an outline is drawn by itself, to lie below.
const GlyphImage& GlyphFor(uint32_t face, uint32_t glyph, float pixels, int shift, float outline);
