#pragma once
#include "engine/world/pool.h"

namespace Zorvik {

// Pool names and id constants shared by the level code.
namespace Const {

inline const Name enemyPoolName = "EnemyPool", explosiveName = "ExplosionPool", itemPoolName = "ItemPool",
                  pathPool = "PathPool", deadZone = "DeadZone";

// Waves, turns and enemies are numbered so that both players of a match mean the same by a number: the fifth enemy of
// the second turn of the third wave is 3,002,005.
constexpr int WAVE_ID_BASE = 1'000'000, TURN_ID_BASE = 1000, ENEMY_ID_BASE = 1;
constexpr int GetWaveID(int index) { return (index + 1) * WAVE_ID_BASE; }
constexpr int GetTurnID(int index, int waveID) { return waveID + (index + 1) * TURN_ID_BASE; }
constexpr int GetEnemyID(int index, int turnID) { return turnID + index + ENEMY_ID_BASE; }

// The pool's own object in the scene.
inline Ref<SceneObject> PoolTransform(Name name) {
  auto pool = Pool::Named(name);
  return pool ? &pool->object() : nullptr;
}
inline Ref<SceneObject> EnemyPoolTransform() { return PoolTransform(enemyPoolName); }
inline Ref<SceneObject> ExplosionPoolTransform() { return PoolTransform(explosiveName); }

}  // namespace Const
}  // namespace Zorvik

namespace Const = Zorvik::Const;
