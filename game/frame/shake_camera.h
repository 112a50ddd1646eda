#pragma once
#include "engine/time/tween.h"
#include "game/frame/singleton.h"

// A blow that the whole screen feels: the sky behind the fight shakes, and a flash fades away.
class ShakeCamera : public Singleton<ShakeCamera> {
 public:
  // Nothing in a scene without one.
  static void DoShake();

  Ref<SceneObject> bgShakeObj;  // the sky; it tells by itself
  Ref<SceneObject> fxLighObj;   // the flash, which covers the play area

  float SHAKE_DURATION = 0.12f;
  Vec2 SHAKE_STR{25, 25};  // in the sky's parent's units
  int SHAKE_VIBRATO = 50;
  float SHAKE_RANDOMNESS = 100;

  FIELDS(bgShakeObj, fxLighObj, SHAKE_DURATION, SHAKE_STR, SHAKE_VIBRATO, SHAKE_RANDOMNESS)

 private:
  void Shake();
  void FadeFlash();

  Tween m_camTweener, fading_;
};
