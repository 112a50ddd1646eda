#pragma once
#include <string>
#include <vector>

#include "engine/data/fields.h"
#include "engine/object/event.h"
#include "engine/object/template.h"
#include "engine/time/ease.h"

class ZelbShotCtrl;

// The records in which a template describes the phases of a boss.

// ---- phases as tables of guns

struct BulletInfo {
  Ref<ZelbShotCtrl> bulletInfo;
  float timeDelaySkill = 0, timeDelayShoot = 0;  // seconds
  FIELDS(bulletInfo, timeDelaySkill, timeDelayShoot)
};

// The guns that an action uses from now on.
struct ActionPropertiesChange {
  std::string actionName;
  std::vector<BulletInfo> bulletInfoData;
  FIELDS(actionName, bulletInfoData)
};

// A phase that applies while less than hpPercent percent of the hit points is left.
struct PhaseElement {
  float hpPercent = 0;
  std::vector<ActionPropertiesChange> listActionPropertiesChange;
  FIELDS(hpPercent, listActionPropertiesChange)
};

struct MiniPhase {
  Template enemyPrefab;
  std::vector<PhaseElement> listPhaseElement;
  FIELDS(enemyPrefab, listPhaseElement)
};

// ---- phases as lists of actions

// One timed shot.
struct BulletData {
  Ref<ZelbShotCtrl> bulletInfo;
  float timeNextShoot = 0;  // seconds until the next entry
  FIELDS(bulletInfo, timeNextShoot)
};

struct ActionInPhase {
  std::string actionName;
  Event<> action;
  float timeNextAction = 0;  // seconds until the next entry
  std::vector<BulletData> bulletData;
  bool isLoop = false;
  float timeLoop = 0;
  FIELDS(actionName, action, timeNextAction, bulletData, isLoop, timeLoop)
};

struct ActionInOverride {
  std::string actionOverrideName;
  Event<> action;
  std::vector<BulletData> bulletData;
  Ease ease = Ease::Linear;
  float moveDuration = 0, timeNextAction = 0;
  FIELDS(actionOverrideName, action, bulletData, ease, moveDuration, timeNextAction)
};

struct Override {
  std::vector<ActionInOverride> actionInOverride;
  float timeValueOverride = 0;
  FIELDS(actionInOverride, timeValueOverride)
};

// A phase that applies while less than hpPercent percent of the hit points is left.
struct PhaseData {
  float hpPercent = 0;
  Override listactionOverride;
  std::vector<ActionInPhase> listActionInPhase;
  FIELDS(hpPercent, listactionOverride, listActionInPhase)
};

// A phase that lasts timeInPhase seconds.
struct PhaseDataChangeTime {
  float timeInPhase = 0;
  Override listActionOverride;
  std::vector<ActionInPhase> listActionInPhase;
  FIELDS(timeInPhase, listActionOverride, listActionInPhase)
};

// The last phase whose threshold lies above the hit points; `otherwise` when there is none. The threshold of the first
// phase is never read.
template <class Phase>
int PhaseByHitPoints(const std::vector<Phase>& phases, int currentHP, int maxHP, int otherwise) {
  for (int k = int(phases.size()) - 1; k >= 1; --k) {
    if (float(currentHP) < float(maxHP) * phases[size_t(k)].hpPercent / 100) return k;
  }
  return otherwise;
}
