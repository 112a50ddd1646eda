/*
 * Holds the last set of numbers received and answers lookups from it, with the caller's fallback
 * for a missing key.
 */
#include "engine/device/remote_settings.h"

static std::map<std::string, double> received;

static double Get(const std::string& key, double fallback) {
  auto found = received.find(key);
  return found == received.end() ? fallback : found->second;
}

int RemoteSettings::Int(const std::string& key, int fallback) { return int(Get(key, fallback)); }
float RemoteSettings::Float(const std::string& key, float fallback) { return float(Get(key, fallback)); }

Event<>& RemoteSettings::Updated() {
  static Event<> updated;
  return updated;
}

void RemoteSettings::Receive(std::map<std::string, double> numbers) {
  // Replaces the whole set, so keys left out return to their fallbacks. Listeners already read the
  // new numbers.
  received = std::move(numbers);
  Updated()();
}
