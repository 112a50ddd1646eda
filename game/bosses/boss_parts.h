#pragma once
#include <vector>

#include "engine/object/object.h"

class ZelbShotCtrl;

// Small operations on the effects and guns of a boss. An object that a template leaves out is skipped.

void SetShown(const Ref<SceneObject>& effect, bool shown);
void SetAllShown(const std::vector<Ref<SceneObject>>& effects, bool shown);
void HideAll(const std::vector<Ref<SceneObject>>& effects);

void StartAll(const std::vector<Ref<ZelbShotCtrl>>& guns);
void StopAll(const std::vector<Ref<ZelbShotCtrl>>& guns);
// The controllers on the direct children of a controller's object, in their order.
std::vector<Ref<ZelbShotCtrl>> GunsBelow(const ZelbShotCtrl& group);
