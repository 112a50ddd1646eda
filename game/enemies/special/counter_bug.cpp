#include "game/enemies/special/counter_bug.h"

#include "engine/time/time.h"
#include "game/enemies/contact_table.h"
#include "game/frame/effect_list.h"
#include "game/frame/extension_methods.h"
#include "game/frame/sound_manager.h"
#include "game/player/ships/skill_bullets.h"

COMPONENT(ShieldCollision)
COMPONENT(CounterBugShieldControl)

// ---- the shield

void ShieldCollision::OnEnabled() {
  enemyObj = object().GetInParents<CounterBugShieldControl>();
  Get<Animator>()->Play("ShieldCounterBug_Active");
}

void ShieldCollision::OnContact(Collider& other) {
  static const Name swallowed[] = {"PlayerBullet",  "PlayerBulletBurstShot", "PlayerBulletWindSlash", "Wing2SmallBird",
                                   "PlayerMissile", "PlayerBulletStarbomb",  "PlayerBulletHoming"};
  if (!EnemyCollisionBase::LevelIsOn()) return;
  isShoot = true;
  Name tag = other.tag();
  if (std::ranges::count(swallowed, tag) == 0) return;
  if (tag == "PlayerBulletStarbomb") other.Get<BulletActiveSkillPlane8>()->StartExplosive(0);
  EffectList::Spark(other.object());
  SoundManager::SoundBullet_Enemy();
  GiveBackBullet(other);
  if (tag == "PlayerBulletHoming") return;
  if (effect) effect->Play();
  SetCount(count + hitIndex);
}

void ShieldCollision::OnFrame() {
  time -= Time::Delta();
  if (time >= 0) return;
  time = 1;
  if (!std::exchange(isShoot, false) && count >= 2) SetCount(std::max(count - index, 0.f));
}

void ShieldCollision::SetCount(float value) {
  count = value;
  if (value == 40 || value == 70 || value == 100) return;
  Get<Animator>()->SetTrigger(value > 100 ? "isShoot" : value > 70 ? "isRed" : value > 40 ? "isYellow" : "isBlue");
}

void ShieldCollision::Reset() {
  object().SetActive(false);
  count = 0;
  time = 1;
  isShoot = false;
}

void ShieldCollision::ShieldShoot() { enemyObj->Shoot(); }

// Hits during the counter-attack must not set off a second one.
void ShieldCollision::ChangeAnimBlue() {
  Get<Animator>()->ResetTrigger("isShoot");
  SetCount(0);
}

void ShieldCollision::DeActiveShield() {
  object().SetActive(false);
  enemyObj->isShield = false;
  enemyObj->Change_Atk_To_Idle();
}

// ---- the bug

void CounterBugShieldControl::OnDisabled() {
  EnemyCollision::OnDisabled();
  isShield = isLoopActiveShiled = false;
  if (shield) shield->Reset();
}

// The shots of item guns pass through it. Every bird hurts it, while other enemies feel only one in half a second.
void CounterBugShieldControl::HandleContact(Collider& other) {
  isTriggerWing2SmallBird = false;
  if (other.tag() != "BulletItem" && other.tag() != "BulletItemUndestroy") EnemyCollision::HandleContact(other);
}

// What the partner of a match reports has happened on that side, whatever this side's shield does.
void CounterBugShieldControl::TakeDamage(int damage, bool fromServer) {
  if (!isShield || fromServer) EnemyCollision::TakeDamage(damage, fromServer);
}

void CounterBugShieldControl::ActiveShieldLoop() {
  if (std::exchange(isLoopActiveShiled, true)) return;
  ExtensionMethods::DoActionEveryTime(
      *this, timeShieldLoop, [this] { Start(RaiseShield()); }, true);
  animShield->Play("ShieldCounterBug");
}

Routine CounterBugShieldControl::RaiseShield() {
  animEnemy->SetTrigger("isShield");
  shield->object().SetActive(true);
  isShield = true;
  co_await Seconds(timeActiveShield);
  animShield->SetTrigger("isDeActive");
}

void CounterBugShieldControl::Shoot() {
  if (!object().activeInTree()) return;
  for (auto& gun : listGun) gun->StartShotRoutine();
}
