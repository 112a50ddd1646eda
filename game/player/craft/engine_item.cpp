#include "game/player/craft/engine_item.h"

#include "game/enemies/enemy_drop_item.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"

COMPONENT(EngineItem)

void EngineItem::OnFirstFrame() { playerInitScript = object().GetInParents<PlayerInit>(); }

void EngineItem::ChangeMainWeaponPowerPercent(float amount) {
  if (amount >= 0) playerInitScript->Aircraft()->ChangeMainWeaponPowerPercent(percentBonusDamageMainGun += amount);
}

void EngineItem::ChangeSecondWeaponPowerPercent(float amount) {
  if (amount >= 0) playerInitScript->Aircraft()->ChangeSecondWeaponPowerPercent(percentBonusDamageSecondGun += amount);
}

void EngineItem::ChangePowerActiveSkillPercent(float amount) {
  if (amount < 0) return;
  playerInitScript->Aircraft()->ChangePowerGunActiveSkillPercent(percentBonusDamageActiveSkill += amount);
}

void EngineItem::ChangeBonusDropEnginePercent(float amount) {
  EnemyDropItemBonus::SetBonusDropEngine(int(percentBonusDropEngine += amount));
}

void EngineItem::ChangeBonusDropItemPowerPercent(float amount) {
  EnemyDropItemBonus::SetBonusDropItemPower(int(percentBonusDropItemPower += amount));
}

void EngineItem::ChangeBonusDropCoinPercent(float amount) {
  EnemyDropItemBonus::SetBonusDropCoin(int(percentBonusDropCoin += amount));
}
