#include "game/state/damage_bullet_item_config.h"

#include "game/frame/game_context.h"
#include "game/state/cache_game.h"
#include "game/state/sheets.h"

std::string DamageBulletItemConfig::GetCurrentWorld() {
  int32_t world = GameContext::inSceneTutorial() ? 0 : CacheGame::WorldOf(CacheGame::GetCurrentLevel());
  return "DamageItemWorld" + std::to_string(world);
}

void DamageBulletItemConfig::LoadData() {
  const DamageBulletItemSheet& row = DamageBulletItemSheet::Get(GetCurrentWorld());
  timeCoolDown = row.TimeCoolDown;
  damageHommingMissile = row.HomingMissle;
  damageLazerBeam = row.LazerBeam;
  damageWaveCutter = row.WaveCutter;
  damageSuperBomb = row.SuperBomb;
}
