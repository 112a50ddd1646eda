#pragma once
#include "engine/ui/label.h"
#include "engine/world/body.h"
#include "engine/world/collider.h"

// Aids that developers place in test scenes.

// Buttons that jump to the hub of the online modes, and that grant gold and levels.
class StartPvP : public Behaviour {
 public:
  void B_GoToPvP_Click();
  void B_Add_Gold_Click();
  OPERATIONS(B_GoToPvP_Click, B_Add_Gold_Click)
};

// Logs a value from each of four tables.
class Test : public Behaviour {
 public:
  void OnFirstFrame() override;
};

// Shows the frame rate, and lets the program run as fast as it can.
class FPSDisplay : public Behaviour {
 public:
  void OnCreated() override;
  void OnFrame() override;
  FIELDS(text)

 private:
  Ref<Label> text;
  float deltaTime = 0;  // smoothed, in seconds
};

// A target that drifts down, bounces off the sides of the play area, and is knocked back by the player's bullets.
class TestCheck : public Behaviour {
 public:
  float speed = 6;

  void OnEnabled() override;
  void OnFrame() override;
  void OnContact(Collider& other) override;

  FIELDS(speed)

 private:
  void StartDrop();
  Routine Drop();
  void Bounce(Vec2 wallNormal);

  Ref<Body> body_;
  Ref<CircleCollider> collider_;
  bool isStart = false, isDrop = false;
  RoutineHandle drop_, dropLater_;
  Vec2 dir;  // from the target to the bullet that hit it last
};
