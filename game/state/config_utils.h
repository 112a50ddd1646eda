#pragma once
#include <charconv>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/data/fields.h"

// The text form of tables: lines end in CR LF, cells in tabs, list items in commas.
struct ConfigUtils {
  // The cells of each line, headings included.
  static std::vector<std::vector<std::string>> ParseConfig(const std::string& cfg);

  // An empty cell and "0" both parse as an empty list.
  template <class Parse>
  static auto ParseArray(const std::string& cfg, Parse parse) {
    std::vector<decltype(parse(cfg))> items;
    if (cfg.empty() || cfg == "0") return items;
    for (const std::string& piece : Split(cfg, ",")) items.push_back(parse(piece));
    return items;
  }

  template <class T>
  static T ParseCell(const std::string& cell) {
    if constexpr (std::is_same_v<T, std::string>) {
      return cell;
    } else if constexpr (fields::kIsList<T>) {
      return ParseArray(cell, ParseCell<typename T::value_type>);
    } else if constexpr (std::is_same_v<T, bool>) {
      return ParseBool(cell);
    } else {
      T value{};
      auto [end, error] = std::from_chars(cell.data(), cell.data() + cell.size(), value);
      if (error != std::errc() || end != cell.data() + cell.size())
        throw DataError('"' + cell + "\" is no number that fits");
      return value;
    }
  }

 private:
  static std::vector<std::string> Split(const std::string& text, const std::string& at);
  static bool ParseBool(const std::string& cell);
};
