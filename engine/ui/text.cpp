#include "engine/ui/text.h"

#include <algorithm>

#include "engine/locale/right_to_left.h"
#include "engine/ui/font.h"

namespace {

// Keeps a bracket from being read as a mark, and shows nothing itself.
constexpr std::string_view kJoiner = "\u2060";

}  // namespace

MarkedText::MarkedText(std::string_view text) {
  parts.push_back({});
  std::vector<Colour> colours;
  for (size_t at = 0; at < text.size();) {
    if (text.substr(at, kJoiner.size()) == kJoiner) {
      at += kJoiner.size();
      continue;
    }
    size_t close = text[at] == '[' ? text.find(']', at) : text.npos;
    Part next = parts.back();
    next.begin = plain.size();
    std::string_view mark = close == text.npos ? std::string_view() : text.substr(at + 1, close - at - 1);
    if (mark == "b" || mark == "/b") {
      next.bold = mark == "b";
    } else if (mark == "u" || mark == "/u") {
      next.underlined = mark == "u";
    } else if (mark == "-") {
      if (!colours.empty()) colours.pop_back();
    } else if (std::optional<Colour> colour = Colour::FromDigits(mark)) {
      colours.push_back(*colour);
    } else {
      if (text[at] != '\r') plain += text[at];
      ++at;
      continue;
    }
    next.colour = colours.empty() ? std::nullopt : std::optional(colours.back());
    if (parts.back().begin == plain.size())
      parts.back() = next;
    else
      parts.push_back(next);
    at = close + 1;
  }
}

std::string MarkedText::Literal(std::string_view text) {
  std::string safe;
  for (char c : RightToLeft(std::string(text))) {
    safe += c;
    if (c == '[') safe += kJoiner;
  }
  return safe;
}

namespace {

// A letter with what its place in a line depends on.
struct Measured : Letter {
  uint32_t part = 0;
  bool blank = false, newLine = false;
  bool mayBreak = false;  // a line may end before it
  bool mustJoin = false;  // belongs to the letter before it
};

bool IsKorean(char32_t c) { return c >= 0xac00 && c < 0xd7b0; }
bool IsIdeograph(char32_t c) {
  return (c >= 0x2e80 && c < 0xa4d0) || IsKorean(c) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xffe0);
}
bool MustNotBegin(char32_t c) {
  static constexpr std::u32string_view signs = U"!%),.:;?]}、。〉》」』】〕！），．：；？］｝ーっッゃゅょャュョ…";
  return signs.find(c) != signs.npos;
}
bool MustNotEnd(char32_t c) {
  static constexpr std::u32string_view signs = U"([{〈《「『【〔（［｛";
  return signs.find(c) != signs.npos;
}
// Thai writes no blanks between words; a syllable that begins with one of these vowels begins here.
bool BeginsThaiSyllable(char32_t c) { return c >= 0xe40 && c <= 0xe44; }
bool IsThai(char32_t c) { return c >= 0xe00 && c < 0xe80; }

bool MayBreakBetween(char32_t before, char32_t after) {
  if (before == ' ' || before == 0x200b || before == '-') return after != ' ';
  if (MustNotBegin(after) || MustNotEnd(before)) return false;
  if (IsThai(before) && BeginsThaiSyllable(after)) return true;
  return (IsIdeograph(before) || IsIdeograph(after)) && !(IsKorean(before) && IsKorean(after));
}

std::vector<Measured> Measure(const MarkedText& text, const TextStyle& style) {
  std::vector<Measured> all;
  std::string_view plain = text.plain;
  for (size_t p = 0; p < text.parts.size(); ++p) {
    const MarkedText::Part& part = text.parts[p];
    size_t end = p + 1 < text.parts.size() ? text.parts[p + 1].begin : plain.size();
    const Font& font = Font::Get(style.font, style.bold || part.bold);
    for (size_t begin = part.begin; begin < end;) {
      size_t line = std::min(plain.find('\n', begin), end);
      for (Letter& letter : font.Shape(plain.substr(begin, line - begin))) {
        Measured measured{letter, uint32_t(p)};
        measured.at += uint32_t(begin);
        measured.advance += style.letterSpacing / style.size;
        all.push_back(measured);
      }
      if (line < end) {
        Measured measured;
        measured.at = uint32_t(line), measured.part = uint32_t(p), measured.newLine = true;
        all.push_back(measured);
      }
      begin = line + 1;
    }
  }
  char32_t before = 0;
  for (size_t i = 0; i < all.size(); ++i) {
    size_t at = all[i].at;
    char32_t here = NextCharacter(plain, at);
    all[i].blank = here == ' ';
    all[i].mustJoin = i && all[i].at == all[i - 1].at;
    all[i].mayBreak = i && !all[i].mustJoin && !all[i - 1].newLine && MayBreakBetween(before, here);
    before = here;
  }
  return all;
}

struct Lines {
  std::vector<TextLayout::Line> lines;
  float width = 0;
  bool brokeWords = false;
};

// Widths are shares of the letters' size here.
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

// Breaks it into as many lines that are about equally long, so that no word is left alone at the end.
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

// Takes letters off the last line until the dots fit behind it.
void EndInDots(std::vector<Measured>& letters, Lines& broken, const TextStyle& style, float width) {
  TextLayout::Line& last = broken.lines.back();
  std::vector<Letter> dots = Font::Get(style.font, style.bold).Shape("\u2026");
  float needed = 0;
  for (Letter& dot : dots) needed += dot.advance;
  while (last.end < letters.size() && !letters[last.end].newLine) ++last.end;
  while (last.end > last.begin &&
         (letters[last.end - 1].blank || WidthOf(letters, last.begin, last.end) + needed > width)) {
    --last.end;
  }
  while (last.end > last.begin && last.end < letters.size() && letters[last.end].mustJoin) --last.end;
  uint32_t part = last.end > last.begin ? letters[last.end - 1].part : 0;
  letters.resize(last.end);
  for (Letter& dot : dots) letters.push_back({dot, part});
  last.end = letters.size();
  last.width = WidthOf(letters, last.begin, last.end);
  broken.width = 0;
  for (TextLayout::Line& line : broken.lines) broken.width = std::max(broken.width, line.width);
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
    for (size_t i = line.begin; i < line.end; ++i) {
      const Measured& letter = letters[i];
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

  if (fit == TextFit::Grow) return Place(letters, Break(letters, 0), style, style.size);
  if (fit == TextFit::Shrink) {
    float size = style.size;
    for (;; size *= 0.96f) {
      bool oneLine = fitting(size) == 1;
      Lines broken = Break(letters, oneLine ? 0 : room.x / size);
      bool fits = int(broken.lines.size()) <= fitting(size) && !broken.brokeWords &&
                  (room.x <= 0 || broken.width * size <= room.x + 0.5f) &&
                  (room.y <= 0 || size * lineHeight <= room.y * 1.25f);
      if (fits || size < style.size * 0.3f) return Place(letters, Balance(letters, std::move(broken)), style, size);
    }
  }
  Lines broken = Break(letters, room.x / style.size);
  bool cut = int(broken.lines.size()) > fitting(style.size);
  if (cut) {
    broken.lines.resize(size_t(fitting(style.size)));
    EndInDots(letters, broken, style, room.x / style.size);
  }
  TextLayout layout = Place(letters, std::move(broken), style, style.size);
  layout.cut = cut;
  return layout;
}
