#pragma once
#include "engine/device/device.h"

// The page of a game in the device's store; without an identifier, this game's own.
inline void OpenStorePage(const std::string& identifier = Program::Mine().identifier) {
  Device::OpenAddress("market://details?id=" + identifier);
}
