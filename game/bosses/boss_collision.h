#pragma once
#include "game/enemies/enemy_collision_base.h"

class BossAction;
class BossBody;
class CheckEnemyInScene;

// The hit box of a boss, on the boss's own object. It takes the hit points, moves the bar, opens the damaged form at a
// third, and runs the death sequence once. The named hit boxes are rows of the table in boss_collision.cpp.
class BossCollision : public EnemyCollisionBase {
 public:
  enum class DamagedForm {
    kNone,
    kAlso,     // the hit that opens it goes on as any other, and may be the lethal one
    kInstead,  // the hit that opens it is silent, and a lethal hit never opens it
  };
  struct Rules {
    DamagedForm damagedForm = DamagedForm::kNone;
    bool takesDamage = true;
    bool flashes = true;
    bool reportsToPartner = true;  // in a match of two against two
    bool diesInDeadZone = true;
    const char* trace = nullptr;  // logged at every hit
  };

  explicit BossCollision(Rules rules) : rules_(rules) {}

  void OnCreated() override;
  void OnContact(Collider& other) override;
  void TakeDamage(int damage, bool fromServer) override;
  void LaserOnOnLaserHitTriggeredEnemy(int laserPower) override;
  void Pool_EffectDie() override;

  FIELDS_AND(EnemyCollisionBase, spr)

 protected:
  // The flash and the sound of a hit that the boss survives.
  void ShowHit();
  // Does nothing the second time in a life.
  void StartDeathSequence(bool fromServer);
  virtual void HideBar();

  Ref<BossAction> bossObj;

 private:
  bool OpenDamagedForm();
  Routine DeathSequence(bool fromServer);

  Rules rules_;
  Ref<Tinted> spr;  // what the flash tints; by default the whole body
  Ref<BossBody> body_;
  Ref<CheckEnemyInScene> checkEnemyInScene;
};
