#include "engine/object/statics.h"

#include <vector>

namespace {

// Both lists are filled while static variables are initialised, in any order of files.
std::vector<std::function<void()>>& Restorers() {
  static std::vector<std::function<void()>> restorers;
  return restorers;
}

std::vector<void (*)()>& Starters() {
  static std::vector<void (*)()> starters;
  return starters;
}

}  // namespace

void Statics::AtReset(std::function<void()> restore) { Restorers().push_back(std::move(restore)); }

bool Statics::AtStart(void (*function)()) {
  Starters().push_back(function);
  return true;
}

void Statics::Reset() {
  for (const auto& restore : Restorers()) restore();
}

void Statics::Start() {
  for (auto function : Starters()) function();
}
