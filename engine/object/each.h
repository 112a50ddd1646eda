#pragma once
#include <algorithm>
#include <type_traits>
#include <vector>

// Calls each item of a list that may change during the loop: removed items are not called, added ones may be. A call
// that returns false ends the loop.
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
