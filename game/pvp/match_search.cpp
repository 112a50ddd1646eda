#include "game/pvp/match_search.h"

#include <cstdio>

#include "engine/object/scene.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/connect_manager.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/state/cache_pvp.h"

// The scene is ready at once on a fast device, so the players get their time first.
Routine LoadMatch(Ref<Label> status) {
  constexpr double kVersus = 1.6, kLoaded = 0.3;
  co_await RealSeconds(kVersus);
  GameContext::modeGamePlay = MatchKind::Now().mode;
  SceneLoad load = Scenes::LoadInBackground(MatchKind::Now().scene);
  co_await NextFrame();  // mostly it is ready by then, and a percentage would only flash
  for (; load.progress() < 0.9f; co_await NextFrame()) {
    char percent[16];
    std::snprintf(percent, sizeof percent, "%.2f", double(load.progress()) * 100);
    status->SetText(Filled(ScriptLocalization::loading_progress(), "percent", percent));
  }
  status->SetText("");
  co_await RealSeconds(kLoaded);
  if (!Match::IsOn()) co_return LeaveSearch("Home");  // another account plays now
  load.Release();
}

void LeaveSearch(const char* scene, const std::string& toast) {
  Match::Forfeit();
  CachePvp::waitForReady.reset();
  ConnectManager::RemoveListen();
  if (!toast.empty()) PopupManager::Instance()->ShowToastAcrossScenes(toast);
  LoadingSceneManager::Instance()->LoadSceneHomeUI(scene);
}
