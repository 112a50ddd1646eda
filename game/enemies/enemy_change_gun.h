#pragma once
#include <vector>

#include "game/enemies/patterns/zelb_shot.h"

class EnemyAction2017;

// Guns that fire together.
struct TypeGunEnemy {
  std::vector<Ref<ZelbShotCtrl>> oneTypeGun;
  FIELDS(oneTypeGun)
};

// Gives an enemy another set of guns before each attack of a loop, never the same one twice in a row.
class EnemyChangeGun : public Behaviour {
 public:
  void OnCreated() override;
  void GetTypeGunToShoot();

  std::vector<TypeGunEnemy> listTypeGunEnemy;
  FIELDS(listTypeGunEnemy)

 private:
  Ref<EnemyAction2017> enemyActionIns;
  int valueChooseOld = 0;
};
