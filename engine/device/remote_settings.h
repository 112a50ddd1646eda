#pragma once
#include <map>
#include <string>

#include "engine/object/event.h"

// Numbers that a service can send to running games, to tune them. No such service reaches a desktop; tests send their
// own.
class RemoteSettings {
 public:
  static int Int(const std::string& key, int fallback);
  static float Float(const std::string& key, float fallback);
  // Told whenever numbers have arrived.
  static Event<>& Updated();

  static void Receive(std::map<std::string, double> numbers);
};
