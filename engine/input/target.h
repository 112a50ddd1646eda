#pragma once
#include <string>

#include "engine/object/object.h"
#include "engine/object/scene.h"

// The object that a scripted player means by "Play", or by "Settings/Close" below one of that name. The first name is
// that of an active object; what is found below it may be inactive.
inline Ref<SceneObject> FindTarget(const std::string& target) {
  size_t slash = target.find('/');
  Ref<SceneObject> first = Scenes::Find(target.substr(0, slash));
  return first && slash != target.npos ? first->FindPath(target.substr(slash + 1)) : first;
}
