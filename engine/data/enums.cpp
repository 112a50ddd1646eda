#include "engine/data/enums.h"

#include <algorithm>
#include <cctype>

enums::Names enums::Split(std::string_view spelled) {
  Names names;
  spelled.remove_prefix(spelled.find_first_of("{<", spelled.find("values = ")) + 1);
  for (std::string_view& name : names) {
    std::string_view value = spelled.substr(0, spelled.find_first_of(",}>"));
    spelled.remove_prefix(std::min(value.size() + 2, spelled.size()));
    value.remove_prefix(value.find_last_of(":)") + 1);
    if (!value.empty() && !std::isdigit(value[0]) && value[0] != '-') name = value;
  }
  return names;
}

size_t enums::Find(const Names& names, std::string_view name) {
  auto found = std::find(names.begin(), names.end(), name);
  if (name.empty() || found == names.end()) throw DataError("no value is named \"" + std::string(name) + '"');
  return size_t(found - names.begin());
}
