// The beetle: guns in front and at its sides, meteors that burst when they are shot, and a sea of fire along the bottom
// of the screen.
#include "engine/draw/particles.h"
#include "engine/world/collider.h"
#include "game/bosses/clan_war/clan_war_boss.h"
#include "game/enemies/enemy_collision.h"
#include "game/frame/effect_list.h"
#include "game/frame/extension_methods.h"
#include "game/frame/fu.h"
#include "game/levels/main_scene.h"

BOSS_WEAPON(BossBoLanCutClanWarMainWeapon, .windUp = 0.2f, .tidy = 1)

class BossBoLanCutWeaponLeftRight : public BossWeapon {
 public:
  BossBoLanCutWeaponLeftRight() : BossWeapon({.windUp = 0.3f, .stops = false}) {}

  SECOND_ATTACK(ShootPlasma, bulletDataPlasma)
};
COMPONENT(BossBoLanCutWeaponLeftRight)

class BossBoLanCutClanWarMainWeaponHead : public BossWeapon {
 public:
  BossBoLanCutClanWarMainWeaponHead() : BossWeapon({.windUp = 2, .shoot = 0, .stop = 2}) {}

  SECOND_ATTACK(ShootBulletSole, bulletDataSole)

 private:
  // Both attacks stop the main list; the other one ends by itself.
  void StopVolley(const BulletList*) override {
    if (bulletData) StopShootMainWeapon();
  }
};
COMPONENT(BossBoLanCutClanWarMainWeaponHead)

// Spits, and some time later sets the bottom of the screen on fire for a time that depends on the phase. From the spit
// on, the sea's child "mark" shows how high it will reach.
class BossBoLanCutSpitFire : public BossWeapon {
 public:
  BossBoLanCutSpitFire() : BossWeapon({.windUp = 0.2f, .delay = 2.5f, .tidy = 2.3f, .stops = false}) {}

  void OnFirstFrame() override {
    effectSpitFire = Instantiate(effectSpitFirePrefab, {MainScene::Instance()->posAnchorBottom->position()});
    PutOut();
    effectSpitFire->SetActive(false);
  }
  void CeaseFire() override {
    BossWeapon::CeaseFire();
    ShowMark(false);
    PutOut();
  }

  FIELDS_AND(BossWeapon, effectSpitFirePrefab, timeShowFireSea_Phase1, timeShowFireSea_Phase2, timeShowFireSea_Phase3)
  WEAPON_STEPS(SpitFireStep1, SpitFireStep2, SpitFireStep3)

 private:
  void OnFire() override {
    ShowCharge(false);
    effectSpitFire->SetActive(true);
    ShowMark(true);
  }
  void OnRest() override {
    ShowMark(false);
    effectSpitFire->Get<Collider>()->SetEnabled(true);
    for (auto& flames : effectSpitFire->GetAll<Particles>()) flames->Play();
    Start(EndSeaFire(size_t(boss<PhasedBoss>().phase)));
  }
  // After a fourth phase has begun it would burn on.
  Routine EndSeaFire(size_t phase) {
    const float seconds[] = {timeShowFireSea_Phase1, timeShowFireSea_Phase2, timeShowFireSea_Phase3};
    if (phase >= std::size(seconds)) co_return;
    co_await Seconds(seconds[phase]);
    PutOut();
  }

  // The flames die down by themselves.
  void PutOut() {
    if (!effectSpitFire) return;
    effectSpitFire->Get<Collider>()->SetEnabled(false);
    for (auto& flames : effectSpitFire->GetAll<Particles>()) flames->Stop();
  }
  void ShowMark(bool shown) {
    if (effectSpitFire) SetShown(effectSpitFire->FindChild("mark"), shown);
  }

  Template effectSpitFirePrefab;
  Ref<SceneObject> effectSpitFire;
  float timeShowFireSea_Phase1 = 3, timeShowFireSea_Phase2 = 3, timeShowFireSea_Phase3 = 3;
};
COMPONENT(BossBoLanCutSpitFire)

class BossBoLanCutClanWarAction : public ClanWarBoss {
 public:
  void ShootMainWeaponCenter() { Shoot("ShootMainWeaponCenter", {bossMainWeanponCenter}); }
  void ShootMainWeaponLeftRight() { Shoot("ShootMainWeaponLeftRight", {bossMainWeanponLeft, bossMainWeanponRight}); }
  void ShootMainWeaponHead() { Shoot("ShootMainWeaponHead", {bossMainWeanponHead}); }
  void ShootPlasma() {
    for (auto& gun : {bossMainWeanponLeft, bossMainWeanponRight}) gun->ShootPlasma(GetBulletDataAction("ShootPlasma"));
  }
  void ShootBulletSole() { bossMainWeanponHead->ShootBulletSole(GetBulletDataAction("ShootBulletSole")); }
  void ShootSpitFire() { bossSpitFire->ShootMainWeaponStep1(); }

  FIELDS_AND(ClanWarBoss, bossMainWeanponCenter, bossMainWeanponLeft, bossMainWeanponRight, bossMainWeanponHead,
             bossSpitFire)
  OPERATIONS_AND(ClanWarBoss, ShootMainWeaponCenter, ShootMainWeaponLeftRight, ShootMainWeaponHead, ShootPlasma,
                 ShootBulletSole, ShootSpitFire)

 private:
  Ref<BossWeapon> bossMainWeanponCenter, bossSpitFire;
  Ref<BossBoLanCutWeaponLeftRight> bossMainWeanponLeft, bossMainWeanponRight;
  Ref<BossBoLanCutClanWarMainWeaponHead> bossMainWeanponHead;
};
COMPONENT(BossBoLanCutClanWarAction)

// The hit box of a meteor: a bullet that can be shot down, and bursts then. Nobody scores for it.
class BossBoLanCutThienThachCollision : public EnemyCollision {
 public:
  void OnEnabled() override { enemyObj->currentHP = enemyObj->maxHP; }
  void OnContact(Collider& other) override {
    HandleContact(other);
    if (other.tag() == "DeadZone") Leave();
  }
  void Pool_EffectDie() override {
    if (EffectList::Instance()->enemyDie) Fu::SpawnExplosion(enemyObj->dieExplosion, position());
  }

  FIELDS_AND(EnemyCollision, gun)

 private:
  // It leaves in a moment, so only what the burst fires by then comes out.
  void Break(bool) override {
    if (!gun->shooting()) gun->StartShotRoutine();
    ExtensionMethods::Delay(
        *this, 0.1f, [this] { Leave(); }, true);
    Pool_EffectDie();
  }
  void Leave() { ZelbObjectPool::Instance()->ReleaseBullet(Get<ZelbBullet>()); }

  Ref<ZelbShotCtrl> gun;
};
COMPONENT(BossBoLanCutThienThachCollision)
