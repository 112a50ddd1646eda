#include "engine/data/enums.h"

#include <algorithm>

enums::Names enums::Split(std::string_view spelled) {
  Names names;
  spelled.remove_prefix(spelled.find_first_of("{<", spelled.find("values = ")) + 1);
  for (std::string_view& name : names) {
    std::string_view value = spelled.substr(0, spelled.find_first_of(",}>"));
    spelled.remove_prefix(std::min(value.size() + 2, spelled.size()));
    if (value.find(')') == value.npos) name = value.substr(value.rfind(':') + 1);
  }
  return names;
}

size_t enums::Find(const Names& names, std::string_view name) {
  auto found = std::find(names.begin(), names.end(), name);
  if (name.empty() || found == names.end()) throw DataError("no value is named \"" + std::string(name) + '"');
  return size_t(found - names.begin());
}
