#pragma once
#include "engine/object/statics.h"

// What the home screen has learnt from the app store.
struct HomeInitData {
  static inline bool isRoyalPackSubscribed = false;

  STATICS(isRoyalPackSubscribed)
};
