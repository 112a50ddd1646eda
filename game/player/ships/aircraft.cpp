#include "game/player/ships/aircraft.h"

#include <stdexcept>
#include <unordered_set>

#include "engine/device/log.h"
#include "engine/input/input.h"
#include "engine/time/time.h"
#include "engine/world/layers.h"
#include "game/enemies/contact_table.h"
#include "game/enemies/enemy_collision_base.h"
#include "game/enemies/item_controller.h"
#include "game/frame/effect_list.h"
#include "game/frame/game_context.h"
#include "game/frame/mode_rules.h"
#include "game/frame/shake_camera.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/match_craft.h"
#include "game/player/shown.h"
#include "game/player/weapons/laser_gun_aircraft.h"
#include "game/player/weapons/targets.h"
#include "game/player/weapons/vexnor_patterns.h"

bool Aircraft::IsPartner() const { return playerInitScript && playerInitScript->IsPartner(); }

void Aircraft::InitData(AircraftTypeEnum type, ::Rank newRank) {
  aircraftIsStopMove = true;
  aircraftType = type;
  rank = newRank;
  listMainWeaponSpeedGunOrigi.clear();
  for (const auto& shot : mainWeaponZelbShotCtrl->m_shotList) listMainWeaponSpeedGunOrigi.push_back(shot.m_afterDelay);
  body->SetPicture(PictureOf(type, int(rank)));
}

void Aircraft::OnCreated() {
  playerControllerTormekScript = object().GetInParents<PlayerController>();
  playerInitScript = object().GetInParents<PlayerInit>();
  Own(mainWeaponZelbShotCtrl, TypeGunPlayerShotBulletHell::AircraftMainPower);
  for (auto& pattern : PatternsOf(mainWeaponZelbShotCtrl)) {
    pattern->m_shotFiredCallbackEvents.Add(&SoundManager::SoundPlayerShot);
  }
  Own(secondWeaponZelbShotCtrl, TypeGunPlayerShotBulletHell::AircraftSecondPower);
  Own(activeSkillZelbShotCtrl, TypeGunPlayerShotBulletHell::ActiveSkillGunPower);
}

// Adds the rank's skill values and perks to the bonuses that PlayerInit has already applied.
void Aircraft::OnFirstFrame() {
  if (rank < ::Rank::C) return;  // an edited save reads as rank 0, which has no skill
  const AircraftSheet& row = AircraftSheet::Get(int(aircraftType));
  ChangeUsingSkillNumber(row.using_skill_number);
  ChangeUsingSkillTime(row.using_skill_time);
  ChangeUsingSkillCountdownTime(row.using_skill_cooldown_time);
  ForEachPerk(aircraftType, rank, [this](Perk perk, float amount) { Grant(perk, amount); });
}

void Aircraft::Grant(Perk perk, float amount) {
  switch (perk) {
    case Perk::MainPower: return ChangeMainWeaponPowerPercent(amount);
    case Perk::SecondPower: return ChangeSecondWeaponPowerPercent(amount);
    case Perk::SkillTime: return ChangeUsingSkillTime(amount);
    case Perk::SkillCooldown: return ChangeUsingSkillCountdownTime(amount);
    case Perk::SkillNumber: return ChangeUsingSkillNumber(int(amount));
    case Perk::SkillPower: return ChangePowerGunActiveSkillPercent(amount);
    case Perk::Life: return playerInitScript->ChangeNumberLife(int(amount));
    default: throw std::logic_error("this perk is not for a ship");
  }
}

// ---- guns

Aircraft::Patterns Aircraft::PatternsOf(const Ref<ZelbShotCtrl>& gun) {
  return gun ? gun->object().GetAll<VexnorShootSetData>(true) : Patterns();
}

void Aircraft::Own(const Ref<ZelbShotCtrl>& gun, TypeGunPlayerShotBulletHell kind) {
  VexnorShootSetData::SetOwnerOfAll(gun, playerInitScript, TypePlaneShot::Aircraft, kind);
}

