#pragma once
#include <functional>
#include <string>

#include "engine/input/hand.h"
#include "engine/time/calendar.h"

// The game as a player holds it: it can be started, looked at and touched, and nothing else. Where the game doesn't do
// what the player waits for, it throws std::runtime_error and says what is on the screen.
class Phone {
 public:
  explicit Phone(Engine& engine) : engine_(engine) {}

  // Quits the game if it runs, and starts it at this time. The same seed and saved game give the same day.
  void StartGame(DateTime now, uint64_t seed);

  // Targets are named as for Hand: "close", or "popup_qa/close" below an object of that name.
  static Ref<SceneObject> Find(const std::string& target);
  static bool Shows(const std::string& target) { return bool(Find(target)); }
  // Whether it is on the screen and nothing covers it.
  static bool Reaches(const std::string& target);

  // Waits until a finger reaches the target, taps it, and lets the screen settle.
  void Press(const std::string& target);
  void PressBack();
  // Draws a finger by so many pixels, and waits until what it has moved stands still.
  void Swipe(Vec2 from, Vec2 way);
  void Wait(double seconds) { menuHand_.Wait(seconds); }
  void WaitFor(const std::string& what, const std::function<bool()>& happened);
  // Repeats a step until its goal is reached, but not for ever.
  void RepeatUntil(const std::string& goal, const std::function<bool()>& reached, const std::function<void()>& step);
  // Presses a button that leads to another scene, and waits until that takes taps.
  void LeaveBy(const std::string& target);
  void SitOutAd();

  // For fights, at the full frame rate.
  Hand& hand() { return hand_; }

 private:
  void WaitForSceneAfter(const std::string& left);

  Engine& engine_;
  Hand hand_{engine_}, menuHand_{engine_, 1 / 20.0};
};
