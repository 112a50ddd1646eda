#pragma once
#include <map>
#include <string>

#include "engine/object/event.h"

// Tuning values that a remote service can send to running games. The desktop has no such service; tests send their own.
class RemoteSettings {
 public:
  static int Int(const std::string& key, int fallback);
  static float Float(const std::string& key, float fallback);
  // Raised whenever new values have arrived.
  static Event<>& Updated();

  static void Receive(std::map<std::string, double> numbers);
};