void Aircraft::SetSpeed(const Ref<ZelbShotCtrl>& gun, float speed) {
  for (auto& pattern : PatternsOf(gun)) pattern->m_bulletSpeed = speed;
}

void Aircraft::AddMainWeaponPowerLevel(int amount, bool sendData) {
  if (!mainWeaponPower.Raise(amount, Sheet())) return;
  ChoosePicture(listSpriteMainWeaponBullet, mainWeaponPower.level / 15, mainWeaponSprite);
  if (sendData && ModeRules::Now().isPair) MatchCraft::OnPowerUp(amount);
}

void Aircraft::AddMainWeaponQuantityLevel(int amount) {
  if (!mainWeaponQuantity.Raise(amount, Sheet())) return;
  for (auto& pattern : PatternsOf(mainWeaponZelbShotCtrl)) {
    pattern->wayNumFromAircraft = pattern->m_bulletNum = int(mainWeaponQuantity);
  }
}

void Aircraft::AddMainWeaponSpeedLevel(int amount) {
  if (mainWeaponSpeed.Raise(amount, Sheet())) SetSpeed(mainWeaponZelbShotCtrl, mainWeaponSpeed);
}

void Aircraft::AddSecondWeaponPowerLevel(int amount) {
  if (!secondWeaponPower.Raise(amount, Sheet())) return;
  ChoosePicture(listSpriteSecondWeaponBullet, std::max(0, secondWeaponPower.level - 150) / 15, secondWeaponSprite);
}

void Aircraft::AddSecondWeaponSpeedLevel(int amount) {
  if (secondWeaponSpeed.Raise(amount, Sheet())) SetSpeed(secondWeaponZelbShotCtrl, secondWeaponSpeed);
}

void Aircraft::AddLevels(int amount, bool sendData) {
  AddMainWeaponPowerLevel(amount, sendData);
  AddMainWeaponSpeedLevel(amount);
  AddMainWeaponQuantityLevel(amount);
  AddSecondWeaponPowerLevel(amount);
  AddSecondWeaponSpeedLevel(amount);
}

void Aircraft::ChangeMainWeaponSpeedPercent(float amount) {
  mainWeaponSpeed.ChangePercent(amount, Sheet());
  SetSpeed(mainWeaponZelbShotCtrl, mainWeaponSpeed);
}

void Aircraft::ChangeSecondWeaponSpeedPercent(float amount) {
  secondWeaponSpeed.ChangePercent(amount, Sheet());
  SetSpeed(secondWeaponZelbShotCtrl, secondWeaponSpeed);
}

void Aircraft::ChangeDelays(float amount) {
  mainWeaponSpeedGunPercent += amount;
  if (!mainWeaponZelbShotCtrl) return;
  for (size_t i = 0; i < listMainWeaponSpeedGunOrigi.size(); ++i) {
    mainWeaponZelbShotCtrl->m_shotList.at(i).m_afterDelay = listMainWeaponSpeedGunOrigi[i] * mainWeaponSpeedGunPercent;
  }
}

void Aircraft::ChangeMainWeaponSpeedGunPercentForever(float amount) { ChangeDelays(-amount); }

void Aircraft::ChangeMainWeaponSpeedGunPercentTimer(float amount, float time) {
  if (mainWeaponSpeedGunPercent - amount < 0) return Log::Error("mainWeaponSpeedGunPercent không được nhỏ hơn 0 ");
  Start(FireFaster(amount, time));
}

Routine Aircraft::FireFaster(float amount, float seconds) {
  ChangeDelays(-amount);
  AtEnd slower([=, this] { ChangeDelays(amount); });
  co_await RealSeconds(seconds);
}

static void Fire(const Ref<ZelbShotCtrl>& gun) {
  if (gun && !gun->shooting()) gun->StartShotRoutine();
}
static void Cease(const Ref<ZelbShotCtrl>& gun) {
  if (gun) gun->StopShotRoutine();
}

