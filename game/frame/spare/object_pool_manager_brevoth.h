#pragma once
#include <array>

#include "engine/object/template.h"
#include "game/frame/singleton.h"

// Pools of a scene's bullets and hit effects, so that firing allocates nothing. The caller gets an inactive copy,
// positions it and activates it; deactivating it returns it. An empty pool grows by one.
class ObjectPoolManager_Brevoth : public Singleton<ObjectPoolManager_Brevoth> {
 public:
  Template bullet1_Prefab, bullet2_Prefab, bullet3_Prefab, bullet4_Prefab, bullet5_Prefab, bullet6_Prefab;
  Template effect_parkPrefab, effect_bloodPrefab;
  int numBullet1_ToSpawn = 0, numBullet2_ToSpawn = 0, numBullet3_ToSpawn = 0, numBullet4_ToSpawn = 0,
      numBullet5_ToSpawn = 0, numBullet6_ToSpawn = 0;
  int numTurretBulletsToSpawn = 0, numSparksToSpawn = 0, numBloodParticleToSpawn = 0;
  bool tagAsTurretBullets = false;  // turrets' bullets get a layer of their own

  void OnFirstFrame() override;

  Ref<SceneObject> GetUsable_Bullet1() { return GetUsable(0); }
  Ref<SceneObject> GetUsable_Bullet2() { return GetUsable(1); }
  Ref<SceneObject> GetUsableTurretBullet() { return GetUsable(2); }
  Ref<SceneObject> GetUsable_Bullet3() { return GetUsable(3); }
  Ref<SceneObject> GetUsable_Bullet4() { return GetUsable(4); }
  Ref<SceneObject> GetUsable_Bullet5() { return GetUsable(5); }
  Ref<SceneObject> GetUsable_Bullet6() { return GetUsable(6); }
  Ref<SceneObject> GetUsableSparkParticle() { return GetUsable(7); }
  Ref<SceneObject> GetUsableBloodSplatterParticleEffect() { return GetUsable(8); }

  FIELDS(bullet1_Prefab, bullet2_Prefab, bullet3_Prefab, bullet4_Prefab, bullet5_Prefab, bullet6_Prefab,
         effect_parkPrefab, effect_bloodPrefab, numBullet1_ToSpawn, numBullet2_ToSpawn, numBullet3_ToSpawn,
         numBullet4_ToSpawn, numBullet5_ToSpawn, numBullet6_ToSpawn, numTurretBulletsToSpawn, numSparksToSpawn,
         numBloodParticleToSpawn, tagAsTurretBullets)

 private:
  static constexpr int kPools = 9;

  Ref<SceneObject> GetUsable(int pool);
  Ref<SceneObject> Make(int pool);

  std::array<std::vector<Ref<SceneObject>>, kPools> made_;  // all copies of each pool
  Ref<SceneObject> pooledObjectFolder;
};
