/*
 * Turns touches into effects: a first contact destroys an enemy bullet, a lasting one deals the
 * power. The two wing weapons leave bullets alone when their craft is a partner's.
 */
#include "game/player/support/contact_weapons.h"

#include "game/player/craft/player_init.h"
#include "game/player/weapons/targets.h"

COMPONENT(WingmanLightningBladeCollision)
COMPONENT(Wing3Skill)
COMPONENT(Wing2SmallBird)

void ContactWeapon::OnContact(Collider& other) { DestroyEnemyBullet(other); }
void ContactWeapon::OnContactStay(Collider& other) { HitByLastingContact(other, power); }

void Wing3Skill::OnContact(Collider& other) {
  if (!playerInitScript->IsPartner()) DestroyEnemyBullet(other);
}

void Wing2SmallBird::OnContact(Collider& other) {
  if (!playerInitScript->IsPartner()) DestroyEnemyBullet(other);
}

void Wing2SmallBird::OnDisabled() {
  if (!tweenAlphaBird) return;
  // Rewinds the fade and halts it, so that the next fade waits for ChangeAlphaBird.
  tweenAlphaBird->ResetToBeginning();
  tweenAlphaBird->SetEnabled(false);
}
