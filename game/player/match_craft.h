#pragma once
#include "engine/data/vec.h"
#include "engine/object/event.h"

// What the own craft does in an online match, told to the match channel, which passes it on to the partner.
struct MatchCraft {
  static inline Event<> OnReady;         // it has flown in
  static inline Event<Vec2> OnMoved;     // two against two only, as all below
  static inline Event<int> OnHit;        // with the lives left
  static inline Event<int> OnPowerUp;    // with the levels gained
  static inline Event<int> OnSkillUsed;  // 0 the ship's, 1 the wing's

  STATICS(OnReady, OnMoved, OnHit, OnPowerUp, OnSkillUsed)
};
