#include "game/enemies/enemy_collision_base.h"

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/time/time.h"
#include "engine/world/pool.h"
#include "game/enemies/base_enemy.h"
#include "game/enemies/contact_table.h"
#include "game/frame/effect_list.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/frame/mode_rules.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/coop_enemies.h"
#include "game/net/clan_war_messages.h"
#include "game/net/event_name.h"
#include "game/player/ships/skill_bullets.h"
#include "game/player/weapons/bullet_values.h"

COMPONENT(EnemyCollisionManager)

namespace {

using enum Outcome;

// Contacts don't damage a hazard, and piercing bullets fly on through it.
const ContactTable& ContactsWithEnemies() {
  // clang-format off
  static const ContactTable table({
      // tag                       a hazard                       any other enemy
      {"ZoneCheckEnemyInScene",    {Report},                      {Report}},
      {"PlayerBullet",             {Spark, Sound, GiveBack},      {Spark, Damage, GiveBack}},
      {"PlayerBulletBurstShot",    {BurstSpark, Sound, GiveBack}, {BurstSpark, Damage, GiveBack}},
      {"PlayerBulletStarbomb",     {Sound, Explode},              {Damage, Explode}},
      {"PlayerBulletHoming",       {Spark, Sound},                {Damage, Spark, GiveBack}},
      {"PlayerBulletWindSlash",    {Spark, Sound},                {Damage, Spark}},
      {"Wing2SmallBird",           {Sound, Spark},                {Spark, BirdDamage}},
      {"PlayerMissile",            {GiveBackMissile},             {GiveBackMissile}},
      {"BulletItem",               {Spark, Sound},                {Damage, Spark, GiveBack}},
      {"BulletItemUndestroy",      {Spark, Sound},                {Damage, Spark}},
  });
  // clang-format on
  return table;
}

int PowerOf(const Collider& other) { return other.Get<BulletValue>()->power; }

}  // namespace

void EnemyCollisionBase::OnEnabled() {
  if (!baseEnemy) baseEnemy = Get<BaseEnemy>();
  if (GameContext::modeGamePlay != GameContext::ModeGamePlay::ClanWarBoss) return;
  Messages::Listen(EventName::ClanWar::ClanWarTakeDamage, WhileEnabled(this), &EnemyCollisionBase::OnClanWarTakeDamage);
}

void EnemyCollisionBase::OnDisabled() {
  isTriggerWing2SmallBird = false;
  if (sprAnim) sprAnim->SetColour({});
}

bool EnemyCollisionBase::LevelIsOn() {
  const MainScene& level = *MainScene::Instance();
  return !level.gameFinished && !level.gameStopping;
}

void EnemyCollisionBase::HandleContact(Collider& other) {
  if (!LevelIsOn() && !ModeRules::Now().isPair) return;
  for (Outcome step : ContactsWithEnemies().Of(other.tag(), object().tag() == "Hazzard")) Follow(step, other);
}

void EnemyCollisionBase::Follow(Outcome step, Collider& other) {
  switch (step) {
    case Spark: return Pool_EffectTriggerBullet(other.object());
    case BurstSpark: return Pool_EffectTriggerBurstShot(other.object());
    case Sound: return SoundManager::SoundBullet_Enemy();
    case Damage: return TakeDamage(PowerOf(other), false);
    case BirdDamage:
      if (isTriggerWing2SmallBird) return SoundManager::SoundBullet_Enemy();
      isTriggerWing2SmallBird = true;
      // Of the birds that circle ahead every second one hurts, 0.525 s after the last. Its hit and the end of this wait
      // may each be noticed a frame late.
      ExtensionMethods::Delay(*this, 0.5f - 2 * Time::Delta(), [this] { isTriggerWing2SmallBird = false; });
      return TakeDamage(PowerOf(other), false);
    case GiveBack: return GiveBackBullet(other);
    case GiveBackMissile: return Pool::Named("BulletPlayerPool")->GiveBack(&other.object());
    case Explode: return other.Get<BulletActiveSkillPlane8>()->StartExplosive(0);
    case Report: return Log::Error("inScene");
  }
}

void EnemyCollisionBase::TakeDamage(int damage, bool fromServer) {
  if (ModeRules::Now().isPair && !fromServer && baseEnemy) CoopEnemies::OnHit(*baseEnemy, damage);
}

void EnemyCollisionBase::OnClanWarTakeDamage(const SCClanWarTakeDamage& reply) { Log::Info("OnClanWarTakeDamage"); }

void EnemyCollisionBase::LaserOnOnLaserHitTriggeredEnemy(int laserPower) {
  Log::Info("base laserPower:" + std::to_string(laserPower) + "_nameObj:" + object().name().str());
}

void EnemyCollisionBase::Pool_EffectTriggerBullet(SceneObject& bullet) { EffectList::Spark(bullet); }

void EnemyCollisionBase::Pool_EffectTriggerBurstShot(SceneObject& bullet) {
  EffectList::Spark(bullet, &EffectList::enemyTriggerBulletBurstShot);
}

void EnemyCollisionBase::PoolExplosiveSmall(Ref<Tinted> sprite) {
  if (!sprite) return;
  sprAnim = sprite;
  sprite->SetColour(EffectList::Instance()->colorEffect);
  ExtensionMethods::Delay(*this, 0.05f, [sprite] {
    if (sprite) sprite->SetColour({});
  });
}
