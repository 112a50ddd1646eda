#pragma once
#include "engine/object/statics.h"

// Static variables that belong to the account which plays: its clan, friends, boards and matches. Listed in
// ACCOUNT_STATICS(...) in place of STATICS, they return to their start values when another account takes over.
class AccountMemory {
 public:
  static void Forget() { Statics::Reset(kGroup); }

  template <class... Variables>
  static bool Register(Variables&... variables) {
    return Statics::RegisterFor(kGroup, variables...);
  }

 private:
  static constexpr const char* kGroup = "account";
};

#define ACCOUNT_STATICS(first, ...) \
  [[maybe_unused]] static inline const bool statics_##first = AccountMemory::Register(first __VA_OPT__(, ) __VA_ARGS__);
