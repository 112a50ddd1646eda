#pragma once
#include <unordered_map>
#include <unordered_set>

#include "engine/object/statics.h"
#include "game/enemies/base_enemy.h"

// What the two clients of a two-against-two match share about their enemies, by uid. The match channel fills the tables
// from the partner's reports, and tells the partner what it hears here.
struct CoopEnemies {
  static inline std::unordered_map<int, Ref<BaseEnemy>> dictionaryEnemy;
  static inline std::unordered_map<int, int> dictionaryCurrentHPEnemy;
  static inline std::unordered_set<int> hashSetIdDieEnemey;

  static inline Event<BaseEnemy&> OnDied;
  static inline Event<BaseEnemy&, int> OnHit;  // with the damage; its hit points are lowered already

  static void Clear();

  STATICS(dictionaryEnemy, dictionaryCurrentHPEnemy, hashSetIdDieEnemey, OnDied, OnHit)
};
