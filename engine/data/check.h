#pragma once
#include <functional>
#include <string>
#include <vector>

// Validates all content; the tests run it. Each file type registers a check that loads every file of that type and
// reports errors with the file, the position and what was expected.
class ContentCheck {
 public:
  using Report = std::function<void(const std::string& problem)>;
  using Check = std::function<void(const Report& report)>;

  // Call it in the .cpp file that reads the file type: static const bool checked = ContentCheck::Add(...);
  static bool Add(Check check);
  static std::vector<std::string> Run();
};
