#include "game/frame/spare/object_pool_manager_brevoth.h"

#include "engine/device/log.h"
#include "engine/world/layers.h"

COMPONENT(ObjectPoolManager_Brevoth)

namespace {

using Manager = ObjectPoolManager_Brevoth;

// The pools, in the order in which they are filled.
struct Row {
  Template Manager::*made;
  int Manager::*count;
  bool turret;
  const char* kind;  // its name in the warning
};
constexpr Row kRows[] = {
    {&Manager::bullet1_Prefab, &Manager::numBullet1_ToSpawn, false, "std horizontal bullet"},
    {&Manager::bullet2_Prefab, &Manager::numBullet2_ToSpawn, false, "sphere bullet"},
    {&Manager::bullet1_Prefab, &Manager::numTurretBulletsToSpawn, true, "turret bullet"},
    {&Manager::bullet3_Prefab, &Manager::numBullet3_ToSpawn, true, "turret bullet"},
    {&Manager::bullet4_Prefab, &Manager::numBullet4_ToSpawn, true, "turret bullet"},
    {&Manager::bullet5_Prefab, &Manager::numBullet5_ToSpawn, true, "turret bullet"},
    {&Manager::bullet6_Prefab, &Manager::numBullet6_ToSpawn, true, "turret beam4"},
    {&Manager::effect_parkPrefab, &Manager::numSparksToSpawn, false, "spark"},
    {&Manager::effect_bloodPrefab, &Manager::numBloodParticleToSpawn, false, "blood particle"},
};

}  // namespace

void ObjectPoolManager_Brevoth::OnFirstFrame() {
  pooledObjectFolder = Scenes::Find("[-BulletPlayer_PoolManager-]");
  for (int pool = 0; pool < kPools; ++pool) {
    for (int i = 0; i < this->*kRows[pool].count; ++i) Make(pool);
  }
}

Ref<SceneObject> ObjectPoolManager_Brevoth::Make(int pool) {
  const Row& row = kRows[pool];
  Ref<SceneObject> copy = InstantiateAsleep(this->*row.made, pooledObjectFolder);
  if (row.turret && tagAsTurretBullets) copy->SetLayer(LayerNumber("TurretWeaponSystemBullets"));
  made_[size_t(pool)].push_back(copy);
  return copy;
}

Ref<SceneObject> ObjectPoolManager_Brevoth::GetUsable(int pool) {
  for (const Ref<SceneObject>& copy : made_[size_t(pool)]) {
    if (copy && !copy->active()) return copy;
  }
  Log::Warning(std::string("WARNING: Ran out of reusable ") + kRows[pool].kind +
               " objects! Now instantiating a new one");
  return Make(pool);
}
