#include "game/ads/mediation_info.h"

#include "game/frame/game_context.h"
#include "game/state/cache_remote_config.h"

bool GameContext::IsHigherPriceAdNetwork() {
  std::string networks = CacheRemoteConfig::GetHigherPriceAdIds();
  auto available = MediationInfo::GetAvailableAdsInformation();
  if (networks.empty() || !available || available->Id.empty()) return false;
  for (size_t from = 0;;) {
    size_t end = networks.find(';', from);
    if (available->Id.find(networks.substr(from, end - from)) != std::string::npos) return true;
    if (end == std::string::npos) return false;
    from = end + 1;
  }
}
