#pragma once
#include <functional>
#include <string>

#include "engine/data/vec.h"
#include "engine/object/ref.h"

class Engine;
class SceneObject;

// A scripted player for tests and screenshots: it moves one finger, and runs the game at a fixed frame rate.
//
// A target is the name of an active object ("Play", or "Settings/Close" below one of that name), or a point of the
// screen in units from its lower left corner ("360,200"). An unknown target throws DataError.
class Hand {
 public:
  explicit Hand(Engine& engine, double step = 1 / 60.0) : engine_(engine), step_(step) {}

  void Wait(double seconds);
  // Runs frames until the test holds; returns false if it doesn't within `atMost` seconds.
  bool WaitUntil(const std::function<bool()>& test, double atMost);

  // Another tap at the same place within 0.3 s is the second half of a double tap (see TouchArea).
  void Tap(const std::string& target);
  void Hold(const std::string& target, double seconds);
  void Drag(const std::string& from, const std::string& to, double seconds = 0.3);
  void Back();
  // Types into the text field that has the focus; "\n" is the enter key, "\b" deletes a character.
  void Type(const std::string& text);

  // A finger that stays down between calls.
  void Down(const std::string& target);
  void MoveTo(const std::string& target, double seconds);
  void Up();

  // Runs a command given as text: "tap Play", "hold Fire 2", "drag Ship 360,900 0.5", "down Ship", "move 100,100 1",
  // "up", "back", "type two words", "wait 3".
  void Do(const std::string& order);

 private:
  Vec2 Find(const std::string& target) const;

  Engine& engine_;
  double step_;
  Vec2 finger_;
};
