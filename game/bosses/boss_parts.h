#pragma once
#include <vector>

#include "engine/object/object.h"
#include "engine/time/routine.h"

class ZelbShotCtrl;
struct BulletData;

// Small operations on the effects and guns of a boss. An object that a template leaves out is skipped.

void SetShown(const Ref<SceneObject>& effect, bool shown);
void SetAllShown(const std::vector<Ref<SceneObject>>& effects, bool shown);
void HideAll(const std::vector<Ref<SceneObject>>& effects);

void StartAll(const std::vector<Ref<ZelbShotCtrl>>& guns);
void StopAll(const std::vector<Ref<ZelbShotCtrl>>& guns);
// Starts the controllers of a list one after the other. One that still shoots is left alone.
Routine ShootBullet(const std::vector<BulletData>& bulletData);
void StopAll(const std::vector<BulletData>& bulletData);
// Ends all guns on and below an object, also in the middle of a volley.
void CeaseFireOf(const SceneObject& object);
// The controllers on the direct children of a controller's object, in their order.
std::vector<Ref<ZelbShotCtrl>> GunsBelow(const ZelbShotCtrl& group);
