#pragma once
#include <vector>

#include "game/bosses/war_turtle/mirrors.h"

// Makes the War Turtle's ice spirits, hit zones and mirror groups once, and places them again and again. They stand in
// the scene by themselves and don't move with the boss.
class IceSpiritController : public Behaviour {
 public:
  Ref<MirrorController> mirrorController, mirrorControllerOverride;

  void OnCreated() override;

  // A spirit of this phase; the preset places, if there are any, take the place of the position. A number or phase
  // that it doesn't have shows nothing.
  void ActiveBullet(int phase, int number, Vec2 position);
  void ActiveBulletInOverride(int number, Vec2 position);
  // Hides everything, for the boss's death; and makes it ready again, for its next life.
  void SetInPlay(bool inPlay);

  FIELDS(icySpiritBullet, bulletInOverridePrefab, mirrorParentPrefab, mirrorParentOverridePrefab, listPositionIce)

 private:
  using Row = std::vector<Ref<SceneObject>>;

  Row MakeRow(const Template& from);
  static void Show(const Row& row, int number, Vec2 position);

  std::vector<Template> icySpiritBullet;  // one for each phase
  Template bulletInOverridePrefab, mirrorParentPrefab, mirrorParentOverridePrefab;
  std::vector<Vec2> listPositionIce;
  std::vector<Row> arrIcySpiritBullet;
  Row arrBulletInOverride;
};
