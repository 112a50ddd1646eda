#pragma once
#include <string>
#include <vector>

#include "game/bosses/boss_action.h"
#include "game/bosses/phases.h"

// A boss whose attacks are data: a row of phases, each with a list of named actions and, optionally, an override list
// that runs in its place. The two subclasses below say what ends a phase. The template's timetable starts the first one
// with StartBossAction.
class PhasedBoss : public BossAction {
 public:
  int phase = 0;
  int dem = 0;  // steps of the running override that are done

  void Restart() override;
  void CeaseFire() override;

  // Ends whatever runs, leaves the boss hittable on its path, and starts the present phase.
  virtual void StartBossAction();
  // The last entry of this name in the present phase, else its first entry; none when the list is empty.
  ActionInPhase* GetActionInPhase(const std::string& actionName);
  ActionInOverride* GetActionInOverride(const std::string& actionName);
  // Starts the controllers of that action one after the other.
  void ShootGunInAction(std::string actionName);
  void ShootGunInOverrideAction(std::string actionName);

  OPERATIONS_AND(BossAction, StartBossAction, ShootGunInAction, ShootGunInOverrideAction)

 protected:
  // Of the present phase.
  virtual std::vector<ActionInPhase>& NormalList() = 0;
  virtual std::vector<ActionInOverride>& OverrideList() = 0;

  // Undoes what an attack has changed or shown. It runs at every phase change and at the lethal hit, at any moment of
  // any attack; the boss's routines and the tweens of its object have ended by then.
  virtual void EndAttacks() {}
  // Each runs its list once. Override them to do something before.
  virtual Routine StartNormalAction();
  virtual Routine StartOverrideAction();
  // At a phase change: brings the boss back onto its way after an attack that moved it.
  virtual void ReturnToPath();

  float timeBeforeActions = 1.5f;  // seconds before the normal list begins

 private:
  void Interrupt();
  void LoopAction(const std::string& actionName, float timeLoop);
};

// A boss whose phases follow its hit points.
class HitPointPhasedBoss : public PhasedBoss {
 public:
  void OnHitPointsLost() override;
  int GetNumberPhase();
  bool CheckChangePhase();
  // Whether losing so many percent more would start an override.
  bool OverrideIsNear(float percent) const;

  FIELDS_AND(PhasedBoss, phaseData)

 protected:
  std::vector<ActionInPhase>& NormalList() override { return Present().listActionInPhase; }
  std::vector<ActionInOverride>& OverrideList() override { return Present().listactionOverride.actionInOverride; }

 private:
  PhaseData& Present() { return phaseData.at(size_t(GetNumberPhase())); }

  std::vector<PhaseData> phaseData;
};

// A boss whose phases follow each other on a countdown. The loops of the last one go on until the boss dies.
class TimePhasedBoss : public PhasedBoss {
 public:
  float currentTime = 0;  // seconds left in the phase

  void StartBossAction() override;
  void ChangePhase();

  FIELDS_AND(PhasedBoss, phaseData)

 protected:
  // The countdown has begun, or a second of it has passed.
  virtual void SetTimerBoss(float time) {}
  bool InLastPhase() const { return phase + 1 >= int(phaseData.size()); }

  std::vector<ActionInPhase>& NormalList() override { return Present().listActionInPhase; }
  std::vector<ActionInOverride>& OverrideList() override { return Present().listActionOverride.actionInOverride; }

 private:
  PhaseDataChangeTime& Present() { return phaseData.at(size_t(phase)); }
  Routine StartCountdownTime(float time);

  std::vector<PhaseDataChangeTime> phaseData;
};
