#pragma once
#include "engine/data/vec.h"
#include "engine/object/event.h"

// Events of the local craft in an online match. The match channel forwards them to the partner.
struct MatchCraft {
  static inline Event<> OnReady;         // the ship has flown in
  static inline Event<Vec2> OnMoved;     // this and the rest: two against two only
  static inline Event<int> OnHit;        // with the lives left
  static inline Event<int> OnPowerUp;    // with the levels gained
  static inline Event<int> OnSkillUsed;  // 0 the ship's, 1 the wing's

  STATICS(OnReady, OnMoved, OnHit, OnPowerUp, OnSkillUsed)
};
