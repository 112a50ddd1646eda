/*
 * Strikes targets with lightning bolts, in cycles of showing and pausing. Strike is the shared
 * step: it asks the derived class for targets through UpdateListEnemy, ties one bolt to each and
 * calls DamageEnemy. The derived classes decide who is struck, what it costs them and how long the
 * cycle repeats, while LightningTracker keeps the far end of a bolt on its target.
 */
#include "game/player/weapons/lightning.h"

#include <algorithm>
#include <cmath>

#include "game/enemies/enemy_collision_base.h"
#include "game/frame/effect_list.h"
#include "game/frame/extension_methods.h"
#include "game/frame/sound_manager.h"
#include "game/player/craft/get_data_shop_to_main.h"
#include "game/player/shown.h"
#include "game/player/weapons/targets.h"

COMPONENT(LightningTracker)
COMPONENT(VuroLightningBolt)
COMPONENT(SecondaryWeaponGunLightingBolt)
COMPONENT(LightningWeapon)

namespace {

constexpr size_t kOlderLightningTargets = 3;

std::vector<Ref<Collider>> FirstOf(std::vector<Ref<Collider>> colliders, size_t most) {
  // Without the min, resize would pad a short list with empty references: 2 colliders with a limit
  // of 3 stay 2.
  colliders.resize(std::min(colliders.size(), most));
  return colliders;
}

// Deals the damage and returns the spark; an enemy that dies of it gets none.
Ref<SceneObject> Electrocute(Collider& enemy, int damage) {
  if (auto hitBox = HitBoxOf(enemy)) hitBox->TakeDamage(damage, false);
  if (!enemy.object().activeInTree()) return {};
  return EffectList::Play(&EffectList::enemyTriggerBulletLightingBolt, enemy.position());
}

}  // namespace

void LightningTracker::Follow(SceneObject& target) {
  endTarget = &target;
  life_ = target.deactivations();
  // Places the end at once, so the bolt does not first show at its former target.
  OnLateFrame();
}

void LightningTracker::OnLateFrame() {
  // A changed count means the target was deactivated since Follow, even if it is active again by
  // now.
  if (endTarget && endTarget->deactivations() == life_) place_ = endTarget->position();
  SetPosition(place_);
}

// ---- a strike

Routine LightningStriker::Strike(float showTime, float hideTime) {
  {
    // Cut to the number of bolts, so that index i below is valid in both lists.
    auto targets = FirstOf(UpdateListEnemy(), lightningBoltPrefab.size());
    Shown charge(targets.empty() ? nullptr : fxBeforeShoot);
    // Both guards end with this block, so the bolts are hidden during the hideTime pause.
    AtEnd hide([this] { HideBolts(); });
    if (!targets.empty()) SoundManager::PlayEffect("player_lightning");
    for (size_t i = 0; i < targets.size(); ++i) {
      if (!targets[i] || !targets[i]->isActive()) continue;  // it went with an earlier target
      LightningBolt& bolt = *lightningBoltPrefab[i];
      // Follow must come before DamageEnemy: if the hit deactivates the target, a count taken
      // afterwards would match and the bolt would trail the reused enemy.
      bolt.destination->Get<LightningTracker>()->Follow(targets[i]->object());
      bolt.object().SetActive(true);
      DamageEnemy(*targets[i]);
    }
    co_await RealSeconds(showTime);
  }
  co_await RealSeconds(hideTime);
}

void LightningStriker::HideBolts() {
  for (auto& bolt : lightningBoltPrefab) {
    if (bolt) bolt->object().SetActive(false);
  }
}

Routine LightningStriker::CoShowHide(float showTime, float hideTime) {
  for (;;) co_await Strike(showTime, hideTime);
}

// ---- the ship's skill

void VuroLightningBolt::ActiveLightning(int skillPower, float usingSkillTime) {
  damage = skillPower;
  Start(StrikeFor(usingSkillTime));
}

Routine VuroLightningBolt::StrikeFor(float seconds) {
  constexpr float kShortestCycle = 0.1f;  // for data that leaves both times at 0
  float cycle = std::max(shootingTime + waitingTime, kShortestCycle);
  // Rounded up: with a cycle of 1.5, a skill of 5 seconds gets 4 strikes, the last starting at
  // 4.5.
  for (int left = int(std::ceil(seconds / cycle)); left > 0; --left) {
    co_await Strike(shootingTime, cycle - shootingTime);
  }
}

std::vector<Ref<Collider>> VuroLightningBolt::UpdateListEnemy() const {
  auto enemies = EnemiesInPlayArea();
  auto distance = [from = startPoint->position()](const Ref<Collider>& enemy) {
    return (enemy->position() - from).SquaredLength();
  };
  std::ranges::stable_sort(enemies, {}, distance);
  // A negative number would become a huge size_t, so it counts as 0.
  return FirstOf(std::move(enemies), size_t(std::max(numberOfEnemies, 0)));
}

void VuroLightningBolt::DamageEnemy(Collider& enemy) {
  // Integer division: a damage of 100 gives 34, and 2 gives 1.
  if (auto spark = Electrocute(enemy, damage / 3 + 1)) spark->SetParent(&enemy.object());
}

// ---- the older ones

void SecondaryWeaponGunLightingBolt::SecondaryWeaponStartShoot() {
  StopRoutines();
  Start(CoShowHide(showTime, hideTime));
}

std::vector<Ref<Collider>> SecondaryWeaponGunLightingBolt::UpdateListEnemy() const {
  return FirstOf(EnemiesInPlayArea(), kOlderLightningTargets);
}

void SecondaryWeaponGunLightingBolt::DamageEnemy(Collider& enemy) {
  Electrocute(enemy, GetDataShopToMain::Instance()->secondaryWeaponPower);
}

void LightningWeapon::OnFirstFrame() {
  ExtensionMethods::Delay(*this, 5, [this] { Shoot(); });
}

std::vector<Ref<Collider>> LightningWeapon::UpdateListEnemy() const {
  // Takes any collider in the area, not just enemies; DamageEnemy keeps its empty base version
  // here.
  Rect area = Rect{topLeft->position(), topLeft->position()}.With(bottomRight->position());
  return FirstOf(Contacts::Overlapping(area), kOlderLightningTargets);
}
