/*
 * Runs groups of enemies from their start delay to their end. StartCountDelayTurn schedules
 * BeginTurn, which resets the progress and has a timer call SpawnNext for one enemy at a time; the
 * SpawnEnemy of the subclass takes it from the pool and hands it to InitEnemy. A run ends when the
 * remaining count is set to 0 or timeToEnd has passed. A plain turn then reports to its wave and
 * disables itself, while an on-demand turn can be started again, also by name through TurnGroups.
 */
#include "game/levels/waves/turn_manager.h"

#include "engine/device/log.h"
#include "engine/time/time.h"
#include "game/enemies/enemy_data.h"
#include "game/frame/const.h"
#include "game/frame/mode_rules.h"
#include "game/levels/waves/coop_enemies.h"
#include "game/levels/waves/level_manager.h"

COMPONENT(Zorvik::FreeTurnPelarqo)
COMPONENT(Zorvik::FreeWavePelarqo)

namespace Zorvik {

void EnemyOrders::SetDataToEnemy(BaseEnemy& enemy) const {
  // Enemies that don't derive from EnemyData have no place for the orders and stay as they are.
  auto* data = dynamic_cast<EnemyData*>(&enemy);
  if (!data) return;
  data->newSpeed = newSpeed;
  data->timeActionPause = timePauseAction;
  data->syncAnimation = syncAnimation;
  data->newPath_Loop = newPath;
  data->posStartPathLoop = posStartPathNew;
}

// ---- a turn

int TurnManager::CountEnemies() const {
  int count = 0;
  for (int step = 0; step < StepCount(); ++step) count += EnemiesOf(step);
  return count;
}

int TurnManager::StartCountDelayTurn() {
  if (enabled()) ExtensionMethods::Delay(*this, timeToBegin, [this] { BeginTurn(); });
  return totalEnemy;
}

// Marks the turn as running before the first spawn, so that an enemy that dies at once is counted.
void TurnManager::BeginTurn() {
  SetEnemyRemain(totalEnemy);
  isRunning_ = true;
  // The index restarts at 0 in each run while the uid goes on: after a first run of 5, the next
  // enemy has index 0 but a uid that is 5 higher than that of the very first.
  firstIndex_ = enemyIndex_;
  step_ = spawned_ = 0;
  if (timeToEnd > 0) checkEndTurnByTime_ = ExtensionMethods::Delay(*this, timeToEnd, [this] { EndTurn(); });
  if (totalEnemy > 0) {
    spawning_ = ExtensionMethods::DoActionEveryTime(
        *this, timeToNextEnemy, totalEnemy, [this] { SpawnNext(); }, SpawnsAtOnce());
  }
  // An enemy that spawns at once can end the turn inside the call above, before spawning_ holds
  // the new timer, so Finish could not stop it.
  if (!isRunning_) spawning_.Stop();
}

// With steps of 2 and 3 enemies, the third call moves on to step 1 and spawns its enemy 0. More
// than totalEnemy calls in a run would take step_ past the last step.
void TurnManager::SpawnNext() {
  if (!isRunning_) return;
  while (spawned_ == EnemiesOf(step_)) ++step_, spawned_ = 0;
  int n = spawned_++;
  SpawnEnemy(step_, n);
}

void TurnManager::SetEnemyRemain(int count) {
  enemyRemain_ = count;
  if (count == 0 && isRunning_) EndTurn();
}

Ref<BaseEnemy> TurnManager::Spawn(const MiniTurn& step, Place place) {
  return Pool::Named(Const::enemyPoolName)->Take(step.enemyPrefab, place, &object())->Get<BaseEnemy>();
}

void TurnManager::InitEnemy(BaseEnemy& enemy, const MiniTurn& miniTurn) {
  enemy.index = enemyIndex_ - firstIndex_;
  enemy.uid = uid + enemyIndex_ + Const::ENEMY_ID_BASE;
  // Counted before the exit below, so that the enemies after a skipped one keep their uids.
  ++enemyIndex_;
  bool coop = ModeRules::Now().isPair;
  if (coop && CoopEnemies::hashSetIdDieEnemey.contains(enemy.uid)) {
    Log::Info("enemy.uid : " + std::to_string(enemy.uid));
    enemy.fxDie = false;  // may still be set from its last use
    return enemy.enemyCollisionBase->TakeDamage(enemy.currentHP, false);
  }
  enemy.properties = miniTurn.properties;
  enemy.Restart();
  // Without an interval the last argument falls with the index: of 5 enemies the first gets 6 and
  // the last 2.
  enemy.SetPathAndAction(path, miniTurn.pointAndAction, timeToNextEnemy > 0 ? 0 : totalEnemy - enemy.index + 1);
  // A reused enemy may still be listed from an earlier spawn; this moves it to the end instead of
  // listing it twice.
  enemyList_.Remove(&enemy);
  enemyList_.Add(&enemy);
  if (coop) CoopEnemies::dictionaryEnemy.emplace(enemy.uid, &enemy);
  // Comes last so that listeners can override the setup above, as WaveCacheManager does with the
  // hit points.
  OnInitEnemy(enemy);
}

void TurnManager::Finish(bool lastFirst) {
  // Cleared before the removals, so that a count that reaches 0 during them doesn't end the turn a
  // second time.
  isRunning_ = false;
  spawning_.Stop();
  checkEndTurnByTime_.Stop();
  if (enemyRemain_ <= 0) return;
  // Collected separately, so that the removals below can't disturb a walk over enemyList_.
  std::vector<Ref<BaseEnemy>> rest;
  for (BaseEnemy& enemy : enemyList_) {
    if (enemy.parent() == &object()) rest.push_back(&enemy);  // the others were reused by another turn
  }
  if (lastFirst) std::reverse(rest.begin(), rest.end());
  for (const Ref<BaseEnemy>& enemy : rest) {
    if (enemy && !enemy->isRemoved && Pool::Named(Const::enemyPoolName)->IsOut(&enemy->object())) enemy->ForceRemove();
  }
}

void TurnManager::EndTurn() {
  if (!isRunning_) return;
  Finish(true);
  enemyList_.Clear();
  auto wave = parent() ? parent()->Get<WaveManager>() : nullptr;
  if (wave) wave->SetTurnRemain(wave->TurnRemain() - 1);
  endTurnEvent();
  // StartCountDelayTurn begins nothing on a disabled turn, so it must be enabled before it can run
  // again.
  SetEnabled(false);
}

// ---- turns on demand

int OnDemandTurn::StartCountDelayTurn() {
  if (IsRunning()) {
    Log::Error("FreeTurn: Turn " + object().name().str() + " đang chạy rồi, gọi ít thôi");
    return 0;
  }
  if (!target) Log::Warning("FreeTurn: No targer");
  if (timeToBegin > 0) Log::Warning("Free turn có timeToBegin > 0, cái này không được, gọi là phải chạy luôn");
  timeToBegin = 0;
  return TurnManager::StartCountDelayTurn();
}

void OnDemandTurn::BeginTurn() {
  // Has to precede the base call, which takes both the remaining count and the number of spawns
  // from it.
  totalEnemy = CountEnemies();
  if (followTarget && target) SetPosition(target->position());
  TurnManager::BeginTurn();
}

void OnDemandTurn::SpawnEnemy(int step, int) {
  const SceneObject& at = spawnInTarget && target ? *target : object();
  Ref<BaseEnemy> enemy = Spawn(listMiniTurn[size_t(step)], {at.position(), at.angle()});
  // The orders must be on the enemy before InitEnemy gives it its path and actions.
  Prepare(*enemy);
  InitEnemy(*enemy, listMiniTurn[size_t(step)]);
}

void OnDemandTurn::OnFrame() {
  if (!IsRunning() || !followTarget || !target) return;
  // At speed 2 and a frame of 0.02 s the turn covers 4% of the remaining distance; the cap at 1
  // keeps a long frame from overshooting the target.
  float share = followTargetLerp ? std::min(followSpeed * Time::Delta(), 1.f) : 1;
  SetPosition(Lerp(position(), target->position(), share));
}

void OnDemandTurn::EndTurn() {
  if (!IsRunning()) return;
  // Removes the oldest enemies first, where a plain turn starts with the newest.
  Finish(false);
  endTurnEvent();
}

void FreeWavePelarqo::RegisterInstance() {
  Singleton::RegisterInstance();
  FindTurns(object());
}

void TurnGroups::FindTurns(const SceneObject& object) {
  for (Ref<FreeTurnPelarqo>& turn : object.GetAll<FreeTurnPelarqo>()) {
    allTurn[turn->object().name()].push_back(turn);
  }
}

Ref<FreeTurnPelarqo> TurnGroups::IdleTurn(const std::string& name) const {
  auto group = allTurn.find(name);
  if (group == allTurn.end()) {
    Log::Error("Không có turn " + name);
    return {};
  }
  for (const Ref<FreeTurnPelarqo>& turn : group->second) {
    if (!turn->IsRunning()) return turn;
  }
  Log::Error("Hết turn " + name + " tạo thêm turn mới đi");
  return {};
}

void TurnGroups::StartTurn(const std::string& name) {
  if (auto turn = IdleTurn(name)) StartTurn(*turn);
}

void TurnGroups::StartTurn(const std::string& name, Ref<SceneObject> target) {
  if (auto turn = IdleTurn(name)) StartTurn(*turn, target);
}

void TurnGroups::StartTurn(FreeTurnPelarqo& turn, Ref<SceneObject> target) {
  // Set before the start, because BeginTurn may place the turn at its target.
  turn.target = target;
  StartTurn(turn);
}

}  // namespace Zorvik
