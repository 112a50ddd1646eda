/*
 * Spawns the enemies of the sample turns: SpawnEnemy() takes a step and the enemy's number within
 * it, and picks that step's settings. The lists are indexed unchecked, so both must stay within
 * StepCount() and EnemiesOf(). TurnManagerEx3 restarts, numbers and lists its enemies itself,
 * while the others leave them to InitEnemy().
 */
#include "game/samples/kit/turns.h"

#include "game/samples/kit/battleship.h"

COMPONENT(Zorvik::Demo::TurnManagerEx1)
COMPONENT(Zorvik::Demo::TurnManagerEx2)
COMPONENT(Zorvik::Demo::TurnManagerEx3)
COMPONENT(Zorvik::Demo::BattleshipAsTurn)
COMPONENT(Zorvik::Demo::FreeTurn)
COMPONENT(Zorvik::Demo::FreeWave)

namespace Zorvik::Demo {

void TurnManagerEx1::SpawnEnemy(int step, int) {
  const MiniTurnEx1& mini = listMiniTurn[size_t(step)];
  InitEnemy(*Spawn(mini, {position(), object().angle()}), mini);
}

void TurnManagerEx2::SpawnEnemy(int step, int n) {
  const MiniTurnEx2& mini = listMiniTurn[size_t(step)];
  InitEnemy(*Spawn(mini, {position() + mini.start(n), object().angle()}), mini);
}

void TurnManagerEx3::SpawnEnemy(int step, int n) {
  const MiniTurnEx3& mini = listMiniTurn[size_t(step)];
  Vec2 end = mini.endPosition.empty() ? Vec2{} : mini.endPosition[size_t(n)];
  Ref<BaseEnemy> enemy = Spawn(mini, {position(), object().angle()});
  enemy->properties = {end.x, end.y};
  enemy->Restart();
  // Numbers run on across the steps: after steps of 3 and 4 enemies, enemy 1 of step 2 gets 1 + 4
  // + 3 = 8.
  enemy->index = n;
  while (step > 0) enemy->index += EnemiesOf(--step);
  enemyList_.Add(enemy);
}

void BattleshipAsTurn::BeginTurn() {
  timeToNextEnemy = 0;  // body and guns come at once
  TurnManager::BeginTurn();
}

void BattleshipAsTurn::SpawnEnemy(int step, int n) {
  // Step 0 is the body and step k takes gun entry k - 1, so body_ is set before a gun reads it.
  const MiniTurnEx2* gunStep = step ? &listGunTurret[size_t(step) - 1] : nullptr;
  const MiniTurn& mini = gunStep ? static_cast<const MiniTurn&>(*gunStep) : battleshipBody;
  Ref<BaseEnemy> enemy = Spawn(mini, {position(), object().angle()});
  if (gunStep) {
    // Throws std::bad_cast if the enemy of a gun step is no GunTurret.
    GunTurret& gun = dynamic_cast<GunTurret&>(*enemy);
    gun.battleshipBody = dynamic_cast<Battleship*>(body_.Get());
    gun.offsetToBody = gunStep->start(n);
  } else {
    body_ = enemy;
  }
  InitEnemy(*enemy, mini);
}

void FreeWave::RegisterInstance() {
  Singleton::RegisterInstance();
  FindTurns(object());
}

}  // namespace Zorvik::Demo
