#pragma once
#include "engine/world/collider.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/player/weapons/bullet_values.h"

// The fireball of a skill: it explodes where it hits, or after a while, and the explosion hits all around.
class BulletActiveSkillPlane8 : public Behaviour {
 public:
  // After so many seconds of real time; 0 is now. Only the first explosion counts.
  void StartExplosive(float timeBeforeExplosiveUse);
  void Despawn();

  void OnEnabled() override { StartExplosive(timeBeforeExplosive); }
  void OnDisabled() override;

  FIELDS(explosiveFx, sBullet, circleCollider2D, timeBeforeExplosive, timeExistExplosive, sizeBoxColliderNormal,
         sizeBoxColliderExplosive)

 private:
  Routine ExplodeLater(float seconds);
  Routine Explode();

  Ref<SceneObject> explosiveFx, sBullet;  // shown while it explodes; while it flies
  Ref<CircleCollider> circleCollider2D;
  float timeBeforeExplosive = 1.2f, timeExistExplosive = 0.5f;
  float sizeBoxColliderNormal = 0.35f, sizeBoxColliderExplosive = 1.1f;
  bool isExplosiving = false;
};
