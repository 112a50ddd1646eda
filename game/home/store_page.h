#pragma once
#include "engine/device/device.h"

// The game's own page in the device's store.
inline void OpenStorePage() { Device::OpenAddress("market://details?id=" + Program::Mine().identifier); }
