#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/data/fields.h"

namespace tables {

// "RankSheet" for RankSheet.
template <class Table>
std::string NameOf() {
  std::string_view text = __PRETTY_FUNCTION__;  // "... [with Table = RankSheet; ..."
  text.remove_prefix(text.find("Table = ") + 8);
  return std::string(text.substr(0, text.find_first_of(";]")));
}

// The first column of a row.
template <class Key, class Row>
Key KeyOf(const Row& row) {
  std::optional<Key> key;
  Row::EachField(row, [&](const char*, const auto& column) {
    if constexpr (std::is_same_v<decltype(column), const Key&>) {
      if (!key) key = column;
    }
  });
  return *key;
}

}  // namespace tables

// A table of tuning data, keyed by its first column. Rows never move, so callers may keep references to them. Most
// tables are their own row type; some share one.
template <class Sheet, class KeyType = int32_t, class RowType = Sheet>
class Table {
 public:
  using Key = KeyType;
  using Row = RowType;

  // An unknown key is an error.
  static const Row& Get(const Key& key) {
    auto found = rows.find(key);
    if (found == rows.end()) throw DataError(tables::NameOf<Sheet>() + " has no row " + fields::KeyText(key));
    return found->second;
  }
  static const std::map<Key, Row>& GetDictionary() { return rows; }

 protected:
  friend struct Deserializer;
  static inline std::map<Key, Row> rows;
};
