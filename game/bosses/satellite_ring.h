#pragma once
#include <vector>

#include "engine/ui/tweens.h"
#include "game/bosses/boss_action.h"

// The ring of large satellites around a boss. Two come by themselves; it speeds up for a time when it is told to.
class SatelliteRing : public Behaviour, public BossPart {
 public:
  void OnEnabled() override { Start(ShowVeTinhStart()); }
  void OnDisabled() override {
    HideAll({objVetinh1, objVetinh2, objVetinh3, objVetinh4});
    SetFast(false);
  }
  void CeaseFire() override {
    StopRoutines();
    SetFast(false);
  }

  void ChangeDurationRotation() { Start(SpeedUp()); }
  void AddVeTinhPhare2() { SetAllShown({objVetinh3, objVetinh4}, true); }

  FIELDS(tweenRotation, intDurationNormal, intDurationFast, timneRotationFast, objVetinh1, objVetinh2, objVetinh3,
         objVetinh4, fxRotationFastList)

 private:
  Routine ShowVeTinhStart() {
    co_await Seconds(3);
    SetAllShown({objVetinh1, objVetinh2}, true);
  }

  Routine SpeedUp() {
    SetFast(true);
    co_await Seconds(timneRotationFast);
    SetFast(false);
  }

  void SetFast(bool fast) {
    if (tweenRotation) tweenRotation->duration = fast ? intDurationFast : intDurationNormal;
    SetAllShown(fxRotationFastList, fast);
  }

  Ref<TweenRotation> tweenRotation;
  float intDurationNormal = 8, intDurationFast = 4;  // seconds for one turn
  float timneRotationFast = 2;                       // how long a speed-up lasts
  Ref<SceneObject> objVetinh1, objVetinh2, objVetinh3, objVetinh4;
  std::vector<Ref<SceneObject>> fxRotationFastList;
};
