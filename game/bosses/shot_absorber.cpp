/*
 * Looks up the tag of whatever touched the absorber, carries out the outcomes listed for a mirror
 * or a shield in their order, and then tells the subclass which shot was taken.
 */
#include "game/bosses/shot_absorber.h"

#include "game/enemies/contact_table.h"

void ShotAbsorber::OnContact(Collider& other) {
  using enum Outcome;
  // clang-format off
  static const ContactTable table({
      // tag                       a mirror                           a shield
      {"ZoneCheckEnemyInScene",    {Report},                          {Report}},
      {"PlayerBullet",             {Spark, Sound, GiveBack},          {Spark, GiveBack}},
      {"PlayerBulletHoming",       {Spark, Sound, GiveBack},          {Spark, GiveBack}},
      {"PlayerBulletWindSlash",    {Spark, Sound, GiveBack},          {Spark, GiveBack}},
      {"PlayerBulletBurstShot",    {Spark, Sound, GiveBack},          {BurstSpark, GiveBack}},
      {"PlayerBulletStarbomb",     {Explode, Spark, Sound, GiveBack}, {Explode}},
      {"Wing2SmallBird",           {Spark, Sound, GiveBack},          {Spark}},
      {"PlayerMissile",            {Spark, Sound, GiveBack},          {GiveBackMissile}},
  });
  // clang-format on
  if (!LevelIsOn()) return;
  Name tag = other.tag();
  const std::vector<Outcome>& steps = table.Of(tag, isMirror_);
  for (Outcome step : steps) Follow(step, other);
  // The emptiness test must come first, since front() needs an element. A ZoneCheckEnemyInScene
  // contact has Report as its first step, so it reaches Follow but not OnAbsorbed.
  if (!steps.empty() && steps.front() != Report) OnAbsorbed(tag);
}
