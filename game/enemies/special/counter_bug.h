#pragma once
#include <vector>

#include "engine/draw/animator.h"
#include "engine/draw/particles.h"
#include "game/enemies/enemy_collision.h"
#include "game/enemies/patterns/zelb_shot.h"

class CounterBugShieldControl;

// The counter bug's shield. It swallows shots and heats up with them; its animation shows the heat and, beyond 100,
// makes the bug fire back. It cools while nothing hits it.
class ShieldCollision : public Behaviour {
 public:
  Ref<Particles> effect;  // of a hit that heats it
  float hitIndex = 1.5f;  // heat of one hit
  float index = 10;       // heat lost in a second without hits

  void OnEnabled() override;
  void OnFrame() override;
  void OnContact(Collider& other) override;

  float Count() const { return count; }
  void SetCount(float value);
  // For a new life of the bug.
  void Reset();

  // ---- what its animation calls

  void ShieldShoot();
  void ChangeAnimBlue();
  void DeActiveShield();

  FIELDS(effect, hitIndex, index)
  OPERATIONS(ShieldShoot, ChangeAnimBlue, DeActiveShield)

 private:
  Ref<CounterBugShieldControl> enemyObj;
  float count = 0;       // its heat
  float time = 1;        // seconds until it next cools
  bool isShoot = false;  // it was hit in this second
};

// The hit box of the counter bug, which raises its shield at intervals and takes no damage behind it.
class CounterBugShieldControl : public EnemyCollision {
 public:
  float timeActiveShield = 3, timeShieldLoop = 6;  // seconds the shield stays, and from one to the next
  Ref<ShieldCollision> shield;
  Ref<Animator> animEnemy, animShield;
  std::vector<Ref<ZelbShotCtrl>> listGun;  // of the counter-attack
  bool isShield = false;

  void OnDisabled() override;
  void HandleContact(Collider& other) override;
  void TakeDamage(int damage, bool fromServer) override;

  // Once in a life.
  void ActiveShieldLoop();
  void Shoot();
  void Change_Atk_To_Idle() { animEnemy->SetTrigger("isIdle"); }

  FIELDS_AND(EnemyCollision, timeActiveShield, timeShieldLoop, shield, animEnemy, animShield, listGun)
  OPERATIONS(ActiveShieldLoop, Change_Atk_To_Idle)

 private:
  Routine RaiseShield();

  bool isLoopActiveShiled = false;
};
