#include "game/frame/change_background.h"

#include "engine/draw/sprite.h"
#include "game/frame/shake_camera.h"

COMPONENT(ChangeBackground)

void ChangeBackground::OnFirstFrame() {
  SetSpeedMoveBackGround(speedBgStart, speedDecorStart, 0);
  if (auto camera = ShakeCamera::Instance()) camera->bgShakeObj = &object();
}

void ChangeBackground::SetSpeedMoveBackGround(float speedBG, float speedDecor, float timeChange) {
  Change(moveBG, background, speedBgReady, speedBG, timeChange);
  Change(moveDecor, decor, speedDecorReady, speedDecor, timeChange);
}

void ChangeBackground::Change(Layer& layer, Ref<SceneObject> pictures, float ready, float speed, float seconds) {
  if (!pictures || speed <= 0) return;
  layer.change.End();
  // The pictures' own speeds are those of a fight.
  std::vector<std::pair<Ref<TiledSprite>, Vec2>> tiles;
  float pace = layer.distance / layer.duration / ready;
  for (Ref<TiledSprite>& each : pictures->GetAll<TiledSprite>()) tiles.push_back({each, each->speed / pace});
  auto run = [&layer, tiles, ready](float duration) {
    layer.duration = duration;
    for (const auto& [tile, calm] : tiles) {
      if (tile) tile->speed = calm * (layer.distance / duration / ready);
    }
  };
  if (seconds <= 0) return run(layer.distance / speed);
  layer.change = ::Change(this, layer.duration, layer.distance / speed, seconds, run);
}
