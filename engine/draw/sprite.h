#pragma once
#include "engine/draw/tinted.h"
#include "engine/draw/visual.h"

// A picture in the world: a ship, a bullet, a planet. If the drawing has a light twin, its lamps and tubes glow over
// it, gently pulsing.
class Sprite : public Visual, public Tinted {
 public:
  PictureName picture;
  Colour tint;  // what goes beyond 1 lights the picture up
  Vec2 size;    // in world units; as large as it was drawn when zero
  bool flipX = false, flipY = false;
  float glow = 1;      // strength of the light twin
  float pulse = 0.2f;  // the share of it that comes and goes
  // Only this part is shown, in shares of the picture from its lower left corner: a bar at 40 % ends at 0.4.
  Rect clip{{0, 0}, {1, 1}};

  Colour colour() const override { return tint; }
  void SetColour(Colour colour) override { tint = colour; }
  void SetPicture(const PictureName& shown) override { picture = shown; }

  void OnCreated() override;
  void Draw(Canvas& canvas) override;
  Rect Bounds() const override { return object().world().Around(Area()); }
  // In the object's own space.
  Rect Area() const;

 private:
  void DrawPart(Canvas& canvas, const Picture& shown, Colour colour, bool light = false) const;

  float phase_ = 0;

  FIELDS_AND(Visual, picture, tint, size, flipX, flipY, glow, pulse)
};

// A picture repeated over an area, such as the stars that drift by. It must join itself above and below; every second
// column is mirrored, so that it needn't at its sides. The offset counts in pictures: at 0, 0.5 they have come half
// their height down. With a speed it moves by itself.
class TiledSprite : public Visual, public Tinted {
 public:
  PictureName picture;
  Colour tint;
  Vec2 size;        // of the area, in world units, around the object; all that one sees when zero
  float scale = 1;  // of each picture
  Vec2 offset;
  Vec2 speed;  // of the offset, a second

  Colour colour() const override { return tint; }
  void SetColour(Colour colour) override { tint = colour; }
  void SetPicture(const PictureName& shown) override { picture = shown; }

  // How far it moves with an offset of 1.
  float PictureHeight() const;

  void OnFrame() override;
  void Draw(Canvas& canvas) override;
  Rect Bounds() const override { return object().world().Around(Area(Camera::MainView())); }

 private:
  Rect Area(const View& view) const;

  FIELDS_AND(Visual, picture, tint, size, scale, offset, speed)
};
