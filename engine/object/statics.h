#pragma once
#include <string_view>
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
  // Returns all of them to their start values, or only those that were registered for this group.
  static void Reset(std::string_view group = "");

  template <class... Variables>
  static bool Register(Variables&... variables) {
    return RegisterFor("", variables...);
  }
  template <class... Variables>
  static bool RegisterFor(const char* group, Variables&... variables) {
    (Keep(group, variables), ...);
    return true;
  }
  static bool AtStart(void (*function)());

 private:
  friend class Engine;
  static void Start();

  // Every file that includes a header with statics compiles this for each of them, so it is as plain as possible:
  // a std::function here doubles the time that a test takes to compile.
  template <class T>
  static void Keep(const char* group, T& variable) {
    if constexpr (std::is_copy_constructible_v<T>)
      Keep(group, &variable, new T(variable),
           [](void* to, const void* start) { *static_cast<T*>(to) = *static_cast<const T*>(start); });
    else
      Keep(group, &variable, nullptr, [](void* to, const void*) { *static_cast<T*>(to) = T(); });
  }
  static void Keep(const char* group, void* variable, const void* start, void (*restore)(void* to, const void* start));
};

#define STATICS(first, ...) \
  [[maybe_unused]] static inline const bool statics_##first = Statics::Register(first __VA_OPT__(, ) __VA_ARGS__);

// Stands in a .cpp file: the function runs whenever an Engine is made, before the first scene.
#define AT_START(function) [[maybe_unused]] static const bool at_start_##function = Statics::AtStart(function);
