#pragma once
#include <cstddef>

// How much there is in the whole program now. Tests and tools ask it to see whether something piles up.
size_t LivingObjects();  // scene objects and their behaviours
size_t MessageListeners();
size_t RunningRoutines();
size_t RunningTweens();
