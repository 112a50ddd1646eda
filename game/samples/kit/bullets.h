#pragma once
#include "engine/world/collider.h"
#include "engine/world/pool.h"
#include "game/enemies/base_enemy.h"

namespace Zorvik {

// A bullet of the kit's player, on the object of its ZelbBullet and its collider. It returns to its pool when it has
// left the view.
class DruBullet : public Behaviour {
 public:
  static inline RefList<DruBullet> onScreenBulletList;  // those in use

  int power = 1;  // the damage it deals
  Template explosionPrefab;

  virtual void Explosion();
  void OnContact(Collider& other) override;
  void OnCreated() override;
  void OnFrame() override;
  void OnEnabled() override { onScreenBulletList.Add(this); }
  void OnDisabled() override { onScreenBulletList.Remove(this); }

  FIELDS(power, explosionPrefab)

 private:
  void Release();

  Vec2 bottomLeft, topRight;
  int randomNumber = 0;  // of five frames the one in which it looks where it is

  STATICS(onScreenBulletList)
};

// The hit box of an enemy of the kit.
class EnemyHit : public Behaviour {
 public:
  Ref<BaseEnemy> m_BaseEnemy;  // by default the one on its object or above it

  void OnCreated() override;
  void OnContact(Collider& other) override;

  FIELDS(m_BaseEnemy)
};

// An effect that may ride on an object.
class DruExplosion : public Behaviour, public Pooled {
 public:
  Ref<SceneObject> target;
  Vec2 offset;  // in the target's space

  void Despawn(float delay);
  // For the end of its animation.
  void OnAnimationExplosionFinish();

  void OnFrame() override;
  void OnDespawned() override { target = {}; }

  FIELDS(target, offset)
  OPERATIONS(Despawn, OnAnimationExplosionFinish)
};

}  // namespace Zorvik
