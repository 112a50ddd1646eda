#pragma once
#include "game/bosses/boss_weapon.h"

// A side gun of the summer boss. Unlike other weapons it fires after its step 3.
class BossEventSummerWeaponLeftRight : public BossArmament {
 public:
  void CeaseFire() override { StopRoutines(); }

  void ShootMainWeaponStep1() { Start(Volley()); }
  Routine ShootMainWeaponStep3();
  void ChangeAnim_Atk_To_Idle() { Trigger("isIdle"); }
  void StopShootMainWeapon();
  void FinishTweenShootMainWeapon() { StopShootMainWeapon(); }

  FIELDS(gunCtrlList)
  OPERATIONS(ShootMainWeaponStep1, ShootMainWeaponStep3, ChangeAnim_Atk_To_Idle, StopShootMainWeapon,
             FinishTweenShootMainWeapon)

 private:
  Routine Volley();

  BossWeapon::Guns gunCtrlList;
};

// The centre gun of the summer boss: a mixed volley, and a volley of homing bullets from the two mouths below it.
class BossEventSummerWeaponCenter : public BossArmament {
 public:
  void OnDisabled() override { CeaseFire(); }
  void CeaseFire() override;

  void ShootWeaponMixedStep1() { Start(MixedVolley()); }
  void ShootWeaponSpawnEnemyStep1() { Start(SpawnVolley()); }
  void StopShootMainWeapon();
  void FinishTweenShootMainWeapon() { StopShootMainWeapon(); }

  FIELDS(gunCtrlMixed, gunCtrlSpawnEnemy, effectGunMixed)
  OPERATIONS(StopShootMainWeapon, FinishTweenShootMainWeapon)

 private:
  Routine MixedVolley();
  Routine SpawnVolley();

  BossWeapon::Guns gunCtrlMixed, gunCtrlSpawnEnemy;
  Ref<SceneObject> effectGunMixed;
};
