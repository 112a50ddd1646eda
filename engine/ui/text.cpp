#include "engine/ui/text.h"

#include <algorithm>

#include "engine/locale/languages.h"
#include "engine/locale/texts.h"
#include "engine/locale/unicode.h"
#include "engine/ui/font.h"

namespace {

// The invisible word joiner, which keeps a bracket from being read as markup.
constexpr std::string_view kJoiner = "\u2060";

constexpr size_t kLongestTag = sizeof "[ff800080]" - 1;
constexpr int kMostAccents = 6;  // on one letter; shaping time grows with the square of their number

// It would be drawn as a box of its own beside the emoji, which has the colour of the text.
bool IsSkinTone(char32_t c) { return c >= 0x1f3fb && c <= 0x1f3ff; }

// What stands between the brackets, if the text begins with something that could be a markup tag.
std::string_view TagAtStart(std::string_view text) {
  size_t close = text[0] == '[' ? text.substr(0, kLongestTag).find(']') : text.npos;
  return close == text.npos ? std::string_view() : text.substr(1, close - 1);
}

// Applies a markup tag to a style and to the stack of open colours. Returns false for an unknown tag.
bool ApplyTag(std::string_view tag, MarkedText::Part& style, std::vector<Colour>& colours) {
  if (tag == "b" || tag == "/b") {
    style.bold = tag == "b";
  } else if (tag == "u" || tag == "/u") {
    style.underlined = tag == "u";
  } else if (tag == "-") {
    if (!colours.empty()) colours.pop_back();
  } else if (std::optional<Colour> colour = Colour::FromDigits(tag)) {
    colours.push_back(*colour);
  } else {
    return false;
  }
  style.colour = colours.empty() ? std::nullopt : std::optional(colours.back());
  return true;
}

}  // namespace

MarkedText::MarkedText(std::string_view text) {
  parts.push_back({});
  std::vector<Colour> colours;
  int characters = 0, accents = 0;
  for (size_t at = 0; at < text.size();) {
    std::string_view tag = TagAtStart(text.substr(at));
    if (Part next = parts.back(); ApplyTag(tag, next, colours)) {
      next.begin = plain.size();
      if (parts.back().begin == next.begin) parts.pop_back();
      parts.push_back(next);
      at += tag.size() + 2;
      continue;
    }
    size_t begin = at;
    char32_t character = Unicode::Next(text, at);
    std::string_view bytes = text.substr(begin, at - begin);
    if (bytes == kJoiner || character == '\r' || IsSkinTone(character)) continue;
    accents = Unicode::IsCombiningMark(character) ? accents + 1 : 0;
    if (accents > kMostAccents) continue;
    truncated = ++characters > kMostCharacters;
    if (truncated) return;
    plain += bytes;
  }
}

std::string MarkedText::Literal(std::string_view text) {
  std::string safe;
  for (char c : Unicode::Isolated(text)) {
    safe += c;
    if (c == '[') safe += kJoiner;
  }
  return safe;
}

