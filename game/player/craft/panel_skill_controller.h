#pragma once
#include "engine/object/messages.h"
#include "engine/time/tween.h"

class Aircraft;
class Wing;

// The two skill buttons of a level, the ship's and the wing's: uses left, time until ready, and what a press does.
class PanelSkillController : public Behaviour {
 public:
  void InitButtonSkill();
  void InitButtonWingSkill();
};
