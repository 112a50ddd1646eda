#pragma once
#include <algorithm>
#include <type_traits>
#include <vector>

// Calls each item of a list that may change meanwhile: what is taken out is not called, what comes in later may be.
// A call that returns a bool says whether to go on.
template <class T, class Call>
void ForEach(const std::vector<T*>& items, Call call) {
  for (size_t i = 0; i < items.size();) {
    T* item = items[i];
    if constexpr (std::is_void_v<decltype(call(*item))>)
      call(*item);
    else if (!call(*item))
      return;
    if (i < items.size() && items[i] == item) {
      ++i;
      continue;
    }
    auto moved = std::find(items.begin(), items.end(), item);
    if (moved != items.end()) i = size_t(moved - items.begin()) + 1;
  }
}
