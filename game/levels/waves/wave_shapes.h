#pragma once
#include <string>

#include "engine/data/vec.h"

// A formation: where the enemies of a group start, relative to each other.
struct WaveShape {
  const char* name;
  // The start of enemy i of `count`, in steps between neighbours: sideways, and behind the first.
  Vec2 (*place)(int i, int count);
  float step = 1;          // units between neighbours
  float gap = 0;           // seconds between two; at 0 they come together
  bool bothSides = false;  // every second one comes from the other side of the screen, along the mirrored path

  // The centre of the formation.
  Vec2 Middle(int count) const;
  // How far it reaches to either side and behind its first enemy, in steps.
  Vec2 Reach(int count) const;

  // nullptr for an unknown name.
  static const WaveShape* Find(const std::string& name);
  static std::string Names();
};
