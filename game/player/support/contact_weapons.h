#pragma once
#include "engine/ui/tweens.h"
#include "game/player/weapons/bullet_values.h"

// The weapons of wingmen and wings that work by touch. All of them destroy the enemy bullets they meet.

// Deals its power at every physics step to each enemy inside it.
class ContactWeapon : public Behaviour {
 public:
  int power = 0;

  void OnContact(Collider& other) override;
  void OnContactStay(Collider& other) override;
};

// The hit box of the lightning blade. A partner's works like the player's own.
class WingmanLightningBladeCollision : public ContactWeapon {};

// The ring of the wing Resolution. A partner's lets bullets pass.
class Wing3Skill : public ContactWeapon {
 public:
  Ref<PlayerInit> playerInitScript;

  void OnContact(Collider& other) override;
};

// A bird of the wing Redemption. Hit boxes read its power like a bullet's. A partner's lets bullets pass.
class Wing2SmallBird : public BulletValue {
 public:
  Ref<PlayerInit> playerInitScript;

  // Fades it out.
  void ChangeAlphaBird() { tweenAlphaBird->Restart(); }

  void OnDisabled() override;
  void OnContact(Collider& other) override;

  FIELDS_AND(BulletValue, tweenAlphaBird)

 private:
  Ref<TweenAlpha> tweenAlphaBird;
};
