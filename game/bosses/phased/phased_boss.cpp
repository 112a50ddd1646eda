#include "game/bosses/phased/phased_boss.h"

#include "engine/time/tween.h"
#include "engine/world/collider.h"
#include "game/enemies/patterns/zelb_shot.h"

namespace {

template <class Action>
Action* LastNamed(std::vector<Action>& list, std::string Action::*field, const std::string& name) {
  for (auto each = list.rbegin(); each != list.rend(); ++each) {
    if ((*each).*field == name) return &*each;
  }
  return list.empty() ? nullptr : &list.front();
}

}  // namespace

// Marks a template whose boss has phases.
struct PhaseBaseChange : Behaviour {};
COMPONENT(PhaseBaseChange)

void PhasedBoss::Restart() {
  BossAction::Restart();
  phase = dem = 0;
}

void PhasedBoss::Interrupt() {
  StopRoutines();
  Tweens::End(&object());
  dem = 0;
  EndAttacks();
}

void PhasedBoss::CeaseFire() {
  Interrupt();
  BossAction::CeaseFire();
}

void PhasedBoss::StartBossAction() {
  Interrupt();
  Get<Collider>()->SetEnabled(true);
  if (!FinishEntrance()) ReturnToPath();
  Start(OverrideList().empty() ? StartNormalAction() : StartOverrideAction());
}

// An override may have moved the boss away from its paused path: it flies back rather than jumps.
void PhasedBoss::ReturnToPath() {
  if (!pathMover()->flying()) SetNextPath();
}

Routine PhasedBoss::StartNormalAction() {
  dem = 0;
  if (timeBeforeActions > 0) co_await Seconds(timeBeforeActions);
  for (ActionInPhase& entry : NormalList()) {
    entry.isLoop ? LoopAction(entry.actionName, entry.timeLoop) : entry.action();
    co_await Seconds(entry.timeNextAction);
  }
}

Routine PhasedBoss::StartOverrideAction() {
  for (ActionInOverride& entry : OverrideList()) {
    entry.action();
    co_await Seconds(entry.timeNextAction);
  }
}

void PhasedBoss::LoopAction(const std::string& actionName, float timeLoop) {
  Start(VolleyLoop(timeLoop, [this, actionName] {
    if (ActionInPhase* entry = GetActionInPhase(actionName)) entry->action();
  }));
}

ActionInPhase* PhasedBoss::GetActionInPhase(const std::string& actionName) {
  return LastNamed(NormalList(), &ActionInPhase::actionName, actionName);
}

ActionInOverride* PhasedBoss::GetActionInOverride(const std::string& actionName) {
  return LastNamed(OverrideList(), &ActionInOverride::actionOverrideName, actionName);
}

void PhasedBoss::ShootGunInAction(std::string actionName) {
  if (ActionInPhase* entry = GetActionInPhase(actionName)) Start(ShootBullet(entry->bulletData));
}

void PhasedBoss::ShootGunInOverrideAction(std::string actionName) {
  if (ActionInOverride* entry = GetActionInOverride(actionName)) Start(ShootBullet(entry->bulletData));
}

// ---- by hit points

int HitPointPhasedBoss::GetNumberPhase() { return phase = PhaseByHitPoints(phaseData, currentHP, maxHP, phase); }

bool HitPointPhasedBoss::CheckChangePhase() {
  int before = phase;
  return GetNumberPhase() != before;
}

bool HitPointPhasedBoss::OverrideIsNear(float percent) const {
  int next = PhaseByHitPoints(phaseData, currentHP - int(float(maxHP) * percent / 100), maxHP, phase);
  return next != phase && !phaseData[size_t(next)].listactionOverride.actionInOverride.empty();
}

void HitPointPhasedBoss::OnHitPointsLost() {
  if (CheckChangePhase()) StartBossAction();
}

// ---- by time

void TimePhasedBoss::StartBossAction() {
  PhasedBoss::StartBossAction();
  Start(StartCountdownTime(Present().timeInPhase));
}

Routine TimePhasedBoss::StartCountdownTime(float time) {
  SetTimerBoss(time);
  while (time > 0) {
    co_await Seconds(1);
    currentTime = --time;
    SetTimerBoss(time);
  }
  ChangePhase();
}

void TimePhasedBoss::ChangePhase() {
  if (InLastPhase()) return;
  ++phase;
  currentTime = 0;
  StartBossAction();
}
