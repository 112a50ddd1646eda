#include "game/enemies/patterns/zelb_patterns.h"

// Makes the bullets of all patterns on its object and its children fly faster along the same curves. A level puts it on
// its enemies, so that fire gets faster from world to world while every figure keeps its shape and its lanes.
class ShotPace : public Behaviour {
 public:
  void OnCreated() override {
    for (auto& pattern : object().GetAll<ZelbBaseShot>(true)) Hasten(*pattern);
    for (auto& pattern : object().GetAll<ZelbHomingShot>(true)) pattern->m_homingAngleSpeed *= factor;
    for (auto& pattern : object().GetAll<ZelbSinWaveBulletNwayShot>(true)) pattern->m_waveSpeed *= factor;
  }

 private:
  void Hasten(ZelbBaseShot& pattern) const {
    ZelbMotion& motion = pattern.m_motion;
    for (float* speed : {&pattern.m_bulletSpeed, &motion.m_maxSpeed, &motion.m_minSpeed, &motion.m_accelerationTurn})
      *speed *= factor;
    for (float* time : {&motion.m_pauseTime, &motion.m_resumeTime, &motion.m_autoReleaseTime}) *time /= factor;
    motion.m_accelerationSpeed *= factor * factor;
  }

  float factor = 1;

  FIELDS(factor)
};
COMPONENT(ShotPace)
