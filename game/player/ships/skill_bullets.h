#pragma once
#include "engine/world/collider.h"
#include "game/enemies/patterns/zelb_shot.h"

// A bullet of a skill that does more than fly. It goes back to the pool of all bullets.
class SkillBullet : public Behaviour {
 public:
  void OnCreated() override { zelbBulletIns = Get<ZelbBullet>(); }
  void Despawn();

 protected:
  Ref<ZelbBullet> zelbBulletIns;
};

// A bomb: it explodes where it hits, or after a while, and the explosion hits all around.
class BulletActiveSkillPlane8 : public SkillBullet {
 public:
  // Explodes after this many seconds of real time, or at once for 0. Only the first explosion counts.
  void StartExplosive(float timeBeforeExplosiveUse);

  void OnEnabled() override { StartExplosive(timeBeforeExplosive); }
  // Resets the bomb for its next use.
  void OnDisabled() override { Show(false); }

  FIELDS(explosiveFx, sBullet, circleCollider2D, timeBeforeExplosive, timeExistExplosive, sizeBoxColliderNormal,
         sizeBoxColliderExplosive)

 private:
  void Explode();
  void Show(bool exploding);

  Ref<SceneObject> explosiveFx, sBullet;  // shown during the explosion, and during the flight
  Ref<CircleCollider> circleCollider2D;
  float timeBeforeExplosive = 1, timeExistExplosive = 0.5f;  // seconds of real time
  float sizeBoxColliderNormal = 0.35f, sizeBoxColliderExplosive = 1.1f;
  bool isExplosiving = false;
};

// A shard of ice: it flies a little, stops, and fires guns of its own with the power of the skill.
class BulletActiveSkillPlaneIceShard : public SkillBullet {
 public:
  void StartShoot(float timeBeforeShootUse) { Start(StopAndShoot(timeBeforeShootUse)); }
  // Ends the shard; called from data.
  void FinishTweenShootMainWeapon();

  void OnEnabled() override { StartShoot(timeBeforeShoot); }
  void OnDisabled() override;

  FIELDS(explosiveFx, listGunCtrlUse, timeBeforeShoot)
  OPERATIONS(FinishTweenShootMainWeapon)

 private:
  Routine StopAndShoot(float seconds);

  Ref<SceneObject> explosiveFx;
  std::vector<Ref<ZelbShotCtrl>> listGunCtrlUse;
  float timeBeforeShoot = 0.6f;  // seconds of real time
};

// A saw: it flies up a fixed way, stays there for a while, and cuts whatever comes near.
class BulletChainsawController : public SkillBullet {
 public:
  Vec2 posMove{0, 3.8f};

  void OnEnabled() override { Start(FlyAndStay()); }

  FIELDS(posMove)

 private:
  Routine FlyAndStay();
};
