#pragma once
#include "engine/object/behaviour.h"

// Shows a new player the way, with a hand and a few words for each thing to do until it is done: flying, picking up
// what enemies leave, slipping between shots, and using the skill once its button has come.
class TutorialHand : public Behaviour {
 public:
  void OnFirstFrame() override;

  FIELDS(fly, collect, dodge, skill, pointer)

 private:
  // One at a time: what comes up later is the better advice.
  void Show(Ref<SceneObject> hint);
  Routine Fly();
  Routine Collect();
  Routine Dodge();
  Routine UseSkill();
  Routine Finish();

  Ref<SceneObject> fly, collect, dodge, skill;
  Ref<SceneObject> pointer;  // the hand of "collect", which follows the thing
};
