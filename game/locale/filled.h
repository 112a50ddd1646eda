#pragma once
#include <string>

// A text with the value in place of its mark: Filled("%{percent}% off", "percent", "30") is "30% off".
inline std::string Filled(std::string text, const std::string& name, const std::string& value) {
  std::string mark = "%{" + name + "}";
  if (size_t at = text.find(mark); at != std::string::npos) text.replace(at, mark.size(), value);
  return text;
}
