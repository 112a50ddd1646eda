/*
 * Adds the two wingmen whose weapon is switched on and off by a looping routine instead of firing
 * a shot pattern. The laser reports its hits through an event and deals the current power; the
 * blade hurts through a collider that holds a copy of the power. Both override SetDelays, so that
 * Revenge changes the times of their cycle.
 */
#include "game/player/support/wingmen.h"

#include "engine/device/log.h"
#include "game/frame/sound_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/weapons/targets.h"

COMPONENT(Wingman1Galting)
COMPONENT(Wingman2AutoGalting)
COMPONENT(Wingman3Lazer)
COMPONENT(Wingman4DoubleGalting)
COMPONENT(Wingman5HomingMissile)
COMPONENT(Wingman6Splasher)
COMPONENT(Wingman7LightningBlade)

// ---- laser

void Wingman3Lazer::OnCreated() {
  // Fills times_ with the full durations, which the first cycle needs.
  SetDelays(1);
  if (laserHitScript) laserHitScript->OnLaserDamageTarget.Add(this, &Wingman3Lazer::LaserOnOnLaserHitTriggered);
}

void Wingman3Lazer::ShootMainWeapon() {
  cycle_.Stop();
  if (laserHitScript) cycle_ = Start(laserHitScript->LaserShootLoop(times_));
}

void Wingman3Lazer::LaserOnOnLaserHitTriggered(const Contacts::Hit& hitInfo) {
  // A partner's laser stops here and deals no damage; otherwise only a hit that HitWithLaser turns
  // down is logged.
  if (playerInitScript->IsPartner() || HitWithLaser(*hitInfo.collider, mainWeaponPower)) return;
  Log::Error("wingman 3 lazer khong tru mau " + hitInfo.collider->object().name().str());
}

// ---- blade

// An outline from its right half, which runs from the hilt to the tip.
static std::vector<Vec2> BladeOutline(std::initializer_list<Vec2> half) {
  std::vector<Vec2> outline(half);
  // Mirrors the points from the one before the tip back to the hilt, so the outline stays one loop
  // and the tip isn't doubled: four points become seven.
  for (size_t i = half.size() - 1; i-- > 0;) outline.push_back({-outline[i].x, outline[i].y});
  return outline;
}

void Wingman7LightningBlade::InitData(WingmanTypeEnum type, ::Rank rank, TypePlaneShot typePlaneShot) {
  Wingman::InitData(type, rank, typePlaneShot);
  // The looks are listed by rank minus one, and below rank C none is added.
  if (HasSkillRank(::Rank::C)) Instantiate(listFxAnimDrone.at(size_t(rank) - 1), lightBlade);
}

void Wingman7LightningBlade::InitDataByRank() {
  static const auto normalSize = BladeOutline({{0.3f, -0.1f}, {0.25f, 0.3f}, {0.11f, 3.2f}, {0, 3.5f}});
  // Set before the perks are granted, because LongBlade replaces it with the longer outline.
  colliderInChid->points = normalSize;
  Wingman::InitDataByRank();
  // Copied last, so that the power perks just granted are included.
  colliderInChid->Get<WingmanLightningBladeCollision>()->power = mainWeaponPower;
}

void Wingman7LightningBlade::Grant(Perk perk, float amount) {
  static const auto bigSize = BladeOutline({{0.3f, -0.1f}, {0.3f, 0.3f}, {0.14f, 5.2f}, {0, 5.6f}});
  if (perk == Perk::LongBlade)
    colliderInChid->points = bigSize;
  else
    Wingman::Grant(perk, amount);
}

void Wingman7LightningBlade::ReloadData() {
  // Has to come before the perks: the power of an OverCharge still running would otherwise be
  // copied into the blade.
  EndBoosts();
  InitDataByRank();
}

void Wingman7LightningBlade::ShootMainWeapon() {
  cycle_.Stop();
  cycle_ = Start(ActiveBladeLoop());
}

Routine Wingman7LightningBlade::ActiveBladeLoop() {
  for (;;) {
    SoundManager::PlayEffect("player_blade");
    lightBlade->SetActive(true);
    co_await Seconds(timeActiveBlade);
    lightBlade->SetActive(false);
    // The factor is read as a pause begins, so Revenge leaves a pause under way as it is. At 0.7,
    // a pause of 3 seconds becomes 2.1.
    co_await Seconds(timeHideBlade * hidePercent_);
  }
}
