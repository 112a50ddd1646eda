#pragma once
#include "game/levels/waves/turn_manager.h"

// The kit's sample turns, which show how a level's structure is extended.

namespace Zorvik::Demo {

// Its enemies come one after the other.
class TurnManagerEx1 : public TurnManager {
 public:
  std::vector<MiniTurnEx1> listMiniTurn;
  FIELDS_AND(TurnManager, listMiniTurn)

 protected:
  int StepCount() const override { return int(listMiniTurn.size()); }
  int EnemiesOf(int step) const override { return std::max(listMiniTurn[size_t(step)].number, 1); }
  void SpawnEnemy(int step, int n) override;
};

struct MiniTurnEx2 : MiniTurn {
  std::vector<Vec2> startPosition;  // from the turn's place; an enemy for each
  int count() const { return std::max(int(startPosition.size()), 1); }
  Vec2 start(int n) const { return startPosition.empty() ? Vec2{} : startPosition[size_t(n)]; }
  FIELDS_AND(MiniTurn, startPosition)
};

// Its enemies come in formation.
class TurnManagerEx2 : public TurnManager {
 public:
  std::vector<MiniTurnEx2> listMiniTurn;
  FIELDS_AND(TurnManager, listMiniTurn)

 protected:
  int StepCount() const override { return int(listMiniTurn.size()); }
  int EnemiesOf(int step) const override { return listMiniTurn[size_t(step)].count(); }
  void SpawnEnemy(int step, int n) override;
};

struct MiniTurnEx3 : MiniTurn {
  std::vector<Vec2> endPosition;  // in the world; an enemy for each
  FIELDS_AND(MiniTurn, endPosition)
};

// Tells each enemy, in its properties, where to fly. Made for Enemy3, which has paths of its own.
class TurnManagerEx3 : public TurnManager {
 public:
  std::vector<MiniTurnEx3> listMiniTurn;
  FIELDS_AND(TurnManager, listMiniTurn)

 protected:
  int StepCount() const override { return int(listMiniTurn.size()); }
  int EnemiesOf(int step) const override { return std::max(int(listMiniTurn[size_t(step)].endPosition.size()), 1); }
  void SpawnEnemy(int step, int n) override;
};

// A battleship with all its guns, each at its start position on the body.
class BattleshipAsTurn : public TurnManager {
 public:
  MiniTurn battleshipBody;
  std::vector<MiniTurnEx2> listGunTurret;

  void BeginTurn() override;

  FIELDS_AND(TurnManager, battleshipBody, listGunTurret)

 protected:
  int StepCount() const override { return 1 + int(listGunTurret.size()); }
  int EnemiesOf(int step) const override { return step ? listGunTurret[size_t(step) - 1].count() : 1; }
  void SpawnEnemy(int step, int n) override;

 private:
  Ref<BaseEnemy> body_;
};

// An on-demand turn that no FreeWave manages.
class FreeTurn : public OnDemandTurn {
  OPERATIONS(StartCountDelayTurn)
};

// The on-demand turns of the bosses and the spawn points: those of the class FreeTurnPelarqo below its object.
class FreeWave : public DruSingleton<FreeWave>, public TurnGroups {
 protected:
  void RegisterInstance() override;
};

}  // namespace Zorvik::Demo
