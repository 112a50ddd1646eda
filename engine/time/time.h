#pragma once

// Game time runs with a scale and stands still while that is 0; real time never stops. Both are read once a frame.
class Time {
 public:
  // A physics step, in seconds of game time.
  static constexpr double kStep = 0.02;
  // A frame adds at most this much game time, however long the machine slept.
  static constexpr double kLongestFrame = 0.1;

  // Seconds since the start, and the length of this frame.
  static double Now() { return now; }
  static float Delta() { return delta; }
  static double Real() { return real; }
  static float RealDelta() { return realDelta; }
  static long Frame() { return frame; }

  static float Scale() { return scale; }
  // Takes effect at once: whatever moves later in the same frame already uses the new scale.
  static void SetScale(float scale);

 private:
  friend class Engine;
  static void Advance(double seconds);
  static void Reset();

  static inline double now = 0, real = 0;
  static inline float delta = 0, realDelta = 0, scale = 1;
  static inline long frame = 0;
};
