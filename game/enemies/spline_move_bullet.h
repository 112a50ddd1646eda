#pragma once
#include <vector>

#include "engine/object/template.h"
#include "engine/world/path_mover.h"

// The path mover of a bullet: the caller sets a path, then starts it.
class SplineMoveBullet : public PathMover {
 public:
  Ref<Path> pathContainer;

  void StartMove();

  FIELDS_AND(PathMover, pathContainer)
  OPERATIONS_AND(PathMover, StartMove)
};

// A bullet that wanders along one of its paths, which lie fixed in the world and must end outside the screen. Its
// picture, the first child, stays upright. It vanishes with the campaign's boss.
class RandomMove : public Behaviour {
 public:
  std::vector<Template> listPathRandom;

  void OnEnabled() override;
  void OnStep() override;

  FIELDS(listPathRandom)

 private:
  float startRotate = 0;
};

// Keeps a bullet's picture upright however the bullet turns.
class RotationBullet : public Behaviour {
 public:
  Ref<SceneObject> bulletChild;  // by default the first child

  void OnEnabled() override;
  void OnLateFrame() override { bulletChild->SetAngle(-startTranform); }

  FIELDS(bulletChild)

 private:
  float startTranform = 0;  // the bullet's angle when it was activated
};
