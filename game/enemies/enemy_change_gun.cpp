#include "game/enemies/enemy_change_gun.h"

#include "engine/data/random.h"
#include "game/enemies/enemy_action_2017.h"

COMPONENT(EnemyChangeGun)

void EnemyChangeGun::OnCreated() { enemyActionIns = Get<EnemyAction2017>(); }

void EnemyChangeGun::GetTypeGunToShoot() {
  int count = int(listTypeGunEnemy.size());
  if (!count) return;
  // One of the others; a single set has none.
  if (count > 1) valueChooseOld = (valueChooseOld + Random::Through(1, count - 1)) % count;
  enemyActionIns->gunCtrlList = listTypeGunEnemy[size_t(valueChooseOld)].oneTypeGun;
}
