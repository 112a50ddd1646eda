#pragma once
#include <string>
#include <vector>

#include "engine/data/vec.h"
#include "engine/object/ref.h"

// A finger on the screen; the mouse is finger 0. Positions are in pixels of the window, from its lower left corner.
struct Touch {
  enum Phase { kBegan, kMoved, kStill, kEnded, kCancelled };

  int finger = 0;
  Phase phase = kBegan;
  Vec2 position, moved;  // moved since the last frame
};

// The state of touches and keys in this frame. The window feeds it, and so do scripted tests.
class Input {
 public:
  static const std::vector<Touch>& Touches();
  // The oldest finger that is still down, or nullptr. A finger is still listed in the frame in which it lifts.
  static const Touch* Pointer();
  // Where the pointer is or was last.
  static Vec2 PointerPosition();

  // Whether the back key went down in this frame, and whether it is held.
  static bool BackPressed();
  static bool BackHeld();
  // While the owner lives, those two answer false: the key belongs to something that lies over the game, such as an ad.
  static void CaptureBack(Ref<Living> owner);
  static bool CapturedBackPressed();
  // Other keys by their name, such as "F" or "Left", for developers.
  static bool KeyPressed(const char* key);

  // ---- feeding input, for the window and for tests; takes effect in the next frame

  static void Down(int finger, Vec2 position);
  static void Move(int finger, Vec2 position);
  static void Up(int finger);
  static void Cancel(int finger);
  static void Key(const char* key, bool down);  // "Back" is the back key
  static void Text(const char* text);
  static void Compose(const char* text);
  // What was typed in this frame, and edits as "\b" and "\n".
  static const char* Typed();
  // What an input method still composes, such as a Korean syllable. It isn't typed yet, and may change.
  static const std::string& Composed();

 private:
  friend class Engine;
  static void BeginFrame();
  static void Reset();
};
