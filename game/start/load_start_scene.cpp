#include "game/start/load_start_scene.h"

#include "engine/device/device.h"
#include "engine/device/log.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/ui/label.h"
#include "game/state/cache_game.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(LoadStartScene)
COMPONENT(ChinaStartScene)
COMPONENT(DisableDebugLog)
COMPONENT(VersionManager)
COMPONENT(GetDeviceId)

void LoadStartScene::OnFirstFrame() {
  Log::SetOutput(false);
  Time::SetScale(1);
  Scenes::Load("InitScene");
}

Routine ChinaStartScene::ShowThenLeave() {
  co_await Seconds(6);
  Scenes::Load("LoadStart");
}

void DisableDebugLog::OnCreated() { Log::SetOutput(false); }

void VersionManager::OnCreated() {
  if (VuroCacheGame::GetVersion() >= 0) return;
  // An existing player without a stored version began before versions were stored, and gets 0.
  VuroCacheGame::SetVersion(CacheGame::HasFirstSessionGame() ? 0 : version);
}

void GetDeviceId::OnEnabled() {
  Ref<Label> label = lDeviceId;
  bool asked = Device::AskForIdentifier([label](const std::string& identifier) {
    if (label) label->SetText(identifier);
  });
  if (!asked) label->SetText("Can't get device Id");
}
