#pragma once
#include <cstdio>
#include <set>
#include <string>

#include "engine/device/log.h"

// Silences the log, since some bosses log every hit, but prints each warning and error once.
inline void PrintOnlyProblems() {
  static std::set<std::string> printed;
  Log::SetOutput(false);
  Log::Listen([](Log::Kind kind, std::string_view text) {
    if (kind != Log::kInfo && printed.emplace(text).second)
      std::fprintf(stderr, "%.*s\n", int(text.size()), text.data());
  });
}
