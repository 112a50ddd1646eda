#pragma once
#include <string>

#include "engine/time/routine.h"
#include "engine/ui/label.h"

// What the screens before and after a match share.

// Seconds of real time that a player waits for the others before the match is given up.
inline constexpr double kLongestWaitForMatch = 75;

// Gives the players time to see each other, and then loads the level of the present kind of match. The label tells how
// far it is.
Routine LoadMatch(Ref<Label> status);

// Gives up whatever has been started, and goes to the scene.
void LeaveSearch(const char* scene, const std::string& toast = "");
