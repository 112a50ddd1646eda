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

// A player's ship: two guns that grow with its levels, an active skill, guns granted by pick-ups, and its collisions.
// The eight ships are thin subclasses; see ships.h.
class Aircraft : public Behaviour {
 public:
  // ---- its state, as the controller sets it

  bool aircraftIsReloading = false;  // invulnerable: flying in, respawning or flying out
  bool aircraftIsStopMove = false;   // does not follow the finger
  // A skill's shield or the super armour is up.
  bool aircraftUsingActiveShield() const { return shields_ > 0; }
  bool IsProtected() const { return aircraftIsReloading || aircraftUsingActiveShield(); }
  Ref<SceneObject> shieldReloadObj;  // shown while it is invulnerable after a hit

  AircraftTypeEnum AircraftType() const { return aircraftType; }
  ::Rank Rank() const { return rank; }
  bool HasSkillRank(::Rank least) const { return rank >= least; }
  // Whether this is the local copy of the partner's ship in a two-against-two match, which deals no damage.
  bool IsPartner() const;

  Ref<ShipBody> body;

  // Call right after creating the ship, before adding levels and bonuses.
  void InitData(AircraftTypeEnum type, ::Rank rank);
  // A perk of its own rank, or one that a wingman or the wing gives it.
  void Grant(Perk perk, float amount);

  // ---- its guns; amounts add to what is there, a negative level is ignored

  WeaponValue mainWeaponPower{&ShipGunRow::mainweapon_power}, mainWeaponQuantity{&ShipGunRow::mainweapon_quantity},
      mainWeaponSpeed{&ShipGunRow::mainweapon_speed}, secondWeaponPower{&ShipGunRow::secondweapon_power},
      secondWeaponSpeed{&ShipGunRow::secondweapon_speed};
  PictureName mainWeaponSprite, secondWeaponSprite;  // the bullets' pictures, by power level

  void AddMainWeaponPowerLevel(int amount, bool sendData = false);
  void AddMainWeaponQuantityLevel(int amount);
  void AddMainWeaponSpeedLevel(int amount);
  void AddSecondWeaponPowerLevel(int amount);
  void AddSecondWeaponSpeedLevel(int amount);
  // Raises all five gun values, as a power-up does.
  void AddLevels(int amount, bool sendData = false);

  void ChangeMainWeaponPowerPercent(float amount) { mainWeaponPower.ChangePercent(amount, Sheet()); }
  void ChangeMainWeaponSpeedPercent(float amount);
  void ChangeSecondWeaponPowerPercent(float amount) { secondWeaponPower.ChangePercent(amount, Sheet()); }
  void ChangeSecondWeaponSpeedPercent(float amount);

  // Shortens the main gun's delays by a fraction, permanently or for some seconds of real time.
  void ChangeMainWeaponSpeedGunPercentForever(float amount);
  void ChangeMainWeaponSpeedGunPercentTimer(float amount, float time);

  void ShootMainWeapon();
  void StopShootMainWeapon();
  // Ships have a second gun from rank S on.
  void ShootSecondWeapon();
  void StopShootSecondWeapon();

  // ---- its skill; the skill panel counts the uses and the cooldown

  int UsingSkillNumber() const { return usingSkillNumber; }
  float UsingSkillTime() const { return usingSkillTime; }
  float UsingSkillCountdownTime() const { return usingSkillCountdownTime; }
  // Raised with the new count and the change, even when the change is 0.
  Event<int, int> onUsingSkillNumberChange;
  void ChangeUsingSkillNumber(int amount);
  void ChangeUsingSkillTime(float amount) { usingSkillTime += amount; }
  void ChangeUsingSkillCountdownTime(float amount) { usingSkillCountdownTime += amount; }

  // The damage of the skill's bullets, laser or lightning: the rank's value, raised by each bonus in turn.
  int powerGunActiveSkill() const;
  void ChangePowerGunActiveSkillPercent(float amount) { skillPowerShares_.push_back(amount); }

  virtual void UseActiveSkill() = 0;
  // Ends the slow motion of its skill, if there is one.
  void StopTimeScaleSkill();

  // ---- guns granted by pick-ups, which set the damage first

  int damageHeatMissile = 0, damageLaserBeam = 0, damageWaveCutter = 0, damageSuperBoom = 0;
  void ShotHeatMissileGun();
  void ShotLaserBeam();
  void ShotWaveCutterGun();
  void ActiveShieldSuperArmor();
  void SuperBoom();
  // Pulls all coins on the screen to the ship.
  void Gather();
  // The hit boxes within the play area.
  static std::vector<Ref<EnemyCollisionBase>> FindAllEnemy();

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnContact(Collider& other) override;
  void OnContactStay(Collider& other) override;
  // A hit, unless the ship is protected or the level is over; in a tutorial level it may take all lives.
  void TakeLethalHit(bool allLivesInTutorial = true);
#ifdef DEVELOPER
  void OnFrame() override;
#endif

  FIELDS(shieldReloadObj, body, superArmor, mainWeaponZelbShotCtrl, secondWeaponZelbShotCtrl,
         listSpriteMainWeaponBullet, listSpriteSecondWeaponBullet, valueEmpSlow, shieldActiveSkill,
         fxBeforeShootActiveSkill, timeHideFxShootActiveSkill, activeSkillZelbShotCtrl)

 protected:
  // The table of its gun values by level.
  virtual const WeaponValue::Sheet& Sheet() const = 0;

  // ---- building blocks of skills

  // The world slows down; the player's craft and bullets keep their pace.
  void UseSkillEMP();
  void UseSkillShield();
  // A flash, then the skill's gun fires.
  void ShootActiveSkill();
  // Shows the flash that precedes a skill.
  Routine LeadIn(float seconds);

  float valueEmpSlow = 0.25f;
  Ref<SceneObject> shieldActiveSkill, fxBeforeShootActiveSkill;
  float timeHideFxShootActiveSkill = 1;
  Ref<ZelbShotCtrl> activeSkillZelbShotCtrl;
  Ref<PlayerInit> playerInitScript;

 private:
  using Patterns = std::vector<Ref<VexnorShootSetData>>;

  void Own(const Ref<ZelbShotCtrl>& gun, TypeGunPlayerShotBulletHell kind);
  static Patterns PatternsOf(const Ref<ZelbShotCtrl>& gun);
  static void SetSpeed(const Ref<ZelbShotCtrl>& gun, float speed);
  void ChangeDelays(float amount);
  bool CanBeHit() const;
  // A gun granted by a pick-up, created from the player's template on first use; missing when it may not fire.
  template <class Gun>
  Ref<Gun> LentGun(Ref<Gun>& gun, Template PlayerInit::*from);

  // ---- timed effects. Each routine restores what it changed however it ends, and none outlives the ship.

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
  std::vector<float> listMainWeaponSpeedGunOrigi;  // the main gun's original delays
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
