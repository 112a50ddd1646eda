#pragma once
#include "engine/object/behaviour.h"

// A part of the world laid over the screen. Pixels count from the window's lower left corner, as those of Input do.
struct View {
  Vec2 middle;
  Vec2 pixels{720, 1280};
  float pixelsPerUnit = 100;

  constexpr Rect Area() const {
    Vec2 half = pixels / (2 * pixelsPerUnit);
    return {middle - half, middle + half};
  }
  constexpr Vec2 ToWorld(Vec2 pixel) const { return middle + (pixel - pixels / 2) / pixelsPerUnit; }
  constexpr Vec2 ToPixels(Vec2 world) const { return (world - middle) * pixelsPerUnit + pixels / 2; }
  constexpr bool operator==(const View&) const = default;
};

// The window's inside, or the picture being drawn. At least 720 x 1280 units fit on it, 100 of them one world unit;
// taller screens add height, wider ones width.
class Screen {
 public:
  static Vec2 Pixels();
  static void SetPixels(Vec2 pixels);
  // Where panels and their widgets lie: around the world's origin, whatever the camera does.
  static View Panels();
};

// The eye on the world: it looks at its object's place. Without an active camera one sees the world around its origin.
class Camera : public Behaviour {
 public:
  float zoom = 1;
  Vec2 shake;  // moves what is seen, not what the conversions say
  Colour background = Colour::Hex(0x05060f);

  // The first active one.
  static Ref<Camera> Main();
  // What the main camera sees; converts between screen and world.
  static View MainView();

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(zoom, shake, background)
};
