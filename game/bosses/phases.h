#pragma once
#include <string>
#include <vector>

#include "engine/data/fields.h"
#include "engine/object/template.h"

class ZelbShotCtrl;

// What changes in a boss as its hit points go down.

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

// A phase applies while less than this fraction of the hit points is left.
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