void Aircraft::ShootMainWeapon() { Fire(mainWeaponZelbShotCtrl); }
void Aircraft::StopShootMainWeapon() { Cease(mainWeaponZelbShotCtrl); }
void Aircraft::ShootSecondWeapon() {
  if (rank > ::Rank::A) Fire(secondWeaponZelbShotCtrl);
}
void Aircraft::StopShootSecondWeapon() {
  if (rank > ::Rank::A) Cease(secondWeaponZelbShotCtrl);
}

// ---- skill

void Aircraft::ChangeUsingSkillNumber(int amount) {
  usingSkillNumber += amount;
  onUsingSkillNumberChange(usingSkillNumber, amount);
}

int Aircraft::powerGunActiveSkill() const {
  const AircraftSheet& row = AircraftSheet::Get(int(aircraftType));
  const int32_t powers[] = {row.activevalue_rank_c, row.activevalue_rank_b,  row.activevalue_rank_a,
                            row.activevalue_rank_s, row.activevalue_rank_ss, row.activevalue_rank_sss};
  int power = rank < ::Rank::C ? 0 : powers[size_t(std::min(rank, ::Rank::SSS)) - 1];
  for (float share : skillPowerShares_) power += int(float(power) * share);
  return power;
}

void Aircraft::UseSkillEMP() {
  slowMotion_.Stop();
  slowMotion_ = Start(SlowMotion());
}

Routine Aircraft::SlowMotion() {
  AtEnd normal([this] { SetPace(1); });
  SetPace(valueEmpSlow);
  co_await RealSeconds(usingSkillTime);
  SetPace(0.5f);
  co_await RealSeconds(0.5f);
}

// Sets the slow motion. A paused or finished level controls the time scale itself, except that the partner's skill
// still sets it after the finish.
void Aircraft::SetPace(float timeScale) {
  auto level = MainScene::Instance();
  bool taken = level && (level->gameStopping || (level->gameFinished && !IsPartner()));
  if (!taken) Time::SetScale(timeScale);
  if (level) level->clockPlayer->SetOwnScale(1 / timeScale);
}

void Aircraft::StopTimeScaleSkill() {
  slowMotion_.Stop();
  SetPace(1);
}

void Aircraft::UseSkillShield() {
  skillShield_.Stop();
  skillShield_ = Start(Shield(shieldActiveSkill, usingSkillTime, true));
}

void Aircraft::ActiveShieldSuperArmor() {
  armour_.Stop();
  armour_ = Start(Shield(superArmor, 5, false));
}

Routine Aircraft::Shield(Ref<SceneObject> shown, float seconds, bool realTime) {
  ++shields_;
  AtEnd lower([this] { --shields_; });
  Shown shield(shown);
  if (realTime)
    co_await RealSeconds(seconds);
  else
    co_await Seconds(seconds);
}

void Aircraft::ShootActiveSkill() { Start(FireSkillGun()); }

Routine Aircraft::FireSkillGun() {
  co_await LeadIn(timeHideFxShootActiveSkill);
  activeSkillZelbShotCtrl->StartShotRoutine();
}

Routine Aircraft::LeadIn(float seconds) {
  Shown flash(fxBeforeShootActiveSkill);
  co_await RealSeconds(seconds);
}

// ---- guns granted by pick-ups

template <class Gun>
Ref<Gun> Aircraft::LentGun(Ref<Gun>& gun, Template PlayerInit::*from) {
  const Template& made = (*playerInitScript).*from;
  if (!gun && made) gun = Instantiate(made, &object())->template Get<Gun>();
  return object().activeInTree() && ModeRules::Now().itemGunsFire ? gun : nullptr;
}

void Aircraft::ShotHeatMissileGun() {
  if (auto gun = LentGun(heatMissileZelbShotCtrl, &PlayerInit::heatMissileZelbShotCtrl)) gun->StartShotRoutine();
}

void Aircraft::ShotWaveCutterGun() {
  if (auto gun = LentGun(waveCutterZelbShotCtrl, &PlayerInit::waveCutterZelbShotCtrl)) gun->StartShotRoutine();
}

