#include <gtest/gtest.h>

#include <map>

#include "engine/locale/unicode.h"
#include "engine/ui/font.h"
#include "engine/ui/text.h"

namespace {

// The characters of each line as they appear from left to right, with '/' between lines. Leaves spaces and invisible
// characters out.
std::string AsDrawn(const std::string& text, TextFit fit, Vec2 room) {
  std::map<std::pair<uint32_t, uint32_t>, std::string> characters;
  std::string_view known = "abc123()…אבגדהו";
  for (size_t at = 0, begin = 0; at < known.size(); begin = at) {
    Unicode::Next(known, at);
    std::string character(known.substr(begin, at - begin));
    for (const char* before : {"", "א"}) {  // punctuation takes the font of the letter before it
      Letter letter = Font::Get("", true).Shape(before + character).back();
      characters[{letter.face, letter.glyph}] = character;
    }
  }
  TextLayout layout = LayOut(MarkedText(text), {}, fit, room, 0);
  std::string drawn;
  for (const TextLayout::Line& line : layout.lines) {
    if (line.top < 0) drawn += '/';
    for (size_t i = line.begin; i < line.end; ++i)
      drawn += characters[{layout.letters[i].face, layout.letters[i].glyph}];
  }
  return drawn;
}

std::string Times(int count, const std::string& piece) {
  std::string text;
  while (count--) text += piece;
  return text;
}

TEST(TextLayoutTest, ReordersRightToLeftTextAfterWrappingIt) {
  struct Case {
    std::string text;
    TextFit fit;
    Vec2 room;
    const char* drawn;
  } cases[] = {
      {"אבג דהו", TextFit::Grow, {}, "והדגבא"},
      {"אבג דהו", TextFit::GrowDown, {70, 0}, "גבא/והד"},
      {"אב (123) abc", TextFit::Grow, {}, "abc(123)בא"},
      {"א[ff0000]בג[-]ד", TextFit::Grow, {}, "דגבא"},
      {"אב גדהוגדהו", TextFit::Dots, {75, 40}, "…בא"},
      {MarkedText::Literal("אב") + " 12 abc", TextFit::Grow, {}, "בא12abc"},
      {MarkedText::Literal("a\xe2\x80\xae") + "bc א", TextFit::Grow, {}, "abcא"},  // a name that ends in an override
  };
  for (const Case& each : cases) EXPECT_EQ(AsDrawn(each.text, each.fit, each.room), each.drawn) << each.text;
}

TEST(TextLayoutTest, BreaksLinesBetweenWords) {
  for (std::string expected : {"ภาษา|ไทย|ง่าย", "안녕 |하세요", "横扫|天空。", "ショップと|カード",
                               "僚機の|刃が|飛ぼう。|もう", "a |well-|known |(word)"}) {
    std::string text = expected, marked;
    std::erase(text, '|');
    std::vector<bool> breaks = Unicode::LineBreaks(text);
    for (size_t i = 0; i < text.size(); ++i) marked += (breaks[i] ? "|" : "") + text.substr(i, 1);
    EXPECT_EQ(marked, expected);
  }
}

TEST(TextLayoutTest, EmojiTakeNeitherTheDigitsNorTheSkinToneBesideThem) {
  auto faceOf = [](const char* text) { return Font::Get("", true).Shape(text).back().face; };
  EXPECT_NE(faceOf("\U0001f44d"), faceOf("1"));
  EXPECT_EQ(faceOf("\U0001f44d 1"), faceOf("1"));
  EXPECT_EQ(MarkedText("\U0001f44d\U0001f3fd").plain, "\U0001f44d");
}

TEST(TextLayoutTest, UpperCaseFollowsTheLanguage) {
  EXPECT_EQ(Unicode::UpperCase("bắt đầu, straße", "vi"), "BẮT ĐẦU, STRASSE");
  EXPECT_EQ(Unicode::UpperCase("giriş", "tr"), "GİRİŞ");
}

TEST(TextLayoutTest, BoundsWhatItLaysOut) {
  EXPECT_LT(MarkedText("a" + Times(100'000, "\u0301")).plain.size(), 20u);
  Vec2 room{300, 80};
  for (const std::string& text : {Times(100'000, "a"), Times(20'000, "战"), Times(2000, "战"), Times(100'000, "["),
                                  Times(9000, "\n"), Times(9000, "\xff\xd7")}) {
    for (TextFit fit : {TextFit::Shrink, TextFit::Dots}) {
      TextLayout layout = LayOut(MarkedText(text), {}, fit, room, 0);
      EXPECT_TRUE(layout.cut) << text.substr(0, 3);
      EXPECT_LE(layout.size.x, room.x + 0.5f) << text.substr(0, 3);
      EXPECT_LE(layout.size.y, room.y + 2) << text.substr(0, 3);
    }
    EXPECT_LE(LayOut(MarkedText(text), {}, TextFit::Grow, {}, 0).letters.size(), MarkedText::kMostCharacters + 1u);
  }
}

}  // namespace
