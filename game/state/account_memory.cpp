#include "game/state/account_memory.h"

#include <vector>

namespace {

// Filled while static variables are initialised, in any order of files.
std::vector<std::function<void()>>& Restorers() {
  static std::vector<std::function<void()>> restorers;
  return restorers;
}

}  // namespace

void AccountMemory::AtForget(std::function<void()> restore) { Restorers().push_back(std::move(restore)); }

void AccountMemory::Forget() {
  for (const auto& restore : Restorers()) restore();
}
