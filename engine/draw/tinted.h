#pragma once
#include "engine/data/colour.h"
#include "engine/draw/picture.h"

// The interface of anything that has a colour and usually a picture: world sprites and widgets. Tweens, animators and
// frame animations change both through it.
class Tinted {
 public:
  virtual Colour colour() const = 0;
  virtual void SetColour(Colour colour) = 0;
  virtual void SetPicture(const PictureName& picture) {}

 protected:
  ~Tinted() = default;
};
