#pragma once
#include <cstdio>
#include <functional>
#include <string_view>

// The program's log. Its output can be switched off; listeners still receive every entry.
class Log {
 public:
  enum Kind { kInfo, kWarning, kError, kException };
  using Listener = std::function<void(Kind, std::string_view text)>;

  static void Info(std::string_view text) { Write(kInfo, text); }
  static void Warning(std::string_view text) { Write(kWarning, text); }
  static void Error(std::string_view text) { Write(kError, text); }
  static void Exception(std::string_view text) { Write(kException, text); }
  static void Write(Kind kind, std::string_view text);

  static void SetOutput(bool on);
  // Where the output goes: to the standard error stream until this names another one.
  static void SetStream(std::FILE* stream);
  // Whether an entry would reach the output or a listener. Ask before writing a text that is expensive to make.
  static bool IsHeard();
  // Returns a number for StopListening. Entries of other threads arrive on those threads.
  static int Listen(Listener listener);
  static void StopListening(int number);
};
