#pragma once
#include <vector>

#include "engine/draw/picture.h"
#include "engine/object/event.h"
#include "engine/object/template.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/player/gun_kinds.h"
#include "game/player/rank_perks.h"
#include "game/player/ships/ship_body.h"
#include "game/player/ships/weapon_value.h"

class EnemyCollisionBase;
class LaserGunAirCraft;
class PlayerController;
class PlayerInit;
class VexnorShootSetData;

// A player's ship: two guns that grow with its levels, an active skill, weapons that pick-ups lend, and what kills it.
// The eight ships are rows and thin classes over this one; see ships.h.
class Aircraft : public Behaviour {
 public:
  // ---- its state, as the controller sets it

  bool aircraftIsReloading = false;  // protected: it arrives, is back from a hit, or leaves
  bool aircraftIsStopMove = false;   // does not follow the finger
  // A skill's shield or the super armour is up.
  bool aircraftUsingActiveShield() const { return shields_ > 0; }
  bool IsProtected() const { return aircraftIsReloading || aircraftUsingActiveShield(); }
  Ref<SceneObject> shieldReloadObj;  // shown while it is back from a hit

  AircraftTypeEnum AircraftType() const { return aircraftType; }
  ::Rank Rank() const { return rank; }
  bool HasSkillRank(::Rank least) const { return rank >= least; }
  // The copy of the partner's ship in a two-against-two match: it hurts nobody here.
  bool IsPartner() const;

  Ref<ShipBody> body;

  // Right after it was made, before levels and bonuses are added.
  void InitData(AircraftTypeEnum type, ::Rank rank);

  // ---- its guns; amounts add to what is there, a negative level is ignored

  WeaponValue mainWeaponPower{&ShipGunRow::mainweapon_power}, mainWeaponQuantity{&ShipGunRow::mainweapon_quantity},
      mainWeaponSpeed{&ShipGunRow::mainweapon_speed}, secondWeaponPower{&ShipGunRow::secondweapon_power},
      secondWeaponSpeed{&ShipGunRow::secondweapon_speed};
  PictureName mainWeaponSprite, secondWeaponSprite;  // of the bullets; they change with the power's level

  void AddMainWeaponPowerLevel(int amount, bool sendData = false);
  void AddMainWeaponQuantityLevel(int amount);
  void AddMainWeaponSpeedLevel(int amount);
  void AddSecondWeaponPowerLevel(int amount);
  void AddSecondWeaponSpeedLevel(int amount);
  // All five, as power-ups do.
  void AddLevels(int amount, bool sendData = false);

  void ChangeMainWeaponPowerPercent(float amount) { mainWeaponPower.ChangePercent(amount, Sheet()); }
  void ChangeMainWeaponSpeedPercent(float amount);
  void ChangeSecondWeaponPowerPercent(float amount) { secondWeaponPower.ChangePercent(amount, Sheet()); }
  void ChangeSecondWeaponSpeedPercent(float amount);

  // Takes a share off the main gun's delays, for good or for some seconds of real time.
  void ChangeMainWeaponSpeedGunPercentForever(float amount);
  void ChangeMainWeaponSpeedGunPercentTimer(float amount, float time);

  void ShootMainWeapon();
  void StopShootMainWeapon();
  // Ships have a second gun from rank S on.
  void ShootSecondWeapon();
  void StopShootSecondWeapon();

  // ---- its skill; whoever counts the uses and the time between them is the skill panel

  int UsingSkillNumber() const { return usingSkillNumber; }
  float UsingSkillTime() const { return usingSkillTime; }
  float UsingSkillCountdownTime() const { return usingSkillCountdownTime; }
  // The new count, and by how much it changed; told also for a change by 0.
  Event<int, int> onUsingSkillNumberChange;
  void ChangeUsingSkillNumber(int amount);
  void ChangeUsingSkillTime(float amount) { usingSkillTime += amount; }
  void ChangeUsingSkillCountdownTime(float amount) { usingSkillCountdownTime += amount; }

  // What its bullets, laser or lightning cost an enemy: the rank's value, raised by each share in turn.
  int powerGunActiveSkill() const;
  void ChangePowerGunActiveSkillPercent(float amount) { skillPowerShares_.push_back(amount); }

