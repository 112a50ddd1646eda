#pragma once
#include <cstdint>
#include <initializer_list>
#include <string>

struct StateChange;

// One integer of the saved game: its key, and how it is stored.
//
//   Plain      as it is
//   Guarded    with a checksum beside it
//   Converted  disguised and with a checksum; older versions may have kept it plain, under another key
//
// A key may have placeholders for its parameters: Plain("Level{}_{}").For({3, "Hard"}) is "Level3_Hard".
class SavedInt {
 public:
  struct Part {
    std::string text;
    Part(int32_t number) : text(std::to_string(number)) {}
    Part(const std::string& text) : text(text) {}
  };

  static SavedInt Plain(const char* key, int32_t fallback = 0) { return {kPlain, key, "", fallback}; }
  static SavedInt Guarded(const char* key, int32_t fallback = 0) { return {kGuarded, key, "", fallback}; }
  static SavedInt Converted(const char* key, const char* olderKey, int32_t fallback = 0) {
    return {kConverted, key, olderKey, fallback};
  }
  SavedInt For(std::initializer_list<Part> parts) const;
  // If the condition holds, it reads as 1 without consulting the store.
  SavedInt AlwaysOneIf(bool condition) const;

  int32_t Get() const;
  void Set(int32_t value) const;
  // Also tells of the StateChange, with the old and the new value.
  void SetAndTell(int32_t value, StateChange change) const;
  void SetAndTell(int32_t value, const char* what) const;

 private:
  enum Form { kPlain, kGuarded, kConverted };
  SavedInt(Form form, const char* key, const char* olderKey, int32_t fallback)
      : form_(form), key_(key), olderKey_(olderKey), fallback_(fallback) {}

  Form form_;
  std::string key_, olderKey_;
  int32_t fallback_;
  bool alwaysOne_ = false;
};

// Defines a getter and a setter for a saved number, given how it is stored and the parameters of its key.
//
//   SAVED(GetLosses, SetLosses, Guarded("Losses{}_{}").For({level, difficult}), int32_t level, Text difficult)
//
//   int32_t losses = CacheGame::GetLosses(12, "Hard");
//   CacheGame::SetLosses(12, "Hard", losses + 1);
#define SAVED(Read, Write, kept, ...)                               \
  static int32_t Read(__VA_ARGS__) { return SavedInt::kept.Get(); } \
  static void Write(__VA_ARGS__ __VA_OPT__(, ) int32_t value) { SavedInt::kept.Set(value); }

// A value that is synchronised with the server: SetLosses raises a change event, and SetLossesJorVO writes without one.
#define SAVED_AND_TOLD(Read, Write, kept, ...) \
  SAVED(Read, Write##JorVO, kept, __VA_ARGS__) \
  static void Write(__VA_ARGS__ __VA_OPT__(, ) int32_t value) { SavedInt::kept.SetAndTell(value, #Write); }

// A flag. Its setter sets it to true.
#define SAVED_FLAG(Read, Write, kept, ...)                            \
  static bool Read(__VA_ARGS__) { return SavedInt::kept.Get() == 1; } \
  static void Write(__VA_ARGS__) { SavedInt::kept.Set(1); }

// A plain saved number that is used like a variable. With a `told` name, each write raises a change event.
class SavedVariable {
 public:
  constexpr explicit SavedVariable(const char* key, int32_t fallback = 0, const char* told = nullptr)
      : key_(key), told_(told), fallback_(fallback) {}
  operator int32_t() const { return SavedInt::Plain(key_, fallback_).Get(); }
  void operator=(int32_t value) const {
    told_ ? SavedInt::Plain(key_, fallback_).SetAndTell(value, told_) : SavedInt::Plain(key_, fallback_).Set(value);
  }

 private:
  const char *key_, *told_;
  int32_t fallback_;
};
