#pragma once
#include <string>

#include "engine/draw/particles.h"
#include "game/enemies/enemy_collision.h"
#include "game/enemies/enemy_part.h"

// One of the spider elite's two spiders, which sit at the left and right edge of the screen. Each has hit points of its
// own; the first to break kills the whole enemy.
class Enemy_NhenChild : public EnemyPartCollision, public EnemyPart {
 public:
  std::string typeLeftRight;  // "left", or anything else for the right one
  int hpNhenChild = 100;

  void OnEnabled() override;
  void OnContact(Collider& other) override;
  void OnKilled() override;

  FIELDS_AND(EnemyCollision, typeLeftRight, hpNhenChild)

 protected:
  int FullHitPoints() const override { return hpNhenChild; }
};

// The hit box and the shots of a clan-war boss's spiderling. Every hit takes the same share, whatever the weapon.
class EnemyNhenConClanWarCollision : public EnemyCollision {
 public:
  int damageHit = 20;          // percent of its full hit points
  Ref<Particles> effectShoot;  // the wind-up

  void OnEnabled() override;
  // A shot now, and from the first call of a life on one every so many seconds while it is on screen.
  void ShootLoop(float timeDelay);

  FIELDS_AND(EnemyCollision, damageHit, effectShoot)
  OPERATIONS(ShootLoop)

 protected:
  int Loss(int damage) const override;

 private:
  Routine Shoot();

  bool isShootLoop = false;
};
