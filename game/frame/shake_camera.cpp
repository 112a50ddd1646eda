#include "game/frame/shake_camera.h"

#include "engine/draw/tinted.h"

COMPONENT(ShakeCamera)

void ShakeCamera::DoShake() {
  if (auto camera = Instance()) camera->Shake();
}

void ShakeCamera::Shake() {
  m_camTweener.Complete();
  fading_.Stop();
  if (fxLighObj) {
    fxLighObj->SetActive(true);
    if (auto flash = fxLighObj->Get<Tinted>()) flash->SetColour(flash->colour().WithAlpha(1));
  }
  if (!bgShakeObj) return void(fading_ = Start(FadeFlash()));
  m_camTweener = ::Shake(bgShakeObj, SHAKE_DURATION, SHAKE_STR, SHAKE_VIBRATO, SHAKE_RANDOMNESS);
  m_camTweener.RealTime().For(this).Then([this] { fading_ = Start(FadeFlash()); });
}

Routine ShakeCamera::FadeFlash() {
  if (!fxLighObj) co_return;
  constexpr float kSeconds = 0.5f;
  if (auto flash = fxLighObj->Get<Tinted>()) FadeTo(flash, 0, kSeconds).OwnedBy(this);
  co_await Seconds(kSeconds);
  fxLighObj->SetActive(false);
}
