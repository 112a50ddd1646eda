#include "game/player/ships/ships.h"

#include "engine/device/log.h"
#include "engine/world/layers.h"
#include "game/enemies/enemy_collision_base.h"

COMPONENT(Aircraft1BataFD)
COMPONENT(Aircraft2SkyWraith)
COMPONENT(Aircraft3FuryOfAres)
COMPONENT(Aircraft6MacBird)
COMPONENT(Aircraft7TwilightX)
COMPONENT(Aircraft8Starbomb)
COMPONENT(Aircraft9IceShard)
COMPONENT(Aircraft10ThunderBolt)

void Aircraft7TwilightX::OnCreated() {
  Aircraft::OnCreated();
  if (laserHitScript) laserHitScript->OnLaserDamageTarget.Add(this, &Aircraft7TwilightX::LaserOnOnLaserHitTriggered);
}

Routine Aircraft7TwilightX::ShootLaser() {
  if (!laserHitScript) co_return;
  Ref<SceneObject> laser = &laserHitScript->object();
  laser->SetActive(true);
  AtEnd off([laser] {
    if (laser) laser->SetActive(false);
  });
  co_await LeadIn(0.8f);
  co_await RealSeconds(UsingSkillTime());
}

void Aircraft7TwilightX::LaserOnOnLaserHitTriggered(const Contacts::Hit& hit) {
  SceneObject& touched = hit.collider->object();
  if (touched.layer() != LayerNumber("Enemy") || IsPartner()) return;
  auto manager = touched.Get<EnemyCollisionManager>();
  if (!manager || !manager->enemyCollisionBase) {
    return Log::Error("Aircaft7 lazer khong tru mau " + touched.name().str());
  }
  manager->enemyCollisionBase->LaserOnOnLaserHitTriggeredEnemy(powerGunActiveSkill());
}

void Aircraft10ThunderBolt::UseActiveSkill() {
  UseSkillShield();
  Start(LeadIn(timeHideFxShootActiveSkill));
  if (vuroLightningBolt) vuroLightningBolt->ActiveLightning(IsPartner() ? 0 : powerGunActiveSkill(), UsingSkillTime());
}
