#pragma once
#include "engine/object/behaviour.h"

// Stands on the notice that a sample level has ended. From then on no other outcome counts, and a tap starts the scene
// again.
class SampleEnd : public Behaviour {
 public:
  void OnEnabled() override { Start(KeepOutcome()); }
  void PlayAgain();
  OPERATIONS(PlayAgain)

 private:
  Routine KeepOutcome();
};

// Plays the music of a fight.
class SampleMusic : public Behaviour {
 public:
  void OnFirstFrame() override;
};

// Brings an object that has left the screen back to its place, at rest.
class SampleReturn : public Behaviour {
 public:
  void OnCreated() override { start_ = position(); }
  void OnFrame() override;

 private:
  Vec2 start_;
};
