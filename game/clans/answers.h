#pragma once
#include "game/popups/ask.h"

// Whether the server has refused. A toast tells the reasons that the table knows; all others pass in silence.
bool RefusedFor(const SCMessage& reply, std::span<const Refusal> reasons = {}, float seconds = 1.5f);
