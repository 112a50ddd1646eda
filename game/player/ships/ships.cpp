#include "game/player/ships/ships.h"

#include "engine/device/log.h"
#include "game/player/shown.h"
#include "game/player/weapons/targets.h"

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
  Shown laser(&laserHitScript->object());
  co_await LeadIn(0.8f);
  co_await RealSeconds(UsingSkillTime());
}

void Aircraft7TwilightX::LaserOnOnLaserHitTriggered(const Contacts::Hit& hit) {
  if (IsPartner() || HitWithLaser(*hit.collider, powerGunActiveSkill())) return;
  Log::Error("Aircaft7 lazer khong tru mau " + hit.collider->object().name().str());
}

void Aircraft10ThunderBolt::UseActiveSkill() {
  UseSkillShield();
  Start(LeadIn(timeHideFxShootActiveSkill));
  if (vuroLightningBolt) vuroLightningBolt->ActiveLightning(IsPartner() ? 0 : powerGunActiveSkill(), UsingSkillTime());
}
