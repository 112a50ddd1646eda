/*
 * Reads the ad service's list of networks, a text of name, availability and id separated by
 * semicolons, and checks the first available one against the ids from the remote config. A missing
 * or empty list gives no networks, and the price check then returns false.
 */
#include "game/ads/mediation_info.h"

#include <algorithm>
#include <ranges>

#include "engine/data/enums.h"
#include "engine/device/ad_service.h"
#include "game/frame/game_context.h"
#include "game/state/cache_remote_config.h"

// Only the text "1" means available.
AdsInformation::AdsInformation(std::string name, const std::string& availability, std::string id)
    : Name(std::move(name)), Available(availability == "1"), Id(std::move(id)) {
  // The word in each network's name, in the order of MediationAdsNetwork.
  constexpr std::string_view kWords[] = {"Supersonic", "AdMob", "Facebook", "EngineAds", "Vungle"};
  auto word = std::ranges::find_if(kWords, [&](std::string_view each) { return Name.find(each) != Name.npos; });
  // The index in kWords becomes the enum value, so both must keep the same order. A name with none
  // of the words leaves Mediation at its default.
  if (word != std::end(kWords)) Mediation = MediationAdsNetwork(word - kWords);
}

std::string AdsInformation::ToString() const {
  return Name + (Available ? ";True;" : ";False;") + Id + ';' + EnumText(Mediation);
}

std::optional<std::string> MediationInfo::GetAdsInformationString() { return AdService::Instance()->Networks(); }

std::optional<std::vector<AdsInformation>> MediationInfo::GetAdsInformation() {
  std::string list = GetAdsInformationString().value_or("");
  if (list.empty()) return {};
  std::vector<std::string> fields;
  for (auto field : std::views::split(list, ';')) {
    // Empty fields are skipped, so a semicolon at the end adds nothing.
    if (!field.empty()) fields.emplace_back(field.begin(), field.end());
  }
  std::vector<AdsInformation> networks;
  // An incomplete last group is ignored: seven fields give two networks.
  for (size_t i = 0; i + 3 <= fields.size(); i += 3) networks.emplace_back(fields[i], fields[i + 1], fields[i + 2]);
  return networks;
}

std::optional<AdsInformation> MediationInfo::GetAvailableAdsInformation() {
  for (const AdsInformation& network : GetAdsInformation().value_or(std::vector<AdsInformation>())) {
    if (network.Available) return network;
  }
  return {};
}

bool GameContext::IsHigherPriceAdNetwork() {
  std::string networks = CacheRemoteConfig::GetHigherPriceAdIds();
  auto available = MediationInfo::GetAvailableAdsInformation();
  if (networks.empty() || !available || available->Id.empty()) return false;
  for (size_t from = 0;;) {
    size_t end = networks.find(';', from);
    // An entry matches if it occurs anywhere in the id. With "12;34" and the id "x34", "12" fails,
    // then "34" is found. For the last entry `end` is npos, and substr takes the rest.
    if (available->Id.find(networks.substr(from, end - from)) != std::string::npos) return true;
    if (end == std::string::npos) return false;
    from = end + 1;
  }
}
