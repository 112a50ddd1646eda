#pragma once
#include <string>

#include "engine/object/event.h"

// Events of a level that the server must hear of. The network code listens and forwards them.
struct LevelNews {
  // A campaign level was won or left.
  struct End {
    int level = 0;
    bool won = false;
    int seconds = 0;
    int difficulty = 0;  // 0 Normal, 1 Hard, 2 Hell
    std::string stars;   // "1,1,0"; empty for a failure
  };
  static inline Event<const End&> OnEnded;

  static inline Event<> OnOpened;      // the level's scene has started
  static inline Event<> OnLeftMatch;   // the player gave up a match
  static inline Event<> OnDiedAtBoss;  // the ship was lost to a clan war's boss

  STATICS(OnEnded, OnOpened, OnLeftMatch, OnDiedAtBoss)
};
