#pragma once
#include <optional>
#include <string>
#include <vector>

enum class MediationAdsNetwork { IronSource, AdMob, Facebook, EngineAds, Vungle, Other };

// An ad network that the device's mediation knows.
struct AdsInformation {
  // Only "1" means available. The kind follows from the name.
  AdsInformation(std::string name, const std::string& availability, std::string id);
  std::string ToString() const;

  std::string Name;
  bool Available;
  std::string Id;
  MediationAdsNetwork Mediation = MediationAdsNetwork::Other;
};

// The device's ad networks, asked for anew at every call. A desktop has none.
struct MediationInfo {
  static std::optional<std::string> GetAdsInformationString();
  // None if the device gives no list, or an empty one.
  static std::optional<std::vector<AdsInformation>> GetAdsInformation();
  // The first one that has an ad.
  static std::optional<AdsInformation> GetAvailableAdsInformation();
};
