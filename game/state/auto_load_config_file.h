#pragma once
#include "engine/object/behaviour.h"

// Downloads a newer data set for the tables, if the operator's index lists one for this version of the game. It is
// checked and kept on the device, and the next start uses it; the tables of a running game never change.
//
// Each line of the index is "lowest version,highest version,enabled,version of the set,address of its JSON".
class AutoLoadConfigFile : public Behaviour {
 public:
  static constexpr int32_t ASSET_BUNDLE_VERSION = 1;  // before any download

  void OnFirstFrame() override { Start(StartLoadBundle()); }

  // A version as the index counts it: "1.25" is 12500.
  static int64_t VersionNumber(std::string version);

 private:
  Routine StartLoadBundle();
  Routine Download(std::string address, int32_t version);
};