namespace {

// A glyph with what line breaking needs to know about it.
struct Measured : Letter {
  uint32_t part = 0;
  uint8_t level = 0;  // odd in right-to-left text
  bool blank = false, newLine = false;
  bool mayBreak = false;  // a line may end before it
  bool mustJoin = false;  // belongs to the letter before it
};

// Shapes the text run by run. A run has one style and one direction, and a line feed is a run of its own.
std::vector<Measured> ShapeRuns(const MarkedText& text, const TextStyle& style) {
  std::string_view plain = text.plain;
  std::vector<uint8_t> levels = Unicode::BidiLevels(plain, LanguageCode(Texts::Language()));
  std::vector<Measured> all;
  for (uint32_t part = 0; part < text.parts.size(); ++part) {
    size_t partEnd = part + 1 < text.parts.size() ? text.parts[part + 1].begin : plain.size();
    const Font& font = Font::Get(style.font, style.bold || text.parts[part].bold);
    for (size_t begin = text.parts[part].begin, end; begin < partEnd; begin = end) {
      end = begin + 1;
      if (plain[begin] == '\n') {
        all.push_back({{.at = uint32_t(begin)}, part});
        continue;
      }
      while (end < partEnd && plain[end] != '\n' && levels[end] == levels[begin]) ++end;
      for (Letter letter : font.Shape(plain.substr(begin, end - begin), levels[begin] % 2)) {
        letter.at += uint32_t(begin);
        letter.advance += style.letterSpacing / style.size;
        all.push_back({letter, part, levels[begin]});
      }
    }
  }
  return all;
}

std::vector<Measured> Measure(const MarkedText& text, const TextStyle& style) {
  std::vector<Measured> all = ShapeRuns(text, style);
  std::vector<bool> breaks = Unicode::LineBreaks(text.plain);
  for (size_t i = 0; i < all.size(); ++i) {
    Measured& letter = all[i];
    letter.mustJoin = i && letter.at == all[i - 1].at;
    letter.blank = text.plain[letter.at] == ' ';
    letter.newLine = text.plain[letter.at] == '\n';
    letter.mayBreak = i && !letter.mustJoin && !all[i - 1].newLine && breaks[letter.at];
  }
  return all;
}

struct Lines {
  std::vector<TextLayout::Line> lines;
  float width = 0;
  bool brokeWords = false;
};

// In fractions of the font size, without trailing spaces.
float WidthOf(const std::vector<Measured>& letters, size_t begin, size_t end) {
  while (end > begin && letters[end - 1].blank) --end;
  float width = 0;
  for (size_t i = begin; i < end; ++i) width += letters[i].advance;
  return width;
}

Lines Break(const std::vector<Measured>& letters, float width) {
  Lines result;
  size_t begin = 0, lastBreak = 0;
  float x = 0;
  auto finish = [&](size_t end) {
    float lineWidth = WidthOf(letters, begin, end);
    result.lines.push_back({begin, end, lineWidth});
    result.width = std::max(result.width, lineWidth);
  };
  for (size_t i = 0; i < letters.size(); ++i) {
    if (letters[i].newLine) {
      finish(i);
      begin = lastBreak = i + 1;
      x = 0;
      continue;
    }
    if (letters[i].mayBreak) lastBreak = i;
    if (width > 0 && x + letters[i].advance > width + 1e-3f && !letters[i].blank && i > begin) {
      size_t end = lastBreak > begin ? lastBreak : i;
      if (lastBreak <= begin) {
        while (end > begin + 1 && letters[end].mustJoin) --end;
        result.brokeWords = true;
      }
      finish(end);
      begin = end;
      x = 0;
      for (size_t k = begin; k < i; ++k) x += letters[k].advance;
    }
    x += letters[i].advance;
  }
  finish(letters.size());
  return result;
}

// Wraps the text again into the same number of lines of about equal length, so that no word is left alone at the end.
Lines Balance(const std::vector<Measured>& letters, Lines broken) {
  if (broken.lines.size() < 2) return broken;
  float low = broken.width / 2, high = broken.width;
  for (int step = 0; step < 6; ++step) {
    float width = (low + high) / 2;
    Lines tried = Break(letters, width);
    bool fits = tried.lines.size() == broken.lines.size() && !tried.brokeWords;
    (fits ? high : low) = width;
    if (fits) broken = std::move(tried);
  }
  return broken;
}

// Keeps the first `lineCount` lines, and shortens the last of them until an ellipsis fits behind it. A width of 0 is
// unlimited.
void EndInDots(std::vector<Measured>& letters, Lines& broken, const TextStyle& style, float width, int lineCount) {
  broken.lines.resize(std::min(broken.lines.size(), size_t(lineCount)));
  TextLayout::Line& last = broken.lines.back();
  std::vector<Letter> dots = Font::Get(style.font, style.bold).Shape("\u2026");
  float used = 0;
  for (Letter& dot : dots) used += dot.advance;
  for (last.end = last.begin; last.end < letters.size() && !letters[last.end].newLine; ++last.end) {
    used += letters[last.end].advance;
    if (width > 0 && used > width) break;
  }
  while (last.end > last.begin && last.end < letters.size() && letters[last.end].mustJoin) --last.end;
  while (last.end > last.begin && letters[last.end - 1].blank) --last.end;
  letters.resize(last.end);
  // The ellipsis has the style of the last letter and the direction of the line, which is its lowest level.
  std::span<const Measured> line = std::span(letters).subspan(last.begin);
  uint32_t part = line.empty() ? 0 : line.back().part;
  uint8_t level = line.empty() ? 0 : std::ranges::min(line, {}, &Measured::level).level;
  for (Letter& dot : dots) letters.push_back({dot, part, level});
  last.end = letters.size();
  last.width = WidthOf(letters, last.begin, last.end);
  broken.width = std::ranges::max(broken.lines, {}, &TextLayout::Line::width).width;
}

// The indexes of a line's letters from left to right, counted from its first letter. Trailing spaces are left out.
std::vector<int32_t> LeftToRight(const std::vector<Measured>& letters, TextLayout::Line line) {
  while (line.end > line.begin && letters[line.end - 1].blank) --line.end;
  std::vector<uint8_t> levels;
  for (size_t i = line.begin; i < line.end; ++i) levels.push_back(letters[i].level);
  return Unicode::VisualOrder(levels);
}

TextLayout Place(const std::vector<Measured>& letters, Lines broken, const TextStyle& style, float size) {
  const Font& font = Font::Get(style.font, style.bold);
  TextLayout layout;
  layout.letterSize = size;
  layout.lineHeight = font.height() * size;
  layout.ascent = font.ascent() * size;
  float top = 0, step = layout.lineHeight + style.lineSpacing * size / style.size;
  for (TextLayout::Line line : broken.lines) {
    float x = 0;
    size_t begin = layout.letters.size();
    for (int32_t index : LeftToRight(letters, line)) {
      const Measured& letter = letters[line.begin + size_t(index)];
      Vec2 at = Vec2{x, 0} + letter.offset * size;
      layout.letters.push_back({letter.face, letter.glyph, {at.x, at.y + top - layout.ascent}, letter.part});
      x += letter.advance * size;
    }
    layout.lines.push_back({begin, layout.letters.size(), line.width * size, top});
    top -= step;
  }
  layout.size = {broken.width * size, -top - step + layout.lineHeight};
  return layout;
}

}  // namespace

