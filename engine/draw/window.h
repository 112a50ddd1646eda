#pragma once
#include <string>

#include "engine/draw/canvas.h"

// The one window, and the graphics context behind it.
class Window {
 public:
  static void Open(const std::string& title, Rect place);
  // Opens a hidden window that needs no display, for drawing into files.
  static void OpenHidden();
  static bool IsOpen();
  static void Close();

  // Paints a frame, unless it looks the same as the last one. Returns whether it did.
  static bool Show(const Canvas& canvas);
  // The system has uncovered or resized the window, so the next frame is painted in any case.
  static void Repaint();
  // How fast frames are shown: at most so many a second, and with vertical sync no faster than the display.
  static void SetFrameRate(int mostPerSecond, bool verticalSync);
  static int mostFramesPerSecond();
  // The part of a window of this size that shows the game. Its shape stays between 3:4 and 9:21; black bars fill the
  // rest.
  static Rect PictureArea(Vec2 inside);
  // The size of the picture area, in pixels.
  static Vec2 Pixels();
  // The size of the whole window in the units of mouse events, which on a high-density display are not pixels.
  static Vec2 Size();
  // Converts a point of the window, from (0, 0) at its upper left to (1, 1), to pixels of the picture as Input counts
  // them.
  static Vec2 ToPixels(Vec2 share);
  // Converts an area of the picture to the units of mouse events, which count from the upper left.
  static Rect FromPixels(const Rect& area);
};

// Draws the current scene into a PNG file, with or without a window. Run the scene's frames at this size first (see
// Screen::SetPixels), because widgets are laid out during frames. Throws DataError on failure.
void DrawToFile(const std::string& path, int width, int height);
