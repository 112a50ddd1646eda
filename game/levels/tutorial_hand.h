#pragma once
#include "engine/object/behaviour.h"

// The tutorial's hints: a hand and a few words for each task until it is done. The tasks are flying, collecting
// pick-ups, dodging shots, and using the skill once its button has appeared.
//
// The order of their panel puts them into the world: in front of the player's shots, and behind enemies, their shots
// and pick-ups, so that they hide nothing that matters.
class TutorialHand : public Behaviour {
 public:
  void OnFirstFrame() override;

  FIELDS(fly, collect, dodge, skill, pointer)

 private:
  // Shows this hint in place of the current one.
  void Show(Ref<SceneObject> hint);
  Routine Fly();
  Routine Collect();
  Routine Dodge();
  Routine UseSkill();
  Routine Finish();

  Ref<SceneObject> fly, collect, dodge, skill;
  Ref<SceneObject> pointer;  // the hand of the hint "collect", which follows the pick-up
};
