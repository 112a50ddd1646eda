/*
 * Switches the older ship's guns. SetBulletGun applies one row of a table that says which guns
 * fire together; Lend does so for a time and then returns to the main weapon. Loans and speed
 * shots run as delays on this object, so StopAllGun ends them together with the guns.
 */
#include "game/samples/older_ship/player_shoot.h"

#include "game/player/craft/get_data_shop_to_main.h"
#include "game/player/weapons/older_bullets.h"
#include "game/player/weapons/targets.h"

COMPONENT(PlayerShoot)
COMPONENT(OlderBulletValue)

namespace {

constexpr float kInterval = 0.21f, kFastInterval = 0.1f;  // between the main gun's volleys

// Which guns run together.
struct Guns {
  bool main, windSlash, laser, missiles;
};
// Indexed by TypeBulletGun, so the rows must keep the order of its values.
constexpr Guns kGuns[] = {
    {true, false, false, false},  // MainWeapon
    {false, false, true, false},  // Lazer
    {true, false, false, true},   // HomingMissle
    {false, true, false, false},  // WindSlash
};

void Run(const Ref<ZelbShotCtrl>& gun, bool on) {
  // A gun already in the wanted state is left alone, so the main gun fires on without a restart
  // when missiles join or leave it.
  if (!gun || gun->shooting() == on) return;
  on ? gun->StartShotRoutine() : gun->StopShotRoutine();
}

}  // namespace

void PlayerShoot::OnCreated() {
  if (auto first = mainWeaponZelb->object().child(0)) zelbNwayShotMainWeapon = first->Get<VexnorNwayShot>();
}

void PlayerShoot::SetDataWeaponSystem() {
  auto loadout = GetDataShopToMain::Instance();
  // Ways and bullets get the same number: a quantity of 3 sets both to 3.
  zelbNwayShotMainWeapon->m_wayNum = zelbNwayShotMainWeapon->m_bulletNum = loadout->mainWeaponQuantity;
  zelbNwayShotMainWeapon->m_bulletSpeed = loadout->mainWeaponSpeed;
}

void PlayerShoot::SetBulletGun(TypeBulletGun type) {
  const Guns& guns = kGuns[size_t(type)];
  // The return to the main weapon also ends a speed shot.
  if (type == TypeBulletGun::MainWeapon) SetInterval(kInterval);
  Run(mainWeaponZelb, guns.main);
  Run(windSlashZelb, guns.windSlash);
  laserHitScript->object().SetActive(guns.laser);
  for (auto& gun : listGunMissile) Run(gun, guns.missiles);
}

void PlayerShoot::Lend(TypeBulletGun type, float seconds) {
  SetBulletGun(type);
  // Drops the previous loan's delay, which would otherwise cut this one short.
  StopRoutines();
  ExtensionMethods::Delay(*this, seconds, [this] { SetBulletGun(TypeBulletGun::MainWeapon); });
}

void PlayerShoot::SetMissleGun(float seconds) { Lend(TypeBulletGun::HomingMissle, seconds); }
void PlayerShoot::SetWindSlash(float seconds) { Lend(TypeBulletGun::WindSlash, seconds); }

void PlayerShoot::SetLazerGun(float seconds) {
  // Subscribes only once; a further subscription for each pick-up would multiply the damage of a
  // hit.
  if (!std::exchange(setHitLaser, true))
    laserHitScript->OnLaserDamageTarget.Add(this, &PlayerShoot::LaserOnOnLaserHitTriggered);
  Lend(TypeBulletGun::Lazer, seconds);
}

void PlayerShoot::SetChangeSpeedShot(float seconds) {
  SetInterval(kFastInterval);
  // A second pick-up starts the time afresh instead of ending with the first.
  speedShotEnd_.Stop();
  speedShotEnd_ = ExtensionMethods::Delay(*this, seconds, [this] { SetInterval(kInterval); });
}

void PlayerShoot::StopAllGun() {
  Run(mainWeaponZelb, false);
  Run(windSlashZelb, false);
  for (auto& gun : listGunMissile) Run(gun, false);
  laserHitScript->object().SetActive(false);
  // A loan still pending would otherwise start the main gun again later.
  StopRoutines();
}

void PlayerShoot::LaserOnOnLaserHitTriggered(const Contacts::Hit& hit) {
  HitWithLaser(*hit.collider, GetDataShopToMain::Instance()->laserPower);
}

void OlderBulletValue::OnEnabled() {
  auto bullet = Get<BulletPlayerController>();
  bullet->SetValueStart();
  // Copied after SetValueStart, so that it is the value that call leaves.
  power = bullet->power;
}
