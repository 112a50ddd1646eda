#pragma once
#include "engine/object/behaviour.h"

// Maps a part of the world to the screen. Pixels count from the picture's lower left corner, as those of Input do.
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

// The picture being drawn, in the window or into a file. At least 720 x 1280 screen units fit on it, and 100 of them
// are one world unit; taller screens add height, wider ones add width.
class Screen {
 public:
  static Vec2 Pixels();
  static void SetPixels(Vec2 pixels);
  // The view of panels and their widgets: centred on the world's origin, and not moved by the camera.
  static View Panels();
};

// Centres the world view on its object's position. Without an active camera the view is centred on the origin.
class Camera : public Behaviour {
 public:
  float zoom = 1;
  Vec2 shake;  // offsets the picture, but not conversions between screen and world
  Colour background = Colour::Hex(0x05060f);

  // The first active camera.
  static Ref<Camera> Main();
  // What the main camera sees; converts between screen and world.
  static View MainView();

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(zoom, shake, background)
};
