#pragma once
#include <cstddef>
#include <cstdint>
#include <utility>

// Random numbers for gameplay. The same seed gives the same game.
class Random {
 public:
  static void Seed(uint64_t seed) { state = seed; }

  // A whole number from low to high: Below leaves high out, Through includes it. An empty range gives low.
  static int Below(int low, int high) { return high > low ? low + int(Less(uint64_t(int64_t(high) - low))) : low; }
  static int Below(int high) { return Below(0, high); }
  static int Through(int low, int high) {
    return high > low ? low + int(Less(uint64_t(int64_t(high) - low) + 1)) : low;
  }

  // A random index below `count` that differs from `previous`, unless `count` is 1.
  static int Other(int previous, int count) {
    return count > 1 ? (previous + Through(1, count - 1)) % count : previous;
  }

  // From 0 up to, not including, 1; or between two numbers.
  static float Share() { return float(Next() >> 40) * 0x1p-24f; }
  static float Between(float low, float high) { return low + (high - low) * Share(); }
  // True with this probability, from 0 to 1.
  static bool Chance(float share) { return Share() < share; }

  // One item of a list that is not empty.
  template <class List>
  static auto& Pick(List& list) {
    return list[size_t(Less(list.size()))];
  }
  template <class List>
  static void Shuffle(List& list) {
    for (size_t n = list.size(); n > 1; --n) std::swap(list[n - 1], list[size_t(Less(n))]);
  }

 private:
  // Steele, Lea and Flood's SplitMix64.
  static uint64_t Next() {
    uint64_t z = state += 0x9e3779b97f4a7c15;
    z = (z ^ z >> 30) * 0xbf58476d1ce4e5b9;
    z = (z ^ z >> 27) * 0x94d049bb133111eb;
    return z ^ z >> 31;
  }
  static uint64_t Less(uint64_t count) { return (Next() >> 32) * count >> 32; }

  static uint64_t state;  // seeded anew at each program start
};

// A separate random generator for visual and sound effects, so that they never change gameplay's random sequence.
class Dice {
 public:
  float Share() {
    state_ = state_ * 747796405u + 2891336453u;
    uint32_t word = ((state_ >> ((state_ >> 28) + 4)) ^ state_) * 277803737u;  // O'Neill's PCG
    return float((word >> 22 ^ word) >> 8) * 0x1p-24f;
  }

 private:
  static inline uint32_t seeds = 0;
  uint32_t state_ = seeds += 0x9e3779b9;
};
