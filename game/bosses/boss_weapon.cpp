#include "game/bosses/boss_weapon.h"

#include "engine/data/random.h"
#include "engine/draw/animator.h"

void BossArmament::Trigger(const char* trigger) {
  for (auto& animator : object().GetAll<Animator>()) animator->SetTrigger(trigger);
}

Routine BossArmament::AttackForEver(std::function<void()> attack) {
  for (;;) {
    attack();
    co_await Seconds(8);
  }
}

// ---- a volley

Routine BossWeapon::Volley() {
  ShowCharge(true);
  Trigger("isAttack1");
  if (timeWindUp == kOpen) co_return;
  co_await Seconds(timeWindUp);
  co_await Fire();
}

Routine BossWeapon::WindUpAndFire() {
  if (times_.windUp > 0) co_await Seconds(times_.windUp);
  co_await Fire();
}

Routine BossWeapon::Fire() {
  Trigger("isAttack2");
  if (MayFire()) {
    gunCtrlListUse = GetTypeGunToShoot();
    OnFire();
    StartGuns();
    if (timeShoot == kOpen) co_return;
    if (timeShoot > 0) co_await Seconds(timeShoot);
  }
  co_await EndVolley();
}

Routine BossWeapon::EndVolley() {
  if (times_.stop > 0) co_await Seconds(times_.stop);
  Trigger("isAttack3");
  StopShootMainWeapon();
  if (times_.tidy > 0) co_await Seconds(times_.tidy);
  ShowCharge(false);
  ChangeAnim_Atk_To_Idle();
  OnRest();
}

// ---- its steps

void BossWeapon::OnCreated() {
  BossArmament::OnCreated();
  if (gunCtrlList.empty()) gunCtrlList = object().GetAll<ZelbShotCtrl>(true);
  gunCtrlListUse = gunCtrlList;
}

void BossWeapon::ShootMainWeaponStep1() {
  if (object().activeInTree()) Start(Volley());
}

const BossWeapon::Guns& BossWeapon::GetTypeGunToShoot() {
  if (!listTypeGun.empty()) {
    valueChooseOld = Random::Other(valueChooseOld, int(listTypeGun.size()));
    return listTypeGun[size_t(valueChooseOld)].oneTypeGun;
  }
  if (gunCtrlListPhase1.empty()) return gunCtrlList;
  return boss().bossDamged ? gunCtrlListPhase2 : gunCtrlListPhase1;
}

void BossWeapon::CeaseFire() {
  StopRoutines();
  ShowCharge(false);
}
