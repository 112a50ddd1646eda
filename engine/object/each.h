#pragma once
#include <algorithm>
#include <vector>

// Calls each item of a list that may change meanwhile: what is taken out is not called, what comes in later may be.
// The call says whether to go on.
template <class T, class Call>
void ForEach(const std::vector<T*>& items, Call call) {
  for (size_t i = 0; i < items.size();) {
    T* item = items[i];
    if (!call(*item)) return;
    if (i < items.size() && items[i] == item) {
      ++i;
      continue;
    }
    auto moved = std::find(items.begin(), items.end(), item);
    if (moved != items.end()) i = size_t(moved - items.begin()) + 1;
  }
}
