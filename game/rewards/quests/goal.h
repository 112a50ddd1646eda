#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "game/frame/game_context.h"

// A counter on its way to a target: what quests and achievements have in common.
struct Goal {
  const char *icon = "", *term = "";
  int32_t reached = 0, target = 1;
  bool done = false;

  // Above 1 when the counter has passed the target.
  float Ratio() const { return float(reached) / float(std::max(target, 1)); }
  float SortKey() const { return done ? -1 : Ratio(); }
  // "240/1.500"
  std::string ProgressText() const {
    return GameContext::FormatNumber(reached) + '/' + GameContext::FormatNumber(target);
  }
};

// The furthest goal comes first, those that are done last.
template <class Element>
void SortByProgress(std::vector<Element>& elements) {
  for (auto place = elements.begin(); place != elements.end(); ++place) {
    for (auto later = place + 1; later != elements.end(); ++later) {
      if (later->SortKey() > place->SortKey()) std::iter_swap(place, later);
    }
  }
}
