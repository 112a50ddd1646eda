/*
 * Looks up what a contact with a tag does, where the first matching row decides, and hands bullets
 * back to their shared pool.
 */
#include "game/enemies/contact_table.h"

#include "game/enemies/patterns/zelb_bullet.h"

const std::vector<Outcome>& ContactTable::Of(Name tag, bool first) const {
  static const std::vector<Outcome> nothing;
  for (const Row& row : rows_) {
    if (row.tag == tag) return first ? row.first : row.second;
  }
  return nothing;
}

void GiveBackBullet(const Collider& part) {
  Ref<ZelbBullet> bullet = part.object().GetInParents<ZelbBullet>();
  if (bullet) ZelbObjectPool::Instance()->ReleaseBullet(bullet);
}