TextLayout LayOut(const MarkedText& text, const TextStyle& style, TextFit fit, Vec2 room, int maxLines) {
  std::vector<Measured> letters = Measure(text, style);
  float lineHeight = Font::Get(style.font, style.bold).height();
  float spacing = style.lineSpacing / style.size;
  auto fitting = [&](float size) {  // how many lines there is room for
    if (fit == TextFit::GrowDown || room.y <= 0) return maxLines ? maxLines : 1 << 20;
    int count = std::max(1, int((room.y / size + spacing + 0.05f) / (lineHeight + spacing)));
    return maxLines ? std::min(count, maxLines) : count;
  };

  // Wraps the text at this letter size, and cuts off what does not fit.
  auto wrapAndCut = [&](float size, float width) {
    Lines broken = Break(letters, width);
    int lineCount = fit == TextFit::Grow ? int(broken.lines.size()) : fitting(size);
    bool cut = text.truncated || int(broken.lines.size()) > lineCount;
    if (cut) EndInDots(letters, broken, style, width, lineCount);
    TextLayout layout = Place(letters, std::move(broken), style, size);
    layout.cut = cut;
    return layout;
  };

  if (fit == TextFit::Grow) return wrapAndCut(style.size, 0);
  if (fit != TextFit::Shrink) return wrapAndCut(style.size, room.x / style.size);
  float size = style.size;
  for (; size > style.size * 0.3f; size *= 0.96f) {
    bool oneLine = fitting(size) == 1;
    Lines broken = Break(letters, oneLine ? 0 : room.x / size);
    bool fits = int(broken.lines.size()) <= fitting(size) && !broken.brokeWords &&
                (room.x <= 0 || broken.width * size <= room.x + 0.5f) &&
                (room.y <= 0 || size * lineHeight <= room.y * 1.25f);
    if (fits && text.truncated) break;
    if (fits) return Place(letters, Balance(letters, std::move(broken)), style, size);
  }
  return wrapAndCut(size, room.x / size);
}
