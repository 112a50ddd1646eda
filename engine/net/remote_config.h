#pragma once
#include <map>
#include <string>

#include "engine/time/routine.h"

// The client of a remote-configuration service, which serves one JSON object of texts, numbers and booleans. Fetched
// values take effect when they are activated; until then, and for keys that the service lacks, the defaults hold.
class RemoteConfig {
 public:
  using Values = std::map<std::string, std::string>;

  void SetDefault(const std::string& key, const std::string& value) { defaults_[key] = value; }

  // Asks the service, never a cache, and gives up after `timeout` seconds of real time.
  Routine Fetch(std::string address, double timeout);
  // Why the last fetch failed; empty after a success.
  const std::string& fetchError() const { return fetchError_; }
  void ActivateFetched() { active_ = fetched_; }

  // Empty for an unknown key.
  std::string Value(const std::string& key) const;
  // The active values together with the defaults.
  Values All() const;

 private:
  Values defaults_, fetched_, active_;
  std::string fetchError_;
};
