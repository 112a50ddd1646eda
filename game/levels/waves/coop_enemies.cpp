#include "game/levels/waves/coop_enemies.h"

#include <algorithm>

#include "engine/world/pool.h"
#include "game/frame/const.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"

// The table keeps enemies that have gone back to their pool, and may have come out of it under another uid.
static Ref<BaseEnemy> LivingEnemy(int uid) {
  auto found = CoopEnemies::dictionaryEnemy.find(uid);
  if (found == CoopEnemies::dictionaryEnemy.end() || !found->second || found->second->uid != uid) return {};
  return Pool::Named(Const::enemyPoolName)->IsOut(&found->second->object()) ? found->second : nullptr;
}

void CoopEnemies::TakeDeath(int uid) {
  hashSetIdDieEnemey.insert(uid);
  if (Ref<BaseEnemy> enemy = LivingEnemy(uid)) enemy->SetDie();
}

// The enemy takes the damage itself, so that it can die of it. So its hit points fall only to what they were before.
void CoopEnemies::TakeHit(int uid, int hitPointsLeft, int damage) {
  if (damage < 0) return;
  dictionaryCurrentHPEnemy[uid] = hitPointsLeft;
  Ref<BaseEnemy> enemy = LivingEnemy(uid);
  if (!enemy) return;
  const int64_t before = std::max<int64_t>(0, int64_t(hitPointsLeft) + damage);
  enemy->currentHP = int(std::min<int64_t>(enemy->currentHP, before));
  enemy->SetHPFromServer(damage);
}

void CoopEnemies::TellDeath(BaseEnemy& enemy) {
  Ref<PlayerInit> player = AllPlayerManager::LocalPlayer();
  if (player && player->isTestingMode) return;
  Guarded("CoopEnemies", [&] { OnDied(enemy); });
  hashSetIdDieEnemey.insert(enemy.uid);
}

void CoopEnemies::Clear() {
  dictionaryEnemy.clear();
  dictionaryCurrentHPEnemy.clear();
  hashSetIdDieEnemey.clear();
}
