#include "game/bosses/boss_weapon.h"

#include "engine/data/random.h"
#include "engine/draw/animator.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/turn_manager.h"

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

Routine BossWeapon::Volley(const BulletList* list) {
  ShowCharge(true);
  Trigger("isAttack1");
  if (timeWindUp == kOpen) co_return;
  co_await Seconds(timeWindUp);
  co_await Fire(list);
}

Routine BossWeapon::WindUpAndFire() {
  if (times_.windUp > 0) co_await Seconds(times_.windUp);
  co_await Fire(bulletData);
}

Routine BossWeapon::Fire(const BulletList* list) {
  Trigger("isAttack2");
  if (times_.delay > 0) co_await Seconds(times_.delay);
  if (MayFire()) {
    if (!list) gunCtrlListUse = GetTypeGunToShoot();
    OnFire();
    list ? void(Start(ShootBullet(*list))) : StartGuns();
    if (timeShoot == kOpen) co_return;
    if (timeShoot > 0) co_await Seconds(timeShoot);
  }
  co_await EndVolley(list);
}

Routine BossWeapon::EndVolley(const BulletList* list) {
  if (times_.stop > 0) co_await Seconds(times_.stop);
  Trigger("isAttack3");
  if (times_.stops) StopVolley(list);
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

void BossWeapon::Shoot(const BulletList& list) {
  bulletData = &list;
  ShootMainWeaponStep1();
}

void BossWeapon::StartVolley(const BulletList* list) {
  if (object().activeInTree()) Start(Volley(list));
}

void BossWeapon::StopShootMainWeapon() { bulletData ? StopAll(*bulletData) : StopAll(gunCtrlListUse); }

void BossWeapon::StopVolley(const BulletList* list) { list == bulletData ? StopShootMainWeapon() : StopAll(*list); }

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

// ---- weapons that call for more

void BossSpawner::OnFire() {
  if (auto turns = FreeWavePelarqo::Instance()) turns->StartTurn(group_, tranSpawnBaby);
}

void BossWeaponWithRain::PlaceAbove(const Template& controller, Vec2 offset) {
  above_ = Instantiate(controller, {MainScene::Instance()->posAnchorTop->position() + offset})->Get<ZelbShotCtrl>();
}

void BossWeaponWithRain::OnRest() {
  Prepare(*above_);
  above_->StartShotRoutine();
}

void BossWeaponWithRain::CeaseFire() {
  BossWeapon::CeaseFire();
  if (above_) CeaseFireOf(above_->object());
}
