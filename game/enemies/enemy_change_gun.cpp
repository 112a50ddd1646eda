#include "game/enemies/enemy_change_gun.h"

#include "engine/data/random.h"
#include "game/enemies/enemy_action_2017.h"

COMPONENT(EnemyChangeGun)

void EnemyChangeGun::OnCreated() { enemyActionIns = Get<EnemyAction2017>(); }

void EnemyChangeGun::GetTypeGunToShoot() {
  if (listTypeGunEnemy.empty()) return;
  valueChooseOld = Random::Other(valueChooseOld, int(listTypeGunEnemy.size()));
  enemyActionIns->gunCtrlList = listTypeGunEnemy[size_t(valueChooseOld)].oneTypeGun;
}
