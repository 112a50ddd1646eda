#pragma once
#include "engine/draw/sprite.h"

// The look of a ship: its picture and its engine flames. It leans into turns, the flames grow as it speeds up, and it
// blinks after a hit.
class ShipBody : public Behaviour {
 public:
  void SetPicture(const PictureName& picture) { Get<Sprite>()->picture = picture; }
  void SetBlinking(bool blinks);
  // For a ship that nothing can hit.
  void HideCore() { core->SetActive(false); }

  void OnEnabled() override;
  void OnAnimation() override;

  FIELDS(flames, core)

 private:
  Ref<SceneObject> flames;
  Ref<SceneObject> core;  // the bright dot that marks the hit box
  Vec2 before_;           // where it was in the last frame
  Vec2 velocity_;         // smoothed, in units a second
  Colour colour_;         // its colour when it is not blinking
};
