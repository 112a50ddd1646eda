#pragma once
#include <string>

#include "engine/draw/canvas.h"

// The one window, and the graphics context behind it.
class Window {
 public:
  static void Open(const std::string& title, Vec2 size);
  // Without a display: for pictures only.
  static void OpenHidden();
  static bool IsOpen();
  static void Close();

  static void Show(const Canvas& canvas);
  // Its inside, in pixels.
  static Vec2 Pixels();
  // From where the mouse stands or a finger touches to pixels, counted as Input does.
  static Vec2 ToPixels(Vec2 point);
};

// Draws the current scene into a PNG file, with or without a window. The scene should have run its frames with this
// size already (see Screen::SetPixels), for widgets find their places then. Throws DataError when it can't.
void DrawToFile(const std::string& path, int width, int height);
