#pragma once
#include "engine/object/behaviour.h"

// Shows a new player the way, with a hand and a few words for each step until it is done: flying, picking up what
// enemies leave, and using the skill once its button has come.
class TutorialHand : public Behaviour {
 public:
  void OnFirstFrame() override { Start(Lead()); }

  FIELDS(fly, collect, skill, pointer)

 private:
  Routine Lead();
  Routine Fly();
  Routine Collect();
  Routine UseSkill();

  Ref<SceneObject> fly, collect, skill;
  Ref<SceneObject> pointer;  // the hand of "collect", which follows the thing
};
