#pragma once
#include <unordered_map>
#include <unordered_set>

#include "engine/object/statics.h"
#include "game/enemies/base_enemy.h"

// The enemy state that the two clients of a two-against-two match share, by uid. The match channel fills the tables
// from the partner's reports, and sends these events to the partner.
struct CoopEnemies {
  static inline std::unordered_map<int, Ref<BaseEnemy>> dictionaryEnemy;
  static inline std::unordered_map<int, int> dictionaryCurrentHPEnemy;
  static inline std::unordered_set<int> hashSetIdDieEnemey;

  static inline Event<BaseEnemy&> OnDied;
  static inline Event<BaseEnemy&, int> OnHit;  // raised with the damage, after the hit points were lowered

  // What the partner reports takes effect in the next frame, on an enemy that is alive and still has this uid. One that
  // isn't there yet is told when it is spawned.
  static void TakeDeath(int uid);
  static void TakeHit(int uid, int hitPointsLeft, int damage);

  // An enemy has died here. The partner hears of it, unless the local craft is a developer's test set-up.
  static void TellDeath(BaseEnemy& enemy);

  static void Clear();

  STATICS(dictionaryEnemy, dictionaryCurrentHPEnemy, hashSetIdDieEnemey, OnDied, OnHit)
};
