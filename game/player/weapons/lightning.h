#pragma once
#include <vector>

#include "engine/draw/beam.h"
#include "game/player/weapons/secondary_guns.h"

// The far end of a lightning bolt. It follows its target, and stays where it was when the target dies, because a pooled
// enemy may be back elsewhere a moment later.
class LightningTracker : public Behaviour {
 public:
  void Follow(SceneObject& target);
  void OnLateFrame() override;

 private:
  Ref<SceneObject> endTarget;
  uint32_t life_ = 0;  // the target's deactivations so far
  Vec2 place_;
};

// What all lightning weapons do: pick targets, show one bolt to each, hurt them, pause. They count real time, so they
// also strike while the game is slowed or paused. Only one kind uses the base's start and stop.
class LightningStriker : public SecondaryWeaponGun {
 public:
  FIELDS(lightningBoltPrefab, fxBeforeShoot)

 protected:
  // The candidates of a strike, best first; those beyond the number of bolts are spared.
  virtual std::vector<Ref<Collider>> UpdateListEnemy() const = 0;
  virtual void DamageEnemy(Collider& enemy) {}

  Routine Strike(float showTime, float hideTime);
  Routine CoShowHide(float showTime, float hideTime);

 private:
  void HideBolts();

  std::vector<Ref<LightningBolt>> lightningBoltPrefab;  // the destination of each carries a LightningTracker
  Ref<SceneObject> fxBeforeShoot;                       // shown with the bolts; may be missing
};

// The skill of the ship ThunderBolt: strikes the nearest enemies again and again for as long as the skill lasts.
class VuroLightningBolt : public LightningStriker {
 public:
  float shootingTime = 0.5f, waitingTime = 1;  // seconds that the bolts show, and between two strikes
  int numberOfEnemies = 3;

  // Each strike deals a third of the damage, and at least 1.
  void ActiveLightning(int damage, float usingSkillTime);

  FIELDS_AND(LightningStriker, shootingTime, waitingTime, numberOfEnemies, startPoint)

 protected:
  std::vector<Ref<Collider>> UpdateListEnemy() const override;
  void DamageEnemy(Collider& enemy) override;

 private:
  Routine StrikeFor(float seconds);

  Ref<SceneObject> startPoint;  // distances count from here
  int damage = 0;
};

// The lightning kind of the older secondary guns: strikes up to three enemies until it is stopped.
class SecondaryWeaponGunLightingBolt : public LightningStriker {
 public:
  void SecondaryWeaponStartShoot() override;
  void SecondaryWeaponStopShoot() override { StopRoutines(); }

  FIELDS_AND(LightningStriker, showTime, hideTime)

 protected:
  std::vector<Ref<Collider>> UpdateListEnemy() const override;
  void DamageEnemy(Collider& enemy) override;

 private:
  float showTime = 0.5f, hideTime = 3;
};

// Harmless lightning for show: from five seconds after its start it strikes up to three things within its own area.
class LightningWeapon : public LightningStriker {
 public:
  void Shoot() { Start(CoShowHide(showTime, hideTime)); }

  void OnFirstFrame() override;

  FIELDS_AND(LightningStriker, showTime, hideTime, topLeft, bottomRight)

 protected:
  std::vector<Ref<Collider>> UpdateListEnemy() const override;

 private:
  float showTime = 0.5f, hideTime = 3;
  Ref<SceneObject> topLeft, bottomRight;
};
