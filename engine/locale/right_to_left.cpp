#include "engine/locale/right_to_left.h"

#include <algorithm>
#include <cctype>
#include <cstdint>
#include <string_view>
#include <vector>

namespace {

bool IsMark(const std::string& piece) { return piece.starts_with("%{"); }

// Hebrew, Arabic and their relatives, by the first bytes of their letters.
bool IsTurnedLetter(const std::string& piece) {
  auto first = uint8_t(piece[0]), second = uint8_t(piece[piece.size() > 1]);
  return (first >= 0xd6 && first <= 0xdf) || (first == 0xef && second >= 0xac && second <= 0xbb);
}

// Single characters, and marks as a whole.
std::vector<std::string> Pieces(const std::string& line) {
  std::vector<std::string> pieces;
  for (size_t start = 0, end; start < line.size(); start = end) {
    end = line.compare(start, 2, "%{") ? std::string::npos : line.find('}', start);
    if (end == std::string::npos) end = start;
    do ++end;
    while (end < line.size() && (line[end] & 0xC0) == 0x80);
    pieces.push_back(line.substr(start, end - start));
  }
  return pieces;
}

// What closes when it is read from the other side: brackets, and the two marks round a coloured stretch.
std::string Turned(const std::string& piece, const std::string& line) {
  constexpr std::string_view kPairs = "()[]{}<>";
  size_t bracket = piece.size() == 1 ? kPairs.find(piece[0]) : std::string::npos;
  if (bracket != std::string::npos) return std::string(1, kPairs[bracket ^ 1]);
  if (!IsMark(piece)) return piece;
  std::string partner = piece.starts_with("%{end_") ? "%{" + piece.substr(6) : "%{end_" + piece.substr(2);
  return line.find(partner) == std::string::npos ? piece : partner;
}

std::string Reordered(const std::string& line) {
  std::vector<std::string> pieces = Pieces(line);
  if (std::none_of(pieces.begin(), pieces.end(), IsTurnedLetter)) return line;
  std::reverse(pieces.begin(), pieces.end());
  auto isWord = [&](const std::string& piece) {
    if (IsMark(piece)) return Turned(piece, line) == piece;
    return (piece[0] & 0x80) ? !IsTurnedLetter(piece) : std::isalnum(piece[0]) != 0;
  };
  auto endsWords = [&](const std::string& piece) { return IsTurnedLetter(piece) || Turned(piece, line) != piece; };
  std::string result;
  for (auto at = pieces.begin(); at != pieces.end();) {
    auto end = at;  // of the foreign words and numbers that begin here
    for (auto next = at; isWord(*at) && next != pieces.end() && !endsWords(*next); ++next) {
      if (isWord(*next)) end = next + 1;
    }
    if (end == at) {
      result += Turned(*at++, line);
    } else {
      std::reverse(at, end);
      while (at != end) result += *at++;
    }
  }
  return result;
}

}  // namespace

std::string RightToLeft(const std::string& text) {
  std::string result;
  for (size_t start = 0;;) {
    size_t end = text.find('\n', start);
    result += Reordered(text.substr(start, end - start));
    if (end == std::string::npos) return result;
    result += '\n';
    start = end + 1;
  }
}
