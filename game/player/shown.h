#pragma once
#include "engine/object/behaviour.h"

// Keeps an object active until the end of the scope, however a routine ends. A missing object is allowed.
//
//   Shown shield(shieldObject);
//   co_await RealSeconds(5);
class [[nodiscard]] Shown {
 public:
  explicit Shown(Ref<SceneObject> object)
      : hide_([object] {
          if (object) object->SetActive(false);
        }) {
    if (object) object->SetActive(true);
  }

 private:
  AtEnd hide_;
};
