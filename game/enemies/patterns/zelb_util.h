#pragma once
#include <string>

#include "engine/object/object.h"

// Angle helpers for guns. Angles are in degrees: 0 points up, and they grow counter-clockwise.
namespace ZelbUtil {

enum TIME : int { DELTA_TIME, UNSCALED_DELTA_TIME, FIXED_DELTA_TIME };

// Whether the program is made for phones, where a tap takes the place of a key. The desktop's window counts as one.
constexpr bool IsMobilePlatform() { return true; }

// The ways of a fan go centre, one step counter-clockwise, one clockwise, two counter-clockwise and so on.
float GetShiftedAngle(int wayIndex, float baseAngle, float betweenAngle);

// From 0 to 360, both included.
float GetNormalizedAngle(float angle);

// The angle that looks from one object to another; 0 when either is missing.
float GetAngleFromTwoPosition(Ref<SceneObject> from, Ref<SceneObject> to);

// The first object with this tag, or any of them; missing when none has it.
Ref<SceneObject> GetTransformFromTagName(const std::string& tagName, bool randomSelect);

}  // namespace ZelbUtil
