/*
 * Changes scenes behind a loading panel that shows the progress, and picks a random tip for it.
 * LoadScene starts a routine that loads in the background and releases the new scene when it is
 * ready.
 */
#include "game/frame/loading_scene_manager.h"

#include "engine/data/random.h"
#include "engine/time/tween.h"
#include "game/home/popup_manager.h"

COMPONENT(LoadingSceneManager)
COMPONENT(LoadingSceneTooltip)

namespace {

constexpr float kReady = 0.9f;  // loaded; the rest is the switch

}  // namespace

void LoadingSceneManager::LoadScene(Ref<SceneObject> panel, const std::string& sceneName) {
  // Further requests are dropped once a load has begun, so two loads don't compete.
  if (loadingOpened) return;
  loadingOpened = true;
  Tweens::EndAll();
  if (!panel) return Scenes::Load(sceneName);
  panel->SetActive(true);
  Start(Load(sceneName));
}

// Takes the name by value, since the routine outlives the caller's string.
Routine LoadingSceneManager::Load(std::string sceneName) {
  auto show = [this](int percent) {
    if (percentText) percentText->SetText(std::to_string(percent) + "%");
  };
  PopupManager::Instance()->HideChatWorldPopup();
  SceneLoad load = Scenes::LoadInBackground(sceneName);
  while (load.progress() < kReady) {
    // Scaled so that kReady counts as 100: a progress of 0.45 shows 50%.
    show(int(load.progress() * 100 / kReady));
    co_await NextFrame();
  }
  show(100);
  // Leaves one frame for the 100% to appear before the switch.
  co_await NextFrame();
  load.Release();
}

void LoadingSceneTooltip::OnEnabled() {
  lToolTip->SetTerm("tooltip_loading_scene_" + std::to_string(Random::Through(1, kTips)));
}
