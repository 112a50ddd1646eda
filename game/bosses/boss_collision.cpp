#include "game/bosses/boss_collision.h"

#include "engine/device/log.h"
#include "engine/world/collider.h"
#include "game/bosses/boss_action.h"
#include "game/bosses/boss_body.h"
#include "game/enemies/check_enemy_in_scene.h"
#include "game/frame/effect_list.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_boss_healbar.h"

#define HIT_BOX(Name, ...)                        \
  struct Name : BossCollision {                   \
    using enum DamagedForm;                       \
    Name() : BossCollision(Rules{__VA_ARGS__}) {} \
  };                                              \
  COMPONENT(Name)

HIT_BOX(Boss1Collision, .damagedForm = kInstead)
HIT_BOX(Boss2Collision, .trace = "boss 2 TakeDamage")
HIT_BOX(Boss3Collision, .trace = "boss 3 TakeDamage")
HIT_BOX(Boss4Collision, .damagedForm = kAlso, .trace = "boss 4 TakeDamage")
HIT_BOX(Boss5Collision, .damagedForm = kAlso)
HIT_BOX(Boss7Collision, .damagedForm = kAlso)
HIT_BOX(Boss8Collision, .damagedForm = kAlso)
HIT_BOX(Boss9Collision, .damagedForm = kAlso)
HIT_BOX(Boss10Collision, .damagedForm = kAlso)
HIT_BOX(Boss11Collision)
HIT_BOX(BossBirdBrandPhaseTimeCollision, .reportsToPartner = false)
HIT_BOX(BossEventSummerCollision, .takesDamage = false)
HIT_BOX(BossTestCollision, .flashes = false, .reportsToPartner = false)
HIT_BOX(BossWarTurtleCollision, .flashes = false, .reportsToPartner = false)
HIT_BOX(BossSwordSaintCollision, .flashes = false, .reportsToPartner = false, .diesInDeadZone = false)

void BossCollision::OnCreated() {
  bossObj = Get<BossAction>();
  object().GetOrAdd<EnemyCollisionManager>()->enemyCollisionBase = this;
  checkEnemyInScene = Get<CheckEnemyInScene>();
  body_ = object().GetInChildren<BossBody>(true);
  if (!spr && body_) spr = body_->Get<Tinted>();
}

void BossCollision::OnContact(Collider& other) {
  HandleContact(other);
  if (rules_.diesInDeadZone && other.tag() == "DeadZone") bossObj->Die(EnemyKilledBy::DeadZone);
}

void BossCollision::LaserOnOnLaserHitTriggeredEnemy(int laserPower) {
  if (LevelIsOn() && checkEnemyInScene->enemyInScreen) TakeDamage(laserPower, false);
}

void BossCollision::TakeDamage(int damage, bool fromServer) {
  if (rules_.trace) Log::Info(rules_.trace);
  BossAction& boss = *bossObj;
  if (boss.IsShielded()) return;
  if (rules_.takesDamage) {
    boss.currentHP -= damage;
    if (!boss.bossFx) boss.OnHitPointsLost();
    PanelBossHealbar::Instance()->ChangeBossHealbar(boss.currentHP, boss.maxHP);
    if (body_) body_->ShowDamage(float(boss.currentHP) / float(boss.maxHP));
    bool silent = OpenDamagedForm() && rules_.damagedForm == DamagedForm::kInstead;
    if (boss.currentHP <= 0)
      StartDeathSequence(fromServer);
    else if (silent)
      PoolExplosiveSmall(spr);
    else
      ShowHit();
  }
  if (rules_.reportsToPartner) EnemyCollisionBase::TakeDamage(damage, fromServer);
}

bool BossCollision::OpenDamagedForm() {
  BossAction& boss = *bossObj;
  if (rules_.damagedForm == DamagedForm::kNone || boss.bossDamged || boss.currentHP > boss.maxHP / 3) return false;
  boss.bossDamged = true;
  if (rules_.damagedForm == DamagedForm::kInstead && boss.currentHP <= 0) return false;
  boss.OnDamagedForm();
  return true;
}

void BossCollision::ShowHit() {
  if (rules_.flashes) PoolExplosiveSmall(spr);
  SoundManager::SoundBullet_Enemy();
}

// ---- death

void BossCollision::StartDeathSequence(bool fromServer) {
  if (!std::exchange(bossObj->bossFx, true)) Start(DeathSequence(fromServer));
}

Routine BossCollision::DeathSequence(bool fromServer) {
  using enum GameContext::ModeGamePlay;
  constexpr float kSeconds = 1.8f;
  const EnemyKilledBy killer = fromServer ? EnemyKilledBy::Server : EnemyKilledBy::Player;
  HideBar();
  bossObj->CeaseFire();
  Get<Collider>()->SetEnabled(false);
  bossObj->pathMover()->Stop();
  Pool_EffectDie();
  if (body_) body_->Burn(kSeconds);
  auto mode = GameContext::modeGamePlay;
  if (mode == Campaign || mode == TryPlane) MainScene::Instance()->bossDead = true;
  bossObj->CountDeath(killer);
  if (bossObj->EndsLevel()) MainScene::Instance()->Win();
  co_await Seconds(kSeconds);
  if (body_) body_->BreakApart();
  Get<Collider>()->SetEnabled(true);
  bossObj->Die(killer);
}

void BossCollision::HideBar() { PanelBossHealbar::Instance()->HideBossHealbar(); }

void BossCollision::Pool_EffectDie() { EffectList::Play(&EffectList::bossDie, position()); }
