#pragma once
#include "engine/draw/sprite.h"

// What one sees of a ship: its picture and the fire of its engines. It leans into turns, the fire grows as the ship
// speeds up, and it blinks after a hit.
class ShipBody : public Behaviour {
 public:
  void SetPicture(const PictureName& picture) { Get<Sprite>()->picture = picture; }
  void SetBlinking(bool blinks);

  void OnEnabled() override;
  void OnAnimation() override;

  FIELDS(flames)

 private:
  Ref<SceneObject> flames;
  Vec2 before_;    // where it was in the last frame
  Vec2 velocity_;  // smoothed, in units a second
  Colour colour_;  // while it does not blink
};
