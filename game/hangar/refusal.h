#pragma once
#include "game/hangar/workshop.h"

// Tells the player why the workshop refused: by a toast, or by the question whether to buy the missing gold or gems.
// Returns whether it did refuse.
bool ExplainRefusal(Workshop::Outcome outcome, CraftEntry craft);
