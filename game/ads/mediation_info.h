#pragma once
#include <optional>
#include <string>

#include "engine/object/statics.h"

// An ad network that could show an ad now.
struct AdsInformation {
  std::string Id;
};

// The device's ad mediation. A desktop has none, unless a test sets one.
struct MediationInfo {
  static std::optional<AdsInformation> GetAvailableAdsInformation() { return available; }

  static inline std::optional<AdsInformation> available;

  STATICS(available)
};
