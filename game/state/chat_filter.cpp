// The words that chats mask.

#include <sstream>

#include "engine/data/content.h"
#include "engine/locale/unicode.h"
#include "game/state/cache_pvp.h"

namespace {

// A text in lower case, with the bytes that each of its characters had.
struct FoldedText {
  std::u32string letters;
  std::vector<std::string_view> written;

  explicit FoldedText(std::string_view text) {
    for (size_t at = 0; at < text.size();) {
      size_t begin = at;
      letters += Unicode::LowerCase(Unicode::Next(text, at));
      written.push_back(text.substr(begin, at - begin));
    }
  }

  // A mask takes one place and equals no character, so no word is found inside or across it.
  void Mask(size_t at, size_t count) {
    constexpr char32_t kNoCharacter = 0xffffffff;
    letters.replace(at, count, 1, kNoCharacter);
    written.erase(written.begin() + ptrdiff_t(at + 1), written.begin() + ptrdiff_t(at + count));
    written[at] = "***";
  }
};

}  // namespace

void CachePvp::ReadFilter() {
  if (isReadFilter) return;
  std::string text = Content::ReadText("tables/filter.txt");
  std::istringstream words(text.substr(0, text.find('\n')));
  for (std::string word; std::getline(words, word, '|');) listFilters.push_back(word);
  isReadFilter = true;
}

std::string CachePvp::Output(Text input) {
  FoldedText text(input);
  for (const std::string& filter : listFilters) {
    std::u32string word = FoldedText(filter).letters;
    if (word.empty()) continue;
    for (size_t at = 0; (at = text.letters.find(word, at)) != word.npos;) text.Mask(at, word.size());
  }
  std::string output;
  for (std::string_view bytes : text.written) output += bytes;
  return output;
}
