#pragma once
#include <cstddef>
#include <cstdint>
#include <vector>

// The enabled behaviours of one type, in the order in which they were enabled. Each stores its index in listed_, from
// 1. Removal leaves a null entry, so the list may change while it is iterated.
template <class T>
class Roster {
 public:
  void Enter(T& item) {
    if (holes_ > 64 && holes_ * 2 > items_.size() && !walks_) CloseHoles();
    items_.push_back(&item);
    item.listed_ = uint32_t(items_.size());
  }
  void Leave(T& item) {
    if (!item.listed_) return;
    items_[item.listed_ - 1] = nullptr;
    item.listed_ = 0;
    ++holes_;
  }
  template <class Action>
  void ForEach(Action action) {
    ++walks_;
    for (size_t i = 0, count = items_.size(); i < count; ++i) {
      if (items_[i]) action(*items_[i]);
    }
    --walks_;
  }

 private:
  void CloseHoles() {
    std::erase(items_, nullptr);
    holes_ = 0;
    for (size_t i = 0; i < items_.size(); ++i) items_[i]->listed_ = uint32_t(i + 1);
  }

  std::vector<T*> items_;
  size_t holes_ = 0;
  int walks_ = 0;
};
