#include "game/frame/shake_camera.h"

#include "engine/draw/tinted.h"

COMPONENT(ShakeCamera)

void ShakeCamera::DoShake() {
  if (auto camera = Instance()) camera->Shake();
}

void ShakeCamera::Shake() {
  m_camTweener.Complete();
  fading_.End();
  if (fxLighObj) {
    fxLighObj->SetActive(true);
    auto flash = fxLighObj->Get<Tinted>();
    flash->SetColour(flash->colour().WithAlpha(1));
  }
  if (!bgShakeObj) return FadeFlash();
  m_camTweener = ::Shake(bgShakeObj, SHAKE_DURATION, SHAKE_STR, SHAKE_VIBRATO, SHAKE_RANDOMNESS);
  m_camTweener.RealTime().For(this).Then([this] { FadeFlash(); });
}

void ShakeCamera::FadeFlash() {
  if (!fxLighObj) return;
  fading_ = FadeTo(fxLighObj->Get<Tinted>(), 0, 0.5f).For(this).Then([this] { fxLighObj->SetActive(false); });
}
