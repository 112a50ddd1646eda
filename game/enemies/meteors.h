#pragma once
#include "game/enemies/enemy_action_2017.h"
#include "game/enemies/enemy_collision.h"
#include "game/enemies/patterns/zelb_patterns.h"

// The hit box of a meteor. It fires the meteor's guns as it bursts, and one that leaves the screen counts as shot down.
// A meteor of a shower rides on a bullet, which goes back to its pool in the meteor's place.
class MeteorCollision : public EnemyCollision {
 public:
  void OnContact(Collider& other) override;
  // Stops and, half a second later, bursts by itself.
  Routine ShootSelf();

  OPERATIONS(ShootSelf)

 protected:
  void Break(bool fromServer) override;

 private:
  void End(EnemyKilledBy type);
};

// A rock that fires its guns at once when told to shoot, without the steps of an attack animation.
class MeteorController : public EnemyAction2017 {
 public:
  void Shoot();
  void Change_Atk_To_Idle();

  OPERATIONS_AND(EnemyAction2017, Shoot, Change_Atk_To_Idle)
};

// A meteor shower: a spray of bullets that each carry a meteor, on their second child.
class RandomShootMeteor : public ZelbRandomShot {
 public:
  int Hp = 100;  // of each meteor

  RandomShootMeteor();
  FIELDS_AND(ZelbRandomShot, Hp)

 protected:
  bool Load(ZelbBullet& bullet) override;
};
