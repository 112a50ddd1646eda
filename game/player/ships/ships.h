#pragma once
#include "game/player/ships/aircraft.h"
#include "game/player/weapons/vuro_laser.h"
#include "game/player/weapons/vuro_lightning_bolt.h"

// The eight ships. Each has a sheet for its guns and a skill of two parts: it slows the world down or raises a shield,
// and then it strikes.

template <class GunSheet>
class AircraftOf : public Aircraft {
 protected:
  const WeaponValue::Sheet& Sheet() const override { return GunSheet::GetDictionary(); }
};

// The all-rounder: slows the world and lets a storm of bullets go.
class Aircraft1BataFD : public AircraftOf<AirC1BataFDSheet> {
 public:
  void UseActiveSkill() override { UseSkillEMP(), ShootActiveSkill(); }
};

// Behind a shield it hurls balls of fire.
class Aircraft2SkyWraith : public AircraftOf<AirC2SkyWraithSheet> {
 public:
  void UseActiveSkill() override { UseSkillShield(), ShootActiveSkill(); }
};

// Slows the world and plants saws in it.
class Aircraft3FuryOfAres : public AircraftOf<AirC3FuryOfAresSheet> {
 public:
  void UseActiveSkill() override { UseSkillEMP(), ShootActiveSkill(); }
};

// Slows the world and screams: waves of sound that grow and pass through everything.
class Aircraft6MacBird : public AircraftOf<AirC6MacBirdSheet> {
 public:
  void UseActiveSkill() override { UseSkillEMP(), ShootActiveSkill(); }
};

// Behind a shield it burns its way with one great laser.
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

// Behind a shield it throws bombs that explode where they hit.
class Aircraft8Starbomb : public AircraftOf<AirC8StarbombSheet> {
 public:
  void UseActiveSkill() override { UseSkillShield(), ShootActiveSkill(); }
};

// Slows the world and sends out shards of ice that stop and fire on their own.
class Aircraft9IceShard : public AircraftOf<AirC9IceShardSheet> {
 public:
  void UseActiveSkill() override { UseSkillEMP(), ShootActiveSkill(); }
};

// Behind a shield it strikes everything with lightning.
class Aircraft10ThunderBolt : public AircraftOf<AirC10ThunderBoltSheet> {
 public:
  void UseActiveSkill() override;

  FIELDS_AND(Aircraft, vuroLightningBolt)

 private:
  Ref<VuroLightningBolt> vuroLightningBolt;
};
