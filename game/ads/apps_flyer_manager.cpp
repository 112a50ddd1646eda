/*
 * Initialises attribution with the package name and the key from the settings, then requests the
 * conversion data and reports the launch.
 */
#include "game/ads/apps_flyer_manager.h"

#include "engine/device/analytics.h"
#include "game/ads/pelar_utils.h"
#include "game/frame/settings.h"

COMPONENT(AppsFlyerManager)

void AppsFlyerManager::OnFirstFrame() {
  const std::string androidAppID = PelarUtils::packagename(), devKey = Settings::Get().attributionKey;
  Attribution::Initialize(androidAppID, devKey);
  Attribution::RequestConversionData("StartUp");
  Attribution::ReportLaunch();
}
