#pragma once
#include <vector>

#include "engine/world/collider.h"

// One thing that follows when something touches a hit box, a shield or the edge of the play area.
enum class Outcome {
  Spark,
  BurstSpark,
  Sound,
  Damage,
  BirdDamage,  // but not from a second bird at the same time
  GiveBack,    // the bullet returns to its pool
  GiveBackMissile,
  Explode,
  Report,
};

// What follows, by the tag of what touches and in one of two cases: a hazard or any other enemy, a zone at the side or
// at the top. A tag without a row means nothing.
class ContactTable {
 public:
  struct Row {
    Name tag;
    std::vector<Outcome> first, second;
  };

  ContactTable(std::vector<Row> rows) : rows_(std::move(rows)) {}
  const std::vector<Outcome>& Of(Name tag, bool first) const;

 private:
  std::vector<Row> rows_;
};

// Returns the bullet that this collider belongs to; nothing when it belongs to none.
void GiveBackBullet(const Collider& part);
