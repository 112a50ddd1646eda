#pragma once
#include <algorithm>
#include <vector>

#include "engine/data/random.h"
#include "engine/object/object.h"

// Helpers for reordering lists, and for finding the children of a list row by name.
struct VuroUtils {
  // The others keep their order.
  template <class T>
  static void MoveAnItemToEnd(std::vector<T>& list, int index) {
    std::rotate(list.begin() + index, list.begin() + index + 1, list.end());
  }
  template <class T>
  static void MoveAnItemToFront(std::vector<T>& list, int index) {
    std::rotate(list.begin(), list.begin() + index, list.begin() + index + 1);
  }
  template <class T>
  static void Shuffle(std::vector<T>& array) {
    Random::Shuffle(array);
  }

  // Direct children only.
  static Ref<SceneObject> FindChild(const SceneObject& parent, Name name) { return parent.FindChild(name); }
  static std::vector<Ref<SceneObject>> FindChildren(const SceneObject& parent, Name name) {
    std::vector<Ref<SceneObject>> found;
    for (SceneObject* child : parent.children()) {
      if (child->name() == name) found.push_back(child);
    }
    return found;
  }
};
