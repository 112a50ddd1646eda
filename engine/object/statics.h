#pragma once
#include <functional>
#include <type_traits>

// Static variables that return to their start values when an Engine ends, so that a test can restart the program
// within one process. Every mutable static of the game is listed once, after its declaration:
//
//   struct Match {
//     static inline int score = 0;
//     static inline Event<int> OnScored;
//     STATICS(score, OnScored)
//   };
//
// A static Ref needs no entry, since its target ends with the engine. A reset event has no handlers: what must always
// listen to one registers in a function that runs at every start, AT_START(ReportScores).
class Statics {
 public:
  static void Reset();

  template <class... Variables>
  static bool Register(Variables&... variables) {
    (Keep(variables), ...);
    return true;
  }
  static bool AtStart(void (*function)());

 private:
  friend class Engine;
  static void Start();

  template <class T>
  static void Keep(T& variable) {
    if constexpr (std::is_copy_constructible_v<T>)
      AtReset([&variable, start = variable] { variable = start; });
    else
      AtReset([&variable] { variable = T(); });
  }
  static void AtReset(std::function<void()> restore);
};

#define STATICS(first, ...) \
  [[maybe_unused]] static inline const bool statics_##first = Statics::Register(first __VA_OPT__(, ) __VA_ARGS__);

// Stands in a .cpp file: the function runs whenever an Engine is made, before the first scene.
#define AT_START(function) [[maybe_unused]] static const bool at_start_##function = Statics::AtStart(function);
