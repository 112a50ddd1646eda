#pragma once

// What the home screen learns from the store.
struct HomeInitData {
  static inline bool isRoyalPackSubscribed = false;
};
