#pragma once
#include <string>

// A text with the value wherever its mark stands: Filled("%{percent}% off", "percent", "30") is "30% off".
inline std::string Filled(std::string text, const std::string& name, const std::string& value) {
  std::string mark = "%{" + name + "}";
  for (size_t at = 0; (at = text.find(mark, at)) != std::string::npos; at += value.size())
    text.replace(at, mark.size(), value);
  return text;
}
