#pragma once
#include <vector>

#include "engine/draw/sprite.h"

// Layers of a map that follow its scrolling, each at its own pace, and pictures that scroll by themselves.

class ParallaxObject : public Behaviour {
 public:
  float speed = 0;
  // The map has scrolled so far.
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

// A planet that comes in again on the other side, by a distance, once it is beyond a height.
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

// A picture that scrolls without end, the same at the same time of a run.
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

// Makes its object as high as the screen is, where 720 units are its width.
class ScrollBackground : public Behaviour {
 public:
  void OnCreated() override;
};