void Aircraft::ShotLaserBeam() {
  auto gun = LentGun(laserBeamAirCraft, &PlayerInit::laserBeamAirCraft);
  if (!gun) return;
  gun->mainWeaponPower = damageLaserBeam;
  gun->StartShootLaser();
}

void Aircraft::SuperBoom() {
  ShakeCamera::DoShake();
  EffectList::Play(&EffectList::effectSuperBoom, {});
  for (auto& enemy : FindAllEnemy()) {
    if (enemy) enemy->TakeDamage(damageSuperBoom, false);
  }
}

void Aircraft::Gather() {
  constexpr float kWholeScreen = 12;
  object().FindBelow("GetItemZone")->SetLocalScale(kWholeScreen);
}

std::vector<Ref<EnemyCollisionBase>> Aircraft::FindAllEnemy() {
  std::vector<Ref<EnemyCollisionBase>> found;
  for (auto& collider : EnemiesInPlayArea()) {
    if (auto enemy = collider->object().Get<EnemyCollisionBase>()) found.push_back(enemy);
  }
  return found;
}

// ---- contacts

bool Aircraft::CanBeHit() const {
  auto level = MainScene::Instance();
  return !level->gameFinished && level->outcome() == GameStateType::Playing && !level->gameStopping &&
         !level->bossDead && !IsProtected();
}

void Aircraft::OnContact(Collider& other) {
  static const Name item("Item"), bullet("EnemyBullet");
  static const std::unordered_set<Name> lethal{
      // shots
      "EnemyBullet", "BulletEnemyDestroyByWing", "BulletEnemyUndestroy", "EnemyBulletBoomerang", "LazeNhen",
      // enemies and bosses
      "Enemy", "Hazzard", "Boss1", "Boss2", "Boss3", "Boss4", "Boss5", "Boss7", "Boss8", "Boss9", "Boss10",
      // what bosses and special enemies leave in the way
      "Boss2MissileExplosion", "Boss4SpiderSilk", "FXEnemy305_Bonangluong", "BulletBoss7_Stone", "Boss10VeTinh"};
  Name tag = other.tag();
  if (tag == item) {
    auto pickUp = other.object().Get<ItemController>();
    pickUp->PlayerTriggerItem(*this);
    if (pickUp) pickUp->Despawn();
    return;
  }
  if (!lethal.contains(tag) || !CanBeHit()) return;
  Log::Info("Player Trigger " + tag.str());
  playerControllerTormekScript->PlayerDie(false);
  if (tag == bullet) GiveBackBullet(other);
}

void Aircraft::TakeLethalHit(bool allLivesInTutorial) {
  constexpr int kAllLives = 9999;
  if (!CanBeHit()) return;
  if (allLivesInTutorial && GameContext::inSceneTutorial()) playerInitScript->ChangeNumberLife(-kAllLives);
  playerControllerTormekScript->PlayerDie(false);
}

void Aircraft::OnContactStay(Collider& other) {
  static const int enemies = LayerNumber("Enemy");
  static const Name lasting("BulletEnemyUndestroy"), swordSaint("Boss11");
  if (other.tag() == swordSaint) return;  // only its blades hurt
  if ((other.object().layer() == enemies || other.tag() == lasting) && CanBeHit()) {
    playerControllerTormekScript->PlayerDie(false);
  }
}

#ifdef DEVELOPER
void Aircraft::OnFrame() {
  constexpr int kDamage = 1000;
  if (Input::KeyPressed("Q")) damageSuperBoom = kDamage, SuperBoom();
  if (Input::KeyPressed("W")) damageHeatMissile = kDamage, ShotHeatMissileGun();
  if (Input::KeyPressed("E")) damageLaserBeam = kDamage, ShotLaserBeam();
  if (Input::KeyPressed("R")) damageWaveCutter = kDamage, ShotWaveCutterGun();
  if (Input::KeyPressed("T")) ActiveShieldSuperArmor();
}
#endif
