#pragma once
#include <vector>

class SceneObject;

// All root objects: those of the active scene, those that survive scene changes, and the never-active examples of
// templates.
namespace world {

extern std::vector<SceneObject*> roots, kept, examples;

// Drops the list of templates that data has defined inline. Each level brings hundreds of its own.
void ForgetInlineTemplates();

}  // namespace world
