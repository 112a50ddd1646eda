#pragma once
#include "engine/object/behaviour.h"
#include "engine/object/messages.h"

// Ends a clan war's fight when the server refuses it or can't be reached any more.
class MainSceneJorvo : public Behaviour {
 public:
  void OnEnabled() override;
  void OnDisabled() override { Messages::StopListening(this); }

 private:
  void OnTakeDamage(const Message& message);
  void OnDisconnect(const Message& message);
};
