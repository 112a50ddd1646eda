#pragma once
#include "game/player/ships/aircraft.h"
#include "game/player/weapons/lightning.h"
#include "game/player/weapons/vuro_laser.h"

// The eight ships. Each has a sheet for its guns and a skill of two parts: it slows the world down or raises a shield,
// and then it strikes.

template <class GunSheet>
class AircraftOf : public Aircraft {
 protected:
  const WeaponValue::Sheet& Sheet() const override { return GunSheet::GetDictionary(); }
};

// Its skill slows the world and fires a storm of bullets.
class Aircraft1BataFD : public AircraftOf<AirC1BataFDSheet> {
 public:
  void UseActiveSkill() override { UseSkillEMP(), ShootActiveSkill(); }
};

// Its skill raises a shield and fires fireballs.
class Aircraft2SkyWraith : public AircraftOf<AirC2SkyWraithSheet> {
 public:
  void UseActiveSkill() override { UseSkillShield(), ShootActiveSkill(); }
};

// Its skill slows the world and launches saws.
class Aircraft3FuryOfAres : public AircraftOf<AirC3FuryOfAresSheet> {
 public:
  void UseActiveSkill() override { UseSkillEMP(), ShootActiveSkill(); }
};

// Its skill slows the world and fires growing sound waves that pierce everything.
class Aircraft6MacBird : public AircraftOf<AirC6MacBirdSheet> {
 public:
  void UseActiveSkill() override { UseSkillEMP(), ShootActiveSkill(); }
};

// Its skill raises a shield and fires one large laser.
class Aircraft7TwilightX : public AircraftOf<AirC7TwilightXSheet> {
 public:
  void OnCreated() override;
  void UseActiveSkill() override { UseSkillShield(), Start(ShootLaser()); }

  FIELDS_AND(Aircraft, laserHitScript)

 private:
  Routine ShootLaser();
  void LaserOnOnLaserHitTriggered(const Contacts::Hit& hit);

  Ref<VuroLaser> laserHitScript;
};

// Its skill raises a shield and throws bombs that explode on impact.
class Aircraft8Starbomb : public AircraftOf<AirC8StarbombSheet> {
 public:
  void UseActiveSkill() override { UseSkillShield(), ShootActiveSkill(); }
};

// Its skill slows the world and sends out ice shards that stop and fire on their own.
class Aircraft9IceShard : public AircraftOf<AirC9IceShardSheet> {
 public:
  void UseActiveSkill() override { UseSkillEMP(), ShootActiveSkill(); }
};

// Its skill raises a shield and strikes every enemy with lightning.
class Aircraft10ThunderBolt : public AircraftOf<AirC10ThunderBoltSheet> {
 public:
  void UseActiveSkill() override;

  FIELDS_AND(Aircraft, vuroLightningBolt)

 private:
  Ref<VuroLightningBolt> vuroLightningBolt;
};
