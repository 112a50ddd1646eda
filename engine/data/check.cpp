#include "engine/data/check.h"

#include <algorithm>
#include <exception>

namespace {

std::vector<ContentCheck::Check>& Checks() {
  static std::vector<ContentCheck::Check> checks;
  return checks;
}

}  // namespace

bool ContentCheck::Add(Check check) {
  Checks().push_back(std::move(check));
  return true;
}

std::vector<std::string> ContentCheck::Run() {
  std::vector<std::string> problems;
  for (const Check& check : Checks()) {
    try {
      check([&](const std::string& problem) { problems.push_back(problem); });
    } catch (const std::exception& error) {
      problems.push_back(error.what());
    }
  }
  // A broken file causes an error in every file that uses it; only the original error is reported.
  auto isEcho = [all = problems](const std::string& problem) {
    return std::any_of(all.begin(), all.end(), [&](const std::string& other) {
      return other.size() < problem.size() && problem.ends_with(other);
    });
  };
  std::erase_if(problems, isEcho);
  return problems;
}
