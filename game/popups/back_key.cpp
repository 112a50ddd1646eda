#include "game/popups/back_key.h"

#include "engine/input/input.h"
#include "engine/time/time.h"
#include "game/popups/ask.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_cache.h"

bool BackKey::readyClickBack() const {
  Ref<LoadingSceneManager> loading = LoadingSceneManager::Instance();
  return Time::Real() >= readyFrom_ && (!isReady || isReady()) && !(loading && loading->loadingOpened);
}

void BackKey::OnFrame() {
  if (!(repeats ? Input::BackHeld() : Input::BackPressed()) || !readyClickBack() || IsCovered()) return;
  readyFrom_ = Time::Real() + pause;
  if (sound) sound();
  if (!PopupCache::TakeBackKey()) otherwise();
}
