#pragma once
#include <vector>

#include "engine/world/collider.h"

class EnemyCollisionBase;

// How the player's weapons find what they can hurt.

// The colliders of enemies and bosses in the play area, oldest first.
std::vector<Ref<Collider>> EnemiesInPlayArea();

// The hit box that takes the damage of a laser, a strike or a lasting contact on this collider; missing when the
// collider is no enemy's.
Ref<EnemyCollisionBase> HitBoxOf(const Collider& collider);

// Reports a laser's hit to the collider's hit box; false when it has none.
bool HitWithLaser(const Collider& collider, int power);

// Deals one physics step's damage of a lasting contact, with a spark; nothing when the collider has no hit box.
void HitByLastingContact(const Collider& collider, int power);

// Returns an enemy's bullet to its pool. Anything else, also a bullet that cannot be destroyed, is left alone.
void DestroyEnemyBullet(const Collider& collider);
