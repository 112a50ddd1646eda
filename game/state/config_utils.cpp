/*
 * Cuts the text of a table into lines and cells, and reads the cells that hold True or False.
 */
#include "game/state/config_utils.h"

#include <strings.h>

#include "game/frame/trimmed.h"

std::vector<std::string> ConfigUtils::Split(const std::string& text, const std::string& at) {
  std::vector<std::string> pieces;
  size_t from = 0;
  for (size_t end; (end = text.find(at, from)) != text.npos; from = end + at.size()) {
    pieces.push_back(text.substr(from, end - from));
  }
  // The rest after the last separator counts even when empty: "a,,b," gives "a", "", "b" and "",
  // so cells keep their positions.
  pieces.push_back(text.substr(from));
  return pieces;
}

std::vector<std::vector<std::string>> ConfigUtils::ParseConfig(const std::string& cfg) {
  const std::string table(Trimmed(cfg));
  // Split returns at least one piece, so an empty text would otherwise become a line with one
  // empty cell.
  if (table.empty()) return {};
  std::vector<std::vector<std::string>> lines;
  for (const std::string& line : Split(table, "\r\n")) {
    lines.push_back(Split(line, "\t"));
  }
  return lines;
}

bool ConfigUtils::ParseBool(const std::string& cell) {
  if (strcasecmp(cell.c_str(), "true") == 0) return true;
  if (strcasecmp(cell.c_str(), "false") == 0) return false;
  throw DataError('"' + cell + "\" is neither True nor False");
}
