#include "game/enemies/patterns/zelb_patterns.h"

// Makes the bullets of all patterns on its object and its children fly faster along the same curves. A level puts it on
// its enemies, so that fire gets faster from world to world while every figure keeps its shape and its lanes.
class ShotPace : public Behaviour {
 public:
  void OnCreated() override {
    for (auto& pattern : object().GetAll<ZelbBaseShot>(true)) Hasten(pattern->m_motion);
    Hasten(&ZelbBaseShot::m_bulletSpeed);
    Hasten(&ZelbRandomTimedShot::m_randomSpeedMin);
    Hasten(&ZelbRandomTimedShot::m_randomSpeedMax);
    Hasten(&ZelbOverTakeNwayShot::m_diffSpeed);
    Hasten(&ZelbSpreadNwayShot::m_diffSpeed);
    Hasten(&ZelbHomingShot::m_homingAngleSpeed);
    Hasten(&ZelbSinWaveBulletNwayShot::m_waveSpeed);
  }

 private:
  template <class Pattern>
  void Hasten(float Pattern::*speed) const {
    for (auto& pattern : object().GetAll<Pattern>(true)) (*pattern).*speed *= factor;
  }

  void Hasten(ZelbMotion& motion) const {
    for (float* speed : {&motion.m_maxSpeed, &motion.m_minSpeed, &motion.m_accelerationTurn}) *speed *= factor;
    for (float* time : {&motion.m_pauseTime, &motion.m_resumeTime, &motion.m_autoReleaseTime}) *time /= factor;
    motion.m_accelerationSpeed *= factor * factor;
  }

  float factor = 1;

  FIELDS(factor)
};
COMPONENT(ShotPace)
