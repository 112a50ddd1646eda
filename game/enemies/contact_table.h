#pragma once
#include <vector>

#include "engine/world/collider.h"

// One effect of a contact with a hit box, a shield or the edge of the play area.
enum class Outcome {
  Spark,
  BurstSpark,
  Sound,
  Damage,
  BirdDamage,  // damage, unless another bird has just hit
  GiveBack,    // the bullet returns to its pool
  GiveBackMissile,
  Explode,
  Report,
};

// Maps the tag of the touching object to its outcomes. There are two columns: hazard or other enemy for hit boxes, side
// or top for zones. A tag without a row has no effect.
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
