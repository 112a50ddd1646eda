#pragma once
#include "engine/object/behaviour.h"

struct SCClanWarTakeDamage;

// Ends a clan war's fight when the server refuses it or can't be reached any more.
class MainSceneJorvo : public Behaviour {
 public:
  void OnEnabled() override;
  void OnFirstFrame() override;

 private:
  void OnTakeDamage(const SCClanWarTakeDamage& answer);
  void OnDisconnect();
};
