#include "game/ads/apps_flyer_manager.h"

#include "engine/device/analytics.h"
#include "engine/device/device.h"
#include "game/frame/settings.h"

COMPONENT(AppsFlyerManager)

void AppsFlyerManager::OnFirstFrame() {
  Attribution::Initialize(Program::Mine().identifier, Settings::Get().attributionKey);
  Attribution::RequestConversionData("StartUp");
  Attribution::ReportLaunch();
}
