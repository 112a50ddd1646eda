#pragma once
#include <vector>

class SceneObject;

// The root objects there are: of the active scene, those that outlive it, and the examples of templates, which are
// never active.
namespace world {

extern std::vector<SceneObject*> roots, kept, examples;

}  // namespace world
