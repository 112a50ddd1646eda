#pragma once
#include "engine/draw/tinted.h"
#include "engine/draw/visual.h"

// A picture in the world: a ship, a bullet, a planet. If the drawing has a glow layer (NAME_light), that is drawn over
// it, gently pulsing.
class Sprite : public Visual, public Tinted {
 public:
  PictureName picture;
  Colour tint;  // channels above 1 brighten the picture
  Vec2 size;    // in world units; zero uses the picture's own size
  bool flipX = false, flipY = false;
  float glow = 1;      // strength of the glow layer
  float pulse = 0.2f;  // the fraction of the glow that pulses
  // Only this part is shown, in fractions of the picture from its lower left corner: a bar at 40 % ends at 0.4.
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

// A picture tiled over an area, such as the scrolling stars. It must tile seamlessly top to bottom; every second column
// is mirrored, so its sides need not match. The offset is in tiles: 0, 0.5 moves them down by half their height. With a
// speed it scrolls by itself.
class TiledSprite : public Visual, public Tinted {
 public:
  PictureName picture;
  Colour tint;
  Vec2 size;        // of the area, in world units, centred on the object; zero fills the view
  float scale = 1;  // of each tile
  Vec2 offset;
  Vec2 speed;  // change of the offset per second

  Colour colour() const override { return tint; }
  void SetColour(Colour colour) override { tint = colour; }
  void SetPicture(const PictureName& shown) override { picture = shown; }

  // The height of one tile, which is how far an offset of 1 moves it.
  float PictureHeight() const;

  void OnFrame() override;
  void Draw(Canvas& canvas) override;
  Rect Bounds() const override { return object().world().Around(Area(Camera::MainView())); }

 private:
  Rect Area(const View& view) const;

  FIELDS_AND(Visual, picture, tint, size, scale, offset, speed)
};
