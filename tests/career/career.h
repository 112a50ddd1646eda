#pragma once
#include <functional>

#include "tests/career/flight.h"
#include "tests/career/phone.h"
#include "tests/career/record.h"

// A player who plays the Normal campaign through the real screens, offline, and buys nothing for money. They read the
// saved game where a person would read the screen, but change it only by tapping and flying.
//
// A world takes them two days. They keep nothing in mind from one world to the next, so a career can go on from a save
// that was kept at the start of a world.
class Career {
 public:
  Career(Engine& engine, int seed) : phone_(engine), seed_(seed) {}

  // The saved game must stand at the world's first level. Throws where the player can't go on.
  WorldRecord PlayWorld(int world);

  // Called after each flight, with the name of its level.
  std::function<void(const std::string& level, const Flight& flight)> onFlight;

 private:
  struct Level {
    int number;
    bool isExtra = false;
  };
  // The items that the player takes along, as far as they have them.
  enum class Items { None, PowerUp, All };

  void BeginDay(int day);
  void FollowTutorial();
  void GoToMap();

  void Beat(int level);
  void TryExtraLevels();
  void ReplayForStarChest();
  void Replay(int level);

  Flight Play(Level level, Items items);
  void Shop();
  void Choose(Items items);
  void LeaveResult(const Flight& flight);

  void ScrollTo(int level);
  void OpenPopupOf(Level level);

  Phone phone_;
  int seed_;
  WorldRecord record_;
};
