#pragma once
#include <cstddef>

// How many routines and tweens run now. Tests and tools ask it to see whether they pile up.
size_t RunningRoutines();
size_t RunningTweens();