  virtual void UseActiveSkill() = 0;
  // Ends the slow motion of its skill, if there is one.
  void StopTimeScaleSkill();

  // ---- what pick-ups lend; they set the damage first

  int damageHeatMissile = 0, damageLaserBeam = 0, damageWaveCutter = 0, damageSuperBoom = 0;
  void ShotHeatMissileGun();
  void ShotLaserBeam();
  void ShotWaveCutterGun();
  void ActiveShieldSuperArmor();
  void SuperBoom();
  // All coins in sight come to it.
  void Gather();
  // The hit boxes within the play area.
  std::vector<Ref<EnemyCollisionBase>> FindAllEnemy() const;

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnContact(Collider& other) override;
  void OnContactStay(Collider& other) override;
#ifdef DEVELOPER
  void OnFrame() override;
#endif

  FIELDS(shieldReloadObj, body, superArmor, mainWeaponZelbShotCtrl, secondWeaponZelbShotCtrl,
         listSpriteMainWeaponBullet, listSpriteSecondWeaponBullet, valueEmpSlow, shieldActiveSkill,
         fxBeforeShootActiveSkill, timeHideFxShootActiveSkill, activeSkillZelbShotCtrl)

 protected:
  // Its row for each level of its guns.
  virtual const WeaponValue::Sheet& Sheet() const = 0;

  // ---- what skills are made of

  // The world slows down; the player's craft and bullets keep their pace.
  void UseSkillEMP();
  void UseSkillShield();
  // A flash, then the skill's gun fires.
  void ShootActiveSkill();
  // The flash alone.
  Routine LeadIn(float seconds);

  float valueEmpSlow = 0.25f;
  Ref<SceneObject> shieldActiveSkill, fxBeforeShootActiveSkill;
  float timeHideFxShootActiveSkill = 1;
  Ref<ZelbShotCtrl> activeSkillZelbShotCtrl;
  Ref<PlayerInit> playerInitScript;

 private:
  using Patterns = std::vector<Ref<VexnorShootSetData>>;

  void Grant(Perk perk, float amount);
  void Own(const Ref<ZelbShotCtrl>& gun, TypeGunPlayerShotBulletHell kind);
  static Patterns PatternsOf(const Ref<ZelbShotCtrl>& gun);
  static void SetSpeed(const Ref<ZelbShotCtrl>& gun, float speed);
  void ChangeDelays(float amount);
  bool CanBeHit() const;
  // The gun that a pick-up lends, made from the player's template at its first use; missing where it may not fire.
  template <class Gun>
  Ref<Gun> LentGun(Ref<Gun>& gun, Template PlayerInit::*from);

  // ---- what lasts a while. However a routine ends, it puts back what it changed; none outlives the ship.

  Routine FireFaster(float amount, float seconds);
  Routine SlowMotion();
  Routine Shield(Ref<SceneObject> shown, float seconds, bool realTime);
  Routine FireSkillGun();
  void SetPace(float timeScale);

  AircraftTypeEnum aircraftType = AircraftTypeEnum::BataFD;
  ::Rank rank = ::Rank::C;
  Ref<PlayerController> playerControllerTormekScript;

  Ref<ZelbShotCtrl> mainWeaponZelbShotCtrl, secondWeaponZelbShotCtrl;
  std::vector<PictureName> listSpriteMainWeaponBullet, listSpriteSecondWeaponBullet;
  std::vector<float> listMainWeaponSpeedGunOrigi;  // the main gun's delays as data has them
  float mainWeaponSpeedGunPercent = 1;

  int usingSkillNumber = 0;
  float usingSkillTime = 0, usingSkillCountdownTime = 0;
  std::vector<float> skillPowerShares_;

  Ref<ZelbShotCtrl> heatMissileZelbShotCtrl, waveCutterZelbShotCtrl;
  Ref<LaserGunAirCraft> laserBeamAirCraft;
  Ref<SceneObject> superArmor;

  int shields_ = 0;
  RoutineHandle slowMotion_, skillShield_, armour_;
};
