#pragma once
#include <span>

#include "engine/data/colour.h"
#include "engine/data/vec.h"
#include "engine/draw/picture.h"

// What everything visible draws on, in world units. It gathers triangles and hands them to the screen in as few calls
// as the pages and clips of neighbours allow; light that adds to what lies below needs no call of its own.
class Canvas {
 public:
  struct Corner {
    Vec2 at, uv;
    Colour colour;
  };

  // The camera's view; sets how world units become pixels.
  virtual Rect View() const = 0;
  virtual float PixelsPerUnit() const = 0;

  // A picture filling a rectangle of an object's space. Light adds to what lies below.
  void Draw(const Picture& picture, const Transform& place, Rect area, Colour tint = {}, bool light = false);
  // Any triangles with one page of the atlas, three corners each; the colours of light have been marked by AsLight.
  virtual void Triangles(int page, std::span<const Corner> corners) = 0;
  static Colour AsLight(Colour colour);

  // Only what lies inside is drawn until the matching PopClip; clips narrow each other. In world units, upright.
  virtual void PushClip(Rect area) = 0;
  virtual void PopClip() = 0;

 protected:
  ~Canvas() = default;
};
