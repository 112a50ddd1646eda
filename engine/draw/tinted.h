#pragma once
#include "engine/data/colour.h"
#include "engine/draw/picture.h"

// Whatever shows a colour, and mostly a picture: world sprites, widgets. Tweens, animators and frame animations change
// both through here.
class Tinted {
 public:
  virtual Colour colour() const = 0;
  virtual void SetColour(Colour colour) = 0;
  virtual void SetPicture(const PictureName& picture) {}

 protected:
  ~Tinted() = default;
};
