#include "game/popups/loading_scene_manager.h"

#include "engine/data/random.h"
#include "engine/draw/pages.h"
#include "engine/time/tween.h"
#include "engine/ui/touch.h"
#include "engine/ui/tweens.h"
#include "game/popups/popup_manager.h"

COMPONENT(Curtain)
COMPONENT(LoadingSceneManager)
COMPONENT(LoadingSceneTooltip)

namespace {

constexpr float kReady = 0.9f;  // the progress at which the scene is loaded and waits to be activated

}  // namespace

void Curtain::Open() {
  object().KeepAcrossScenes();
  Start(Fade());
}

Routine Curtain::Fade() {
  co_await NextFrame();
  co_await Until(Pages::IsComplete);
  for (Ref<TouchArea>& cover : object().GetAll<TouchArea>()) cover->SetEnabled(false);
  Ref<TweenAlpha> fade = Get<TweenAlpha>();
  fade->onFinished.Add(this, [this] { object().Destroy(); });
  fade->PlayForward();
}

void LoadingSceneManager::LoadScene(Ref<SceneObject> panel, const std::string& sceneName) {
  if (loadingOpened) return;
  loadingOpened = true;
  Tweens::EndAll();
  PopupManager::Instance()->HideChatWorldPopup();
  if (!panel) return Scenes::Load(sceneName);
  curtain->object().SetActive(true);
  panel->SetActive(true);
  Start(Load(sceneName));
}

Routine LoadingSceneManager::Load(std::string sceneName) {
  auto show = [this](int percent) {
    if (percentText) percentText->SetText(std::to_string(percent) + "%");
  };
  SceneLoad load = Scenes::LoadInBackground(sceneName);
  while (load.progress() < kReady) {
    show(int(load.progress() * 100 / kReady));
    co_await NextFrame();
  }
  show(100);
  co_await NextFrame();
  load.Release();
  curtain->Open();
}

void LoadingSceneTooltip::OnEnabled() {
  lToolTip->SetTerm("tooltip_loading_scene_" + std::to_string(Random::Through(1, kTips)));
}
