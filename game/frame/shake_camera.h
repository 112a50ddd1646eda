#pragma once
#include "engine/time/tween.h"
#include "game/frame/singleton.h"

// The screen shake: it shakes the background and shows a flash that fades out.
class ShakeCamera : public Singleton<ShakeCamera> {
 public:
  // Does nothing in a scene without a ShakeCamera.
  static void DoShake();

  Ref<SceneObject> bgShakeObj;  // the background; ChangeBackground sets it on its first frame
  Ref<SceneObject> fxLighObj;   // the flash, which covers the play area

  float SHAKE_DURATION = 0.12f;
  Vec2 SHAKE_STR{25, 25};  // in the units of the background's parent
  int SHAKE_VIBRATO = 50;
  float SHAKE_RANDOMNESS = 100;

  FIELDS(bgShakeObj, fxLighObj, SHAKE_DURATION, SHAKE_STR, SHAKE_VIBRATO, SHAKE_RANDOMNESS)

 private:
  void Shake();
  void FadeFlash();
  void ResetFlash();

  Tween m_camTweener, fading_;
};
