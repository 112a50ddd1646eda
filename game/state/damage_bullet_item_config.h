#pragma once
#include <cstdint>
#include <string>

#include "engine/object/statics.h"

// Damage of the item guns in the world being played.
struct DamageBulletItemConfig {
  static inline float timeCoolDown = 0;
  static inline int32_t damageHommingMissile = 0, damageLazerBeam = 0, damageWaveCutter = 0, damageSuperBomb = 0;

  // The row of DamageBulletItemSheet for the current level; the tutorial has its own.
  static std::string GetCurrentWorld();
  static void LoadData();

  STATICS(timeCoolDown, damageHommingMissile, damageLazerBeam, damageWaveCutter, damageSuperBomb)
};
