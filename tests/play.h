#pragma once
#include <gtest/gtest.h>

#include <string>
#include <type_traits>
#include <vector>

#include "engine/data/enums.h"
#include "engine/input/hand.h"
#include "engine/object/engine.h"

// Failed tests print the values of an enum class by name.
template <class E>
requires(std::is_enum_v<E> && !std::is_convertible_v<E, int>) void PrintTo(const E& value, std::ostream* out) {
  const std::string_view name = EnumName(value);
  name.empty() ? *out << int64_t(value) : *out << name;
}

// A play: a scripted player in a running game, with a fixed clock and a fixed seed.
//
//   TEST_F(Play, PauseStopsTheLevel) {
//     Open("Level1");
//     hand.Wait(5);
//     hand.Tap("objectButtonPause");
//     EXPECT_EQ(Time::Scale(), 0);
//   }
//
// Every test starts with an empty save and fresh static state. An exception in the game fails the play, unless it was
// expected.
class Play : public testing::Test {
 public:
  Play();
  ~Play() override;

  // Loads a scene and plays its first frames.
  void Open(const std::string& scene);
  // Ends the program and starts it again on the same save, with its first scene or another one. After Quit everything
  // is saved; after Crash only what had been written to the disk by then.
  enum Exit { Quit, Crash };
  void Restart(Exit exit = Quit, const std::string& scene = "LoadStart");
  // Expects exceptions whose log entry contains this text.
  void ExpectException(const std::string& text) { expected_.push_back(text); }
  // Whether the log so far has an entry that contains this text.
  bool Logged(const std::string& text) const;

  Engine engine;
  Hand hand{engine};

 private:
  std::vector<std::string> expected_, log_;
  int listener_;
};
