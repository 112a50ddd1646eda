/*
 * Connects the ship's attack events to its skin, gun and laser. A change of level sets skin and
 * fan together, and the skill runs one routine through shining and recharging.
 */
#include "game/samples/kit/kit_ship.h"

#include "game/enemies/base_enemy.h"
#include "game/samples/kit/player_parts.h"

COMPONENT(Zorvik::KitShip)

namespace Zorvik {

void KitShip::OnFirstFrame() {
  auto attack = Get<APlayerAttack>();
  attack->onBulletLevelChange.Add(this, [this, attack](int) { ShowLevel(attack->BulletLevel()); });
  attack->onUseSkill.Add(this, [this](const std::string& skill) {
    // The routine also runs during the recharge, so a skill used in that time has no effect.
    if (skill == "Laser" && !shining_.running()) shining_ = Start(Shine());
  });
  laser->onHit.Add(this, &KitShip::Burn);
  ShowLevel(attack->BulletLevel());
}

void KitShip::ShowLevel(int level) {
  int shown = std::clamp(level, skeleton->MinRank(), skeleton->MaxRank());
  skeleton->SetRank(shown);
  // Odd numbers, such as 5 bullets at level 3.
  gun->m_wayNum = gun->m_bulletNum = shown * 2 - 1;
}

Routine KitShip::Shine() {
  laserButton->SetActive(false);
  laser->object().SetActive(true);
  co_await Seconds(laserSeconds);
  laser->object().SetActive(false);
  co_await Seconds(rechargeSeconds);
  laserButton->SetActive(true);
}

void KitShip::Burn(const LaserHitInfo& hit) {
  auto enemy = hit.collider->object().GetInParents<BaseEnemy>();
  if (!enemy) return;
  // Hit points are whole, so fractions are saved up: at 30 a second and frames of 0.02 seconds the
  // first hit adds 0.6 and deals nothing, the second makes 1.2, deals 1 and keeps 0.2.
  heat_ += laserPower * hit.deltaTime;
  int damage = int(heat_);
  heat_ -= float(damage);
  if (damage > 0) enemy->OnTakeDamage(damage);
}

}  // namespace Zorvik
