#pragma once
#include "engine/device/device.h"

// The channel of datagrams within matches of two against two. The game has no such matches yet, so there is no relay to
// greet; a rehearsal notes the greeting.
struct ConnectManager {
  static void HandShake() { Device::Note("relay handshake"); }
};
