#include "game/samples/sample_scene.h"

#include "engine/draw/camera.h"
#include "engine/time/time.h"
#include "engine/world/body.h"
#include "game/frame/sound_manager.h"
#include "game/levels/waves/level_manager.h"

COMPONENT(SampleEnd)
COMPONENT(SampleMusic)
COMPONENT(SampleReturn)

Routine SampleEnd::KeepOutcome() {
  co_await NextFrame();  // all listeners hear the first outcome
  LevelManagerCore::Instance()->OnGameStateChange.RemoveAll();
}

void SampleEnd::PlayAgain() {
  Time::SetScale(1);
  Scenes::Load(Scenes::ActiveName());
}

void SampleMusic::OnFirstFrame() { SoundManager::PlayMain2BG(); }

void SampleReturn::OnFrame() {
  if (Camera::MainView().Area().Widened(1).Contains(position())) return;
  object().SetActive(false);
  SetPosition(start_);
  if (auto body = Get<Body>()) body->velocity = {};
  object().SetActive(true);
}
