#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// The Unicode algorithms that text layout needs, done by ICU. All texts are UTF-8 in logical (reading) order.
namespace Unicode {

// Decodes the character at byte `at` and advances `at` past it. An invalid sequence decodes as U+FFFD.
char32_t Next(std::string_view text, size_t& at);
// Whether the character is an accent or a similar mark that is drawn onto the letter before it.
bool IsCombiningMark(char32_t character);

// Upper case by the rules of a language, given by its code: in "tr" an "i" becomes "İ".
std::string UpperCase(std::string_view text, const std::string& languageCode);
// One character in lower case, regardless of language: for comparing, not for showing.
char32_t LowerCase(char32_t character);

// For each byte of the text, whether a line may begin there. Languages without spaces are split by dictionary.
std::vector<bool> LineBreaks(std::string_view text);

// For each byte of the text, its level in the bidirectional algorithm: even is left to right, odd is right to left.
// A paragraph takes its direction from its first letter, except that in a right-to-left language any text with
// right-to-left letters runs right to left.
std::vector<uint8_t> BidiLevels(std::string_view text, const std::string& languageCode);
// Given the levels of one line's items in logical order, returns the items' indexes from left to right.
std::vector<int32_t> VisualOrder(std::span<const uint8_t> levels);
// Prepares a text for insertion into a sentence, so that its direction cannot reorder the words around it. Text without
// right-to-left letters or direction controls comes back unchanged.
std::string Isolated(std::string_view text);

}  // namespace Unicode
