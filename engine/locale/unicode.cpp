#include "engine/locale/unicode.h"

#include <unicode/brkiter.h>
#include <unicode/ubidi.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>
#include <unicode/uscript.h>
#include <unicode/utf8.h>

#include <memory>
#include <stdexcept>

namespace {

void CheckIcu(UErrorCode status) {
  if (U_FAILURE(status)) throw std::runtime_error(std::string("ICU failed: ") + u_errorName(status));
}

icu::UnicodeString ToUtf16(std::string_view text) {
  return icu::UnicodeString::fromUTF8({text.data(), int32_t(text.size())});
}

bool HasAny(std::string_view text, bool (*test)(UChar32)) {
  for (size_t at = 0; at < text.size();) {
    if (test(UChar32(Unicode::Next(text, at)))) return true;
  }
  return false;
}

bool IsIn(UScriptCode script, UChar32 character) {
  UErrorCode status = U_ZERO_ERROR;
  return uscript_getScript(character, &status) == script;
}
bool IsHiragana(UChar32 character) { return IsIn(USCRIPT_HIRAGANA, character); }
bool IsKanji(UChar32 character) { return IsIn(USCRIPT_HAN, character); }

bool HasRightToLeftLetters(std::string_view text) {
  return HasAny(text, [](UChar32 character) {
    UCharDirection direction = u_charDirection(character);
    return direction == U_RIGHT_TO_LEFT || direction == U_RIGHT_TO_LEFT_ARABIC;
  });
}

// Creating an iterator loads its rules, so one is kept. "Strict" keeps small kana off the start of a line, and "phrase"
// keeps the words of Japanese, Chinese and Korean whole; ICU offers it under the name of Japanese for all three.
icu::BreakIterator& LineIterator() {
  static const std::unique_ptr<icu::BreakIterator> iterator = [] {
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::BreakIterator> made(icu::BreakIterator::createLineInstance("ja@lb=strict;lw=phrase", status));
    CheckIcu(status);
    return made;
  }();
  return *iterator;
}

// Katakana letters and Korean syllables stay together, also where ICU doesn't know the word.
bool AreInOneWord(UChar32 before, UChar32 after) {
  auto areOf = [&](UScriptCode script) {
    return uscript_hasScript(before, script) && uscript_hasScript(after, script);
  };
  return u_isalpha(before) && u_isalpha(after) && (areOf(USCRIPT_HANGUL) || areOf(USCRIPT_KATAKANA));
}

// ICU's dictionary lacks some Japanese words and forms of verbs. But a phrase seldom begins with hiragana, or between
// two kanji.
bool AreInOnePhrase(UChar32 before, UChar32 after) {
  return (u_isalpha(before) && IsHiragana(after)) || (IsKanji(before) && IsKanji(after));
}

}  // namespace

char32_t Unicode::Next(std::string_view text, size_t& at) {
  UChar32 character;
  U8_NEXT_OR_FFFD(text.data(), at, text.size(), character);
  return char32_t(character);
}

bool Unicode::IsCombiningMark(char32_t character) { return U_GET_GC_MASK(UChar32(character)) & U_GC_M_MASK; }

char32_t Unicode::LowerCase(char32_t character) { return char32_t(u_tolower(UChar32(character))); }

std::string Unicode::UpperCase(std::string_view text, const std::string& languageCode) {
  std::string upper;
  ToUtf16(text).toUpper(languageCode.c_str()).toUTF8String(upper);
  return upper;
}

std::vector<bool> Unicode::LineBreaks(std::string_view text) {
  UErrorCode status = U_ZERO_ERROR;
  icu::LocalUTextPointer source(utext_openUTF8(nullptr, text.data(), int64_t(text.size()), &status));
  icu::BreakIterator& iterator = LineIterator();
  iterator.setText(source.getAlias(), status);
  CheckIcu(status);
  const bool japanese = HasAny(text, IsHiragana);
  std::vector<bool> breaks(text.size());
  for (int32_t at = iterator.next(); at != iterator.DONE && size_t(at) < text.size(); at = iterator.next()) {
    UChar32 before = utext_previous32From(source.getAlias(), at), after = utext_char32At(source.getAlias(), at);
    breaks[size_t(at)] = !AreInOneWord(before, after) && !(japanese && AreInOnePhrase(before, after));
  }
  return breaks;
}

std::vector<uint8_t> Unicode::BidiLevels(std::string_view text, const std::string& languageCode) {
  std::vector<uint8_t> levels(text.size());
  if (!HasRightToLeftLetters(text)) return levels;
  icu::UnicodeString utf16 = ToUtf16(text);
  icu::LocalUBiDiPointer bidi(ubidi_open());
  UErrorCode status = U_ZERO_ERROR;
  UBiDiLevel base = uloc_isRightToLeft(languageCode.c_str()) ? UBiDiLevel(UBIDI_RTL) : UBiDiLevel(UBIDI_DEFAULT_LTR);
  ubidi_setPara(bidi.getAlias(), utf16.getBuffer(), utf16.length(), base, nullptr, &status);
  CheckIcu(status);
  int32_t unit = 0;
  for (size_t at = 0, begin = 0; at < text.size();) {
    char32_t character = Next(text, at);
    while (begin < at) levels[begin++] = ubidi_getLevelAt(bidi.getAlias(), unit);
    unit += U16_LENGTH(character);
  }
  return levels;
}

std::vector<int32_t> Unicode::VisualOrder(std::span<const uint8_t> levels) {
  std::vector<int32_t> order(levels.size());
  ubidi_reorderVisual(levels.data(), int32_t(levels.size()), order.data());
  return order;
}

std::string Unicode::Isolated(std::string_view text) {
  std::string kept;
  for (size_t at = 0, begin = 0; at < text.size(); begin = at) {
    if (!u_hasBinaryProperty(UChar32(Next(text, at)), UCHAR_BIDI_CONTROL)) kept += text.substr(begin, at - begin);
  }
  constexpr const char* kFirstStrongIsolate = "\xe2\x81\xa8";     // U+2068
  constexpr const char* kPopDirectionalIsolate = "\xe2\x81\xa9";  // U+2069
  return HasRightToLeftLetters(kept) ? kFirstStrongIsolate + kept + kPopDirectionalIsolate : kept;
}
