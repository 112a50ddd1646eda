#pragma once
#include <vector>

#include "engine/draw/sprite.h"

// Layers of a map that follow its scrolling, each at its own pace, and pictures that scroll by themselves.

class ParallaxObject : public Behaviour {
 public:
  float speed = 0;
  // Called with the map's scroll offset.
  virtual void DoParalax(Vec2 offset) = 0;

  FIELDS(speed)
};

class ParallaxSceneObject : public ParallaxObject {
 public:
  void DoParalax(Vec2 offset) override { SetPosition(position() + offset * speed); }
};

// Moves the picture, not its object.
class ParallaxMaterial : public ParallaxObject {
 public:
  void OnCreated() override { render = Get<TiledSprite>(); }
  void DoParalax(Vec2 offset) override { render->offset += offset * speed; }

 private:
  Ref<TiledSprite> render;
};

// The layers of one map.
class ParallaxScrollController : public Behaviour {
 public:
  std::vector<Ref<ParallaxObject>> parallaxObjects;
  FIELDS(parallaxObjects)
};

// A planet that jumps back by a fixed distance once it has scrolled past a given height.
class ParallaxPlanet : public Behaviour {
 public:
  float speed = 1;
  Ref<SceneObject> targetResetPosition;

  void DoParallaxUp(Vec2 offset, float offsetPointY, float distance);
  void DoParallaxDown(Vec2 offset, float offsetPointY, float distance);
  void ResetPosition() { SetPosition(targetResetPosition->position()); }

  FIELDS(speed, targetResetPosition)
  OPERATIONS(ResetPosition)
};

// A picture that scrolls endlessly; its offset depends only on the time since the program started.
class scrolling_texture : public Behaviour {
 public:
  float scrollSpeed = 0.9f, scrollSpeed2 = 0.9f;  // down and to the side
  FIELDS(scrollSpeed, scrollSpeed2)

  void OnStep() override;
};

// A picture that scrolls until a finger holds it.
class ParallaxStopWhenTapScreen : public Behaviour {
 public:
  float speed = 0;  // pictures a second

  void OnFrame() override;
  void OnPress(bool isPressed) { isStop = isPressed; }

  FIELDS(speed, render)
  OPERATIONS(OnPress)

 private:
  Ref<TiledSprite> render;
  bool isStop = false;
};

// Scales its object to the height of the screen, taking the screen's width as 720 units.
class ScrollBackground : public Behaviour {
 public:
  void OnCreated() override;
};
