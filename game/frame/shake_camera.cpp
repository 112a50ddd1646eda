#include "game/frame/shake_camera.h"

#include "engine/draw/tinted.h"

COMPONENT(ShakeCamera)

void ShakeCamera::DoShake() {
  if (auto camera = Instance()) camera->Shake();
}

void ShakeCamera::Shake() {
  m_camTweener.Complete();
  if (fxLighObj && !fxLighObj->active()) {
    ResetFlash();
    fxLighObj->SetActive(true);
  }
  if (!bgShakeObj) return FadeFlash();
  m_camTweener = ::Shake(bgShakeObj, SHAKE_DURATION, SHAKE_STR, SHAKE_VIBRATO, SHAKE_RANDOMNESS);
  m_camTweener.RealTime().For(this).Then([this] { FadeFlash(); });
}

// Each shake hides the flash 0.5 s after its own end, so rapid shakes cannot keep the screen white.
void ShakeCamera::FadeFlash() {
  constexpr float kSeconds = 0.5f;
  if (!fxLighObj) return;
  ResetFlash();
  fading_ = FadeTo(fxLighObj->Get<Tinted>(), 0, kSeconds).For(this);
  DelayedCall(kSeconds, [this] { fxLighObj->SetActive(false); }).For(this);
}

void ShakeCamera::ResetFlash() {
  fading_.End();
  auto flash = fxLighObj->Get<Tinted>();
  flash->SetColour(flash->colour().WithAlpha(1));
}
