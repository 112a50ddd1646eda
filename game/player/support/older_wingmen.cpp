/*
 * Creates up to two wingmen from the stored choice and passes start and stop orders to their guns.
 * A gun either runs a shot pattern or loops a laser whose hits are reported back through an event.
 * Orders reach only wingmen that exist, so one given before the pair is made has no effect.
 */
#include "game/player/support/older_wingmen.h"

#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/player/craft/get_data_shop_to_main.h"
#include "game/player/weapons/targets.h"
#include "game/state/cache_game.h"

COMPONENT(WingmanGunBulletHell)
COMPONENT(WingmanGunLaser)
COMPONENT(WingmanShootManager)
COMPONENT(WingmanController)

// ---- guns

void WingmanGunBulletHell::WingmanStartShoot() {
  if (mainWeaponZelb) mainWeaponZelb->StartShotRoutine();
}

void WingmanGunBulletHell::WingmanStopShoot() {
  if (mainWeaponZelb) mainWeaponZelb->StopShotRoutine();
}

void WingmanGunLaser::OnCreated() {
  times_ = {timeShowLaser, timeHideLaser};
  if (laserHitScript) laserHitScript->OnLaserDamageTarget.Add(this, &WingmanGunLaser::LaserOnOnLaserHitTriggered);
}

void WingmanGunLaser::WingmanStartShoot() {
  // Ends a loop that is already running; otherwise two loops would switch the same laser.
  StopRoutines();
  if (laserHitScript) Start(laserHitScript->LaserShootLoop(times_));
}

void WingmanGunLaser::LaserOnOnLaserHitTriggered(const Contacts::Hit& hitInfo) {
  // The power is read at each hit, so a changed value counts from the next hit on.
  HitWithLaser(*hitInfo.collider, GetDataShopToMain::Instance()->powerWingman3Laser);
}

// ---- the pair

void WingmanController::OnFirstFrame() {
  ExtensionMethods::Delay(*this, 2, [this] { ShowWingmanChoose(); });
}

void WingmanController::ShowWingmanChoose() {
  int left = CacheGame::GetWingManLeftUserSelected(), right = CacheGame::GetWingManRightUserSelected();
  if (Scenes::ActiveName() == "LevelTryPlane" &&
      GameContext::typeOpenPopupFromTry == GameContext::TypeOpenPopupFromTry::Wingman) {
    (GameContext::typeTryWingman == GameContext::TypeTryWingman::Left ? left : right) = CacheGame::GetWingManUserTry();
  }
  wingmanLeftUse = Make(left, -1);
  wingmanRightUse = Make(right, 1);
}

Ref<SceneObject> WingmanController::Make(int type, float x) {
  // Kinds count from 1: with four templates, 1 to 4 use entries 0 to 3, while 0 or 5 gives an
  // empty reference and that side stays bare.
  if (type < 1 || size_t(type) > listWingmanPrefab.size()) return {};
  Ref<SceneObject> wingman = Instantiate(listWingmanPrefab[size_t(type) - 1], &object());
  wingman->SetLocalPosition({x, 0});
  return wingman;
}

void WingmanController::ForEachGun(void (WingmanGun::*action)()) {
  for (auto& wingman : {wingmanLeftUse, wingmanRightUse}) {
    // Each template must carry a WingmanShootManager with its gun set.
    if (wingman) (*wingman->Get<WingmanShootManager>()->wingmanGunIns.*action)();
  }
}
