/*
 * Starts gameplay's generator from a random_device value; Random::Seed can replace it.
 */
#include "engine/data/random.h"

#include <random>

uint64_t Random::state = std::random_device()();
