/*
 * Runs the player's ship: steering by finger, lives, shield, pick-ups and a wingman. The
 * controller picks a finger per frame and moves the ship by one of two modes unless movement is
 * locked. A hit goes through the health part, which either ends the game or sends the ship back in
 * under a shield. That shield belongs to the state part, which switches playerCanTakeDamage off
 * and on again, so the two parts share that flag.
 */
#include "game/samples/kit/player.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/time/time.h"
#include "engine/world/collider.h"
#include "game/enemies/base_enemy.h"
#include "game/frame/fu.h"
#include "game/levels/waves/level_manager.h"
#include "game/samples/kit/items.h"

COMPONENT(Zorvik::DruPlayerAttack)
COMPONENT(Zorvik::DruPlayerController)
COMPONENT(Zorvik::DruPlayerHealth)
COMPONENT(Zorvik::DruPlayerState)
COMPONENT(Zorvik::DruWingman)

namespace Zorvik {

Ref<SceneObject> QuickAccess::Player::transform() {
  // Looked up by tag once and again when the reference has become empty.
  if (!player) player = Scenes::FindWithTag(playerTag);
  return player;
}

// ---- steering

void DruPlayerController::OnCreated() {
  // Forgets the finger, so that after unlocking the next one counts as new and a relative drag
  // starts afresh.
  onLockMoveChange.Add(this, [this] { currentTouchId = -1; });
}

void DruPlayerController::OnFirstFrame() {
  Rect view = Camera::MainView().Area();
  bottomLeft = view.low + Vec2{marginRightAndLeft, marginBottom};
  topRight = view.high - Vec2{marginRightAndLeft, marginTop};
  if (speed <= 0) speed = 10;
}

void DruPlayerController::SetLockMove(bool lock) {
  if (onAutoMove) return Log::Info("Player đang tự di chuyển, không được set LookMove");
  APlayerMove::SetLockMove(lock);
}

Tween DruPlayerController::AutoMove(Vec2 destination, float t, Action onComplete) {
  // Clears the flag first, as SetLockMove() refuses while it is set. The lock is saved just when
  // no flight was under way; otherwise the flight's own lock would be saved and never released.
  if (!std::exchange(onAutoMove, false)) lockMoveSaveValue = LockMove();
  SetLockMove(true);
  onAutoMove = true;
  autoMove_.End();
  autoMove_ = MoveTo(&object(), destination, t).Then([this, onComplete, number = ++autoMoves_] {
    if (onComplete) onComplete();
    // onComplete may have started another flight. The counter then differs, and the lock is left
    // to that flight.
    if (number != autoMoves_) return;
    // Must come before SetLockMove(), which would otherwise refuse to restore the lock.
    onAutoMove = false;
    SetLockMove(lockMoveSaveValue);
  });
  return autoMove_;
}

const Touch* DruPlayerController::Tracked() {
  const std::vector<Touch>& touches = Input::Touches();
  currentTouchChanged = false;
  auto touch = std::ranges::find(touches, currentTouchId, &Touch::finger);
  if (touch != touches.end()) return &*touch;
  // Also set when there is no finger at all. FollowFinger() then takes a new starting point
  // instead of jumping.
  currentTouchChanged = true;
  return touches.empty() ? nullptr : &touches.front();
}

void DruPlayerController::OnFrame() {
  if (LockMove()) return;
  const Touch* touch = Tracked();
  bool ended = !touch || touch->phase == Touch::kEnded || touch->phase == Touch::kCancelled;
  // The id is dropped when the finger lifts, yet the ship still follows its last position in this
  // frame.
  currentTouchId = ended ? -1 : touch->finger;
  if (!touch) return;
  mousePos = Camera::MainView().ToWorld(touch->position);
  step = speed * Time::Delta();
  IsInRelativeMode() ? FollowFinger() : FlyToFinger(*touch);
}

Vec2 DruPlayerController::Covered(Vec2 way, float mostShare) const {
  // The share grows with the step: speed 10 and 0.02 seconds make a step of 0.2 and a share of
  // 0.1. FlyToFinger() limits it to 1 so as not to overshoot the finger.
  if (lerpMove) return way * std::min(step * 0.4f < 1 ? step * 0.5f : 1, mostShare);
  return way.Length() > step ? way.Normalized() * step : way;
}

void DruPlayerController::FlyToFinger(const Touch& touch) {
  // A drag that began on a button is asked again until it leaves the interface, and steers from
  // then on. One that began elsewhere keeps steering across buttons.
  if (touch.phase == Touch::kBegan || (overUI && currentTouchId >= 0)) overUI = Fu::IsPointerOverUIObject();
  if (overUI) return;
  SetPosition(position() + Covered(mousePos + offsetTouch - position(), 1));
}

void DruPlayerController::FollowFinger() {
  if (currentTouchChanged) return void(lastMousePos = mousePos);
  Vec2 way = Covered(mousePos - lastMousePos, INFINITY), place = position() + way;
  // Advances by what was covered, so the rest is made up in later frames. It also counts what the
  // view's edge cuts off, so the ship leaves the edge as soon as the finger turns back.
  lastMousePos += way;
  SetPosition({std::clamp(place.x, bottomLeft.x, topRight.x), std::clamp(place.y, bottomLeft.y, topRight.y)});
}

// ---- health

void DruPlayerHealth::OnFirstFrame() {
  playerC = parent()->Get<DruPlayerController>();
  playerS = parent()->Get<APlayerState>();
  playerA = parent()->Get<APlayerAttack>();
  startPos = parent()->position();
  playerCanTakeDamage = true;
  if (maxHP < 1) maxHP = 3;
  SetCurrentHP(maxHP);
}

void DruPlayerHealth::OnContact(Collider& other) {
  if (other.tag().str().find("Enemy") == std::string::npos) return;
  if (other.tag() == "Enemy") {
    // Comes before the check for damage, so a shielded ship destroys enemies and clears bullets
    // too.
    if (auto enemy = other.object().GetInParents<BaseEnemy>()) enemy->Die(EnemyKilledBy::Player);
  } else if (other.tag() == "EnemyBullet") {
    ZelbObjectPool::Instance()->ReleaseBullet(other.object().GetInParents<ZelbBullet>());
  }
  if (!playerCanTakeDamage) return;
  // Looks at the lives before the hit is counted: at 3, 2 and 1 the ship respawns, at 0 it dies.
  CurrentHP() < 1 ? Die() : Respawn();
  SetCurrentHP(CurrentHP() - 1);
}

void DruPlayerHealth::Respawn() {
  Fu::SpawnExplosion(explosionPrefab, position());
  playerC->AutoMove(spawnPos, startPos, 1);
  // The shield also turns damage off, so further contacts right after this one cost no life.
  playerS->SetShieldActive(playerS->itemActiveTime);
}

void DruPlayerHealth::GameOver() {
  playerCanTakeDamage = false;  // further contacts of this step must not end the game again
  auto level = LevelManagerCore::Instance();
  // When nobody listens for the state, the end of the game is just logged; the ship is stopped
  // either way.
  if (level && !level->OnGameStateChange.Empty())
    level->OnGameStateChange(GameStateType::GameOver);
  else
    Log::Info("GameOver");
  playerC->TransformTo(spawnPos);
  playerC->SetEnabled(false);
  playerA->SetLockShot(true);
}

// ---- state

void DruPlayerState::OnFirstFrame() {
  playerH = QuickAccess::Player::Health();
  if (itemActiveTime <= 0) itemActiveTime = 8;
}

void DruPlayerState::SetShieldActive(float activeTime) {
  shieldObj->SetActive(true);
  playerH->playerCanTakeDamage = false;
  shieldEnd_.Stop();  // the latest shield counts in full
  shieldEnd_ = ExtensionMethods::Delay(*this, activeTime, [this] {
    shieldObj->SetActive(false);
    playerH->playerCanTakeDamage = true;
  });
}

void DruPlayerState::PickUpItem(DruItem& item) {
  // The base class sees every item, also those whose names match nothing below.
  APlayerState::PickUpItem(item);
  const std::string& name = item.object().name();
  auto has = [&name](const char* word) { return name.find(word) != name.npos; };
  if (!has("Item")) return;
  // The first matching word decides, so a name with both "Live" and "Star" gives a life and no
  // star.
  if (has("Shield")) return SetShieldActive(itemActiveTime);
  if (has("Live")) return playerH->SetCurrentHP(playerH->CurrentHP() + 1);
  if (has("PowerUp")) {
    auto attack = QuickAccess::Player::Attack();
    return attack->SetBulletLevel(attack->BulletLevel() + 1);
  }
  if (has("Star")) AddStar(item.value);
}

void DruWingman::OnFrame() {
  auto ship = QuickAccess::Player::transform();
  if (!ship) return;
  // At speed 20 a frame of 0.02 seconds covers 0.4 of the way. Frames longer than 0.05 seconds
  // would overshoot without the cap.
  float share = std::min(Time::Delta() * wingmanSpeed, 1.f);
  SetPosition(Lerp(position(), ship->position() - Vec2{0, 0.5f}, share));
}

}  // namespace Zorvik
