#pragma once
#include <vector>

#include "game/enemies/patterns/zelb_shot.h"
#include "game/player/support/contact_weapons.h"
#include "game/player/support/wing.h"
#include "game/state/sheets.h"

// The three wings. Each has a sheet for its power, and its skill.

template <class PowerSheet>
class WingOf : public Wing {
 protected:
  const std::map<int32_t, SupportGunRow>& Sheet() const override { return PowerSheet::GetDictionary(); }
};

// Fires a gun that stands at the bottom edge of the play area.
class Wing1OfJustice : public WingOf<WingOfJustice1Sheet> {
 public:
  void OnFirstFrame() override;

  FIELDS_AND(Wing, zelbShotCtrl)

 private:
  Routine Skill() override;

  Ref<ZelbShotCtrl> zelbShotCtrl;
};

// Sends out a flock of birds.
class Wing2OfRedomption : public WingOf<WingOfRedemption2Sheet> {
 public:
  FIELDS_AND(Wing, objWing)

 private:
  Routine Skill() override;

  Ref<SceneObject> objWing;  // the flock, inactive between uses
};

// Draws a ring around the ship.
class Wing3OfResolution : public WingOf<WingOfResolution3Sheet> {
 public:
  void InitData(WingTypeEnum type, ::Rank rank, TypePlaneShot typeShot, Ref<PlayerInit> playerInit) override;

  FIELDS_AND(Wing, wing3SkillScript, listFxWingSkill)

 private:
  Routine Skill() override;

  Ref<Wing3Skill> wing3SkillScript;       // inactive between uses
  std::vector<Template> listFxWingSkill;  // the ring's look, by rank
  bool used_ = false;                     // the ring keeps the power of its first use
};
