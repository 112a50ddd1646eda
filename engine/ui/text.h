#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/colour.h"
#include "engine/data/vec.h"

// A text with its markup parsed: [ff8000] and [ff800080] begin a colour, [-] ends it, [b] bold [/b], [u] underlined
// [/u]. Other brackets are plain text. Text may come from a server or another player, so only the first kMostCharacters
// are kept, and only a few accents on each letter.
struct MarkedText {
  struct Part {
    size_t begin = 0;  // in the plain text; it ends where the next one begins
    std::optional<Colour> colour;
    bool bold = false, underlined = false;
  };

  static constexpr int kMostCharacters = 5000;

  std::string plain;
  std::vector<Part> parts;
  bool truncated = false;  // the text had more than kMostCharacters

  explicit MarkedText(std::string_view text);

  // Escapes a text, so that nothing in it is read as markup.
  static std::string Literal(std::string_view text);
};

struct TextStyle {
  std::string font;
  float size = 30;
  bool bold = true;
  float letterSpacing = 0, lineSpacing = 0;

  bool operator==(const TextStyle&) const = default;
};

// Where each letter of a text stands. Lengths are units, counted from the upper left corner, y upwards.
struct TextLayout {
  struct Placed {
    uint32_t face, glyph;
    Vec2 at;  // on the baseline
    uint32_t part;
  };
  struct Line {
    size_t begin = 0, end = 0;  // its letters
    float width = 0, top = 0;
  };

  std::vector<Placed> letters;
  std::vector<Line> lines;
  Vec2 size;
  float letterSize = 0, lineHeight = 0, ascent = 0;
  bool cut = false;  // it did not fit and ends in dots
};

// What happens to a text that is larger than its area.
enum class TextFit : uint8_t {
  Shrink,    // becomes smaller until it fits; at 30 % of its size it is cut off instead
  Dots,      // is cut off and ends in dots
  Grow,      // takes the room it needs
  GrowDown,  // keeps the width, breaks its lines there and takes the height it needs
};

// A `room` or `maxLines` of 0 is unlimited.
TextLayout LayOut(const MarkedText& text, const TextStyle& style, TextFit fit, Vec2 room, int maxLines);
