#pragma once
#include "engine/device/log.h"

// The developer's console, which the server can switch on for a player. On a desktop it is the terminal.
struct DebugConsole {
  static void Open() { Log::SetOutput(true); }
};
