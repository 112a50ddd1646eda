#pragma once
#include <string>

#include "engine/object/behaviour.h"

// Lets data play the sounds of an enemy, a gun or an effect, by their names in content/sounds/sounds.json.
class EnemySound : public Behaviour {
 public:
  std::string whenFired;  // each time the shot pattern on this object fires
  std::string whenShown;  // each time this object is activated on the screen

  void OnCreated() override;
  void OnEnabled() override;
  void PlaySound(std::string name);

  FIELDS(whenFired, whenShown)
  OPERATIONS(PlaySound)
};
