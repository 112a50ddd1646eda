#pragma once
#include <string>

// The device's protected storage, for tokens and the like, apart from the saved game. On a desktop it is a file that
// only its owner can read. A change is on the disk when the call returns.
class Secrets {
 public:
  // Empty when there is none.
  static std::string Get(const std::string& name);
  // An empty value removes the entry. False when it can't be written.
  static bool Set(const std::string& name, const std::string& value);
};
