/*
 * Plays a particle effect whenever its object is enabled, and gives the object to the pool after
 * timeDespawn or on touching the dead zone.
 */
#include "game/frame/effect_despawn_base.h"

#include "engine/world/collider.h"
#include "game/frame/const.h"
#include "game/frame/extension_methods.h"

COMPONENT(EffectDespawnBase)

void EffectDespawnBase::OnEnabled() {
  if (particleSystemIns) particleSystemIns->Play();
  // A time of 0 despawns at once; a negative one leaves only the contact to do it.
  ExtensionMethods::Delay(*this, timeDespawn, [this] { Despawn(); });
}

void EffectDespawnBase::OnContact(Collider& other) {
  if (other.tag() == "DeadZoneBulletHell") Despawn();
}

void EffectDespawnBase::Despawn() {
  if (particleSystemIns) particleSystemIns->Stop();
  Pool::Named(Const::explosiveName)->GiveBack(&object());
}
