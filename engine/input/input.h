#pragma once
#include <vector>

#include "engine/data/vec.h"

// A finger on the screen; the mouse is finger 0. Positions are in pixels of the window, from its lower left corner.
struct Touch {
  enum Phase { kBegan, kMoved, kStill, kEnded, kCancelled };

  int finger = 0;
  Phase phase = kBegan;
  Vec2 position, moved;  // moved since the last frame
};

// What the player does, as it stands in this frame. The window feeds it; so do scripted plays.
class Input {
 public:
  static const std::vector<Touch>& Touches();
  // The first finger that came down and is still there, else none. In the frame in which it leaves it is still there.
  static const Touch* Pointer();
  // Where the pointer is or was last.
  static Vec2 PointerPosition();

  // The back key or button: went down in this frame; is down.
  static bool BackPressed();
  static bool BackHeld();
  // Other keys by their name, such as "F" or "Left", for developers.
  static bool KeyPressed(const char* key);

  // ---- for the window and for plays; takes effect in the next frame

  static void Down(int finger, Vec2 position);
  static void Move(int finger, Vec2 position);
  static void Up(int finger);
  static void Cancel(int finger);
  static void Key(const char* key, bool down);  // "Back" is the back key
  static void Text(const char* text);
  // What was typed in this frame, and edits as "\b" and "\n".
  static const char* Typed();

 private:
  friend class Engine;
  static void BeginFrame();
  static void Reset();
};
