#pragma once
#include <string>

#include "engine/data/vec.h"

// How the enemies of a group stand to each other when they come.
struct WaveShape {
  const char* name;
  // Where the i-th of so many begins, counted in steps between neighbours: to the side, and behind the first.
  Vec2 (*place)(int i, int count);
  float step = 1;          // units between neighbours
  float gap = 0;           // seconds between two; at 0 they come together
  bool bothSides = false;  // every second one comes from the other side of the screen, along the mirrored path

  // The middle of them all.
  Vec2 Middle(int count) const;

  // None when there is no such shape.
  static const WaveShape* Find(const std::string& name);
  static std::string Names();
};
