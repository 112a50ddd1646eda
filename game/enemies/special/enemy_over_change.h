#pragma once
#include "engine/draw/animator.h"
#include "engine/draw/particles.h"
#include "engine/world/collider.h"
#include "game/enemies/enemy_collision.h"
#include "game/enemies/ship_finder.h"

class EnemyAction2017;

// The charging laser enemy. In each cycle it stops, drops its shield, charges, then fires a beam that turns after the
// ship. Three pods show a counter of hits: when the last one bursts during the charge, it is stunned instead of firing.
class EnemyOverChangeController : public Behaviour {
 public:
  Ref<SceneObject> shield, gunLaser;
  Ref<SceneObject> avatarEnemy;                   // the gun's mount
  Ref<Particles> effect;                          // the charge; it can be broken while this is shown
  Ref<SceneObject> effect_L, effect_R, effect_B;  // the pods, in the order in which they burst
  Ref<Animator> animEnemy;
  float timeShowLaser = 1.5f, timeStun = 4.5f;
  float damageIsStun = 100;  // hits that break the charge
  bool isStun = false;

  void OnEnabled() override;
  void OnFrame() override;

  void StartOverChangeShootLoop(float timeLoop) { Start(OverChangeShoot(timeLoop)); }
  // The hits that are still needed. It stands still while the beam is on.
  float DamageLimit() const { return damageLimit; }
  void SetDamageLimit(float value);

  FIELDS(shield, gunLaser, avatarEnemy, effect, effect_L, effect_R, effect_B, animEnemy, timeShowLaser, timeStun,
         damageIsStun)
  OPERATIONS(StartOverChangeShootLoop)

 private:
  Routine OverChangeShoot(float timeLoop);
  Routine Charge();
  Routine Fire();
  Routine StunIfCharging();
  void SetShielded(bool shielded);
  void ShowPods();

  Ref<EnemyAction2017> enemyObj;
  ShipFinder player;
  float damageLimit = 0;
  bool isFollow = false;  // the beam is on
};

// Its hit box: each hit also lowers the counter, and none makes it flash.
class EnemyOverChangeCollision : public EnemyCollision {
 public:
  void TakeDamage(int damage, bool fromServer) override;

 protected:
  void ShowHit() override;
};
