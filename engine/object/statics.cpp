#include "engine/object/statics.h"

#include <vector>

namespace {

struct StartValue {
  std::string_view group;
  void* variable;
  const void* start;
  void (*restore)(void* to, const void* start);
};

// Both lists are filled while static variables are initialised, in any order of files. The start values last until the
// program ends.
std::vector<StartValue>& StartValues() {
  static auto& values = *new std::vector<StartValue>;
  return values;
}

std::vector<void (*)()>& Starters() {
  static std::vector<void (*)()> starters;
  return starters;
}

}  // namespace

void Statics::Keep(const char* group, void* variable, const void* start, void (*restore)(void*, const void*)) {
  StartValues().push_back({group, variable, start, restore});
}

bool Statics::AtStart(void (*function)()) {
  Starters().push_back(function);
  return true;
}

void Statics::Reset(std::string_view group) {
  for (const StartValue& each : StartValues()) {
    if (group.empty() || each.group == group) each.restore(each.variable, each.start);
  }
}

void Statics::Start() {
  for (auto function : Starters()) function();
}
