#pragma once
#include "engine/device/device.h"
#include "engine/object/statics.h"

// The channel of datagrams within matches of two against two. The game has no such matches yet, so there is no relay to
// greet; a rehearsal notes the greeting.
struct ConnectManager {
  static void HandShake() { Device::Note("relay handshake"); }

  // From a match's room on until the ship has flown in, the server hears of the game's exceptions.
  static void AddListen();
  static void RemoveListen();

 private:
  static inline int listener = 0;

  STATICS(listener)
};
