#include "game/levels/waves/turn_design.h"

#include "engine/device/log.h"
#include "game/frame/sky/change_background.h"

COMPONENT(TurnDesign)
COMPONENT(TurnDesignPelarqo1)

namespace {

Vec2 Offset(const std::vector<Vec2>& offsets, int n) { return offsets.empty() ? Vec2() : offsets.at(size_t(n)); }

}  // namespace

int MiniTurnLevelInGame::CountEnemies() const {
  if (enemyStartByNumber) return std::max(number, 1);
  return enemyStartByPosition ? std::max(int(startPosition.size()), 1) : 0;
}

void TurnDesignPelarqo1::OnFirstFrame() {
  TurnManager::OnFirstFrame();
  for (const MiniTurnLevelInGame& step : listMiniTurn) {
    if (step.CountEnemies() == 0) Log::Error(object().Path() + ": a step starts neither by number nor by position");
  }
}

void TurnDesignPelarqo1::BeginTurn() {
  TurnManager::BeginTurn();
  auto sky = ChangeBackground::Instance();
  const ChangeDurationCamera& change = changeDurationCamera;
  if (change.changeSpeedCamera && sky)
    sky->SetSpeedMoveBackGround(change.speedBG, change.speedDecor, change.timeChange);
}

void TurnDesignPelarqo1::SpawnEnemy(int number, int n) {
  const MiniTurnLevelInGame& step = listMiniTurn[size_t(number)];
  Vec2 offset = step.enemyStartByNumber ? Vec2() : Offset(step.startPosition, n);
  Ref<BaseEnemy> enemy = Spawn(step, {position() + offset, object().angle()});
  step.SetDataToEnemy(*enemy);
  InitEnemy(*enemy, step);
}

void TurnDesign::SpawnEnemy(int number, int n) {
  const MiniTurnExLevelInGame& step = listMiniTurn[size_t(number)];
  Ref<BaseEnemy> enemy = Spawn(step, {position() + Offset(step.startPosition, n), object().angle()});
  if (auto scripted = enemy->Get<BaseEnemyAI>()) {
    if (step.FirstProperty) {
      scripted->eFirstProperty = step.propertyFirst;
      scripted->SetupFirstProperty();
    }
    if (step.SetNewPathEvent) {
      scripted->attrSetPath = step.attrSetPath;
      if (step.attrSetPath.setPathType == AttrSetPath::TypeSetPath::PathTurnES) {
        scripted->attrSetPath.newPath = path;
        scripted->attrSetPath.easyNew = step.propertyFirst.easeType;
      }
    }
    if (step.TweenGoToPointEvent) scripted->tweenGoPoint = step.tweenGoTPoint;
  }
  InitEnemy(*enemy, step);
}
