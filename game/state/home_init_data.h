#pragma once
#include "engine/object/statics.h"

// What the home screen learns from the store.
struct HomeInitData {
  static inline bool isRoyalPackSubscribed = false;

  STATICS(isRoyalPackSubscribed)
};
