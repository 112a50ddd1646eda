#include "game/enemies/patterns/zelb_util.h"

#include "engine/data/random.h"
#include "engine/object/scene.h"

float ZelbUtil::GetShiftedAngle(int wayIndex, float baseAngle, float betweenAngle) {
  int steps = (wayIndex + 1) / 2;
  return baseAngle + (wayIndex % 2 ? steps : -steps) * betweenAngle;
}

float ZelbUtil::GetNormalizedAngle(float angle) {
  while (angle < 0) angle += 360;
  while (angle > 360) angle -= 360;
  return angle;
}

float ZelbUtil::GetAngleFromTwoPosition(Ref<SceneObject> from, Ref<SceneObject> to) {
  return from && to ? GetNormalizedAngle(AngleOf(to->position() - from->position())) : 0;
}

Ref<SceneObject> ZelbUtil::GetTransformFromTagName(const std::string& tagName, bool randomSelect) {
  if (tagName.empty()) return {};
  if (!randomSelect) return Scenes::FindWithTag(tagName);
  auto tagged = Scenes::FindAllWithTag(tagName);
  return tagged.empty() ? Ref<SceneObject>() : tagged[Random::Below(int(tagged.size()))];
}
