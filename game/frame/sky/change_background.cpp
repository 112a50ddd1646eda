#include "game/frame/sky/change_background.h"

#include "game/frame/shake_camera.h"

COMPONENT(ChangeBackground)

void ChangeBackground::OnFirstFrame() {
  if (background) moveBG.Take(*background, speedBgReady);
  if (decor) moveDecor.Take(*decor, speedDecorReady);
  SetSpeedMoveBackGround(speedBgStart, speedDecorStart, 0);
  if (auto camera = ShakeCamera::Instance()) camera->bgShakeObj = &object();
}

void ChangeBackground::SetSpeedMoveBackGround(float speedBG, float speedDecor, float timeChange) {
  Change(moveBG, speedBG, timeChange);
  Change(moveDecor, speedDecor, timeChange);
}

void ChangeBackground::Change(Layer& layer, float speed, float timeChange) {
  if (speed <= 0) return;
  layer.change.End();
  float duration = layer.distance / speed;
  if (timeChange <= 0) return layer.Run(duration);
  layer.change = ::Change(this, layer.duration, duration, timeChange, [&layer](float seconds) { layer.Run(seconds); });
}

void ChangeBackground::Layer::Take(const SceneObject& group, float ready) {
  for (Ref<TiledSprite>& each : group.GetAll<TiledSprite>()) pictures.push_back({each, each->speed / ready});
}

void ChangeBackground::Layer::Run(float seconds) {
  duration = seconds;
  for (const auto& [picture, drift] : pictures) {
    if (picture) picture->speed = drift * (distance / duration);
  }
}
