#pragma once
#include <functional>
#include <string>
#include <vector>

// The check of all content, which the tests run: each kind of file has its own, which loads every such file and names
// what doesn't fit, with file, place and what was expected.
class ContentCheck {
 public:
  using Report = std::function<void(const std::string& problem)>;
  using Check = std::function<void(const Report& report)>;

  // In the .cpp file that reads the kind: static const bool checked = ContentCheck::Add(...);
  static bool Add(Check check);
  static std::vector<std::string> Run();
};
