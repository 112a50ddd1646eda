/*
 * Lets a ship lunge at the player at intervals and jump aside from shots. The area's isBlink keeps
 * the two apart: an attack or a dodge needs it set and clears it, and FlyOn sets it again at the
 * end. StartSwordBladeAction starts the attacks, while a contact in the area leads through Blink
 * to Dodge.
 */
#include "game/enemies/special/enemy_sword_ship.h"

#include <algorithm>

#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/frame/extension_methods.h"
#include "game/frame/helper_halk.h"

COMPONENT(EnemySwordShipArea)
COMPONENT(EnemySwordShipController)

namespace {

// The values 6 to 9 pass, four of the ten.
bool FourInTen() { return Random::Below(10) > 5; }

}  // namespace

// ---- the zone

void EnemySwordShipArea::OnEnabled() {
  isBlink = false;
  Get<Collider>()->SetEnabled(true);
  ExtensionMethods::Delay(*this, 3, [this] { isBlink = true; });
}

void EnemySwordShipArea::OnContact(Collider& other) {
  static const Name dodged[] = {"PlayerBullet", "PlayerBulletStarbomb", "PlayerBulletHoming", "PlayerBulletBurstShot",
                                "PlayerMissile"};
  if (!isBlink || std::ranges::count(dodged, other.tag()) == 0) return;
  // Cleared at once, so that a second shot cannot start another dodge and no attack begins during
  // this one. Rest separately closes the collider for timeReset seconds.
  isBlink = false;
  Start(Rest());
  object().GetInParents<EnemySwordShipController>()->Blink();
}

Routine EnemySwordShipArea::Rest() {
  Get<Collider>()->SetEnabled(false);
  co_await Seconds(timeReset);
  Get<Collider>()->SetEnabled(true);
}

// ---- attacks

void EnemySwordShipController::OnEnabled() {
  enemyActionIns = Get<EnemyAction2017>();
  boxCollider2D->SetEnabled(false);
  wayBack->SetEnabled(false);
  timeLoop = 0;
  speedAdd = kFirstSpeedAdd;
}

void EnemySwordShipController::SwordBladeActionLoop(float seconds) {
  timeLoop = seconds;
  Start(StartSwordBladeAction());
}

// An attack disarms the zone until the ship is back, so no two overlap.
Routine EnemySwordShipController::StartSwordBladeAction() {
  while (true) {
    // Attack is not awaited, so timeLoop runs from the start of one attack to the next try; a try
    // during an attack or a dodge is skipped.
    if (shipArea->isBlink && enemyActionIns->enemyInScreen) Start(Attack());
    co_await Seconds(timeLoop);
  }
}

Routine EnemySwordShipController::Attack() {
  enemyActionIns->pathMover()->Pause(0);
  shipArea->isBlink = false;
  Vec2 positionCache = position();
  co_await SwordBladeStep1();
  co_await SwordBladeStep2();
  if (FourInTen()) {
    co_await Seconds(0.5f);
    co_await SwordBladeStep1();
    co_await SwordBladeStep2();
  }
  boxCollider2D->SetEnabled(false);
  co_await Change_Atk_To_Idle(positionCache);
  speedAdd = kLaterSpeedAdd;
  FlyOn();
}

Routine EnemySwordShipController::SwordBladeStep1() {
  animEnemy->SetTrigger("isAim");
  for (float time = 0; time < timeLookPlayer; time += Time::Delta()) {
    if (auto ship = playerTrans.Find()) HelperHalk::LookAtToPosition(ship->position(), &object(), speedLookAt);
    co_await NextFrame();
  }
}

Routine EnemySwordShipController::SwordBladeStep2() {
  Ref<SceneObject> ship = playerTrans.Find();
  // Without a ship the target is its own position, so the lunge ends at once. Otherwise the target
  // stays fixed during the half second of warning, and the player can leave it.
  Vec2 playerPositionCache = ship ? ship->position() : position();
  if (ship) object().SetAngle(AngleOf(playerPositionCache - position()) + 180);  // so that its warning line is true
  animEnemy->SetTrigger("isAttack");
  co_await Seconds(0.5f);
  boxCollider2D->SetEnabled(true);
  while (Distance(position(), playerPositionCache) >= 0.02f) {
    // With normalSpeed 6 the first lunge of a life starts at 6 * 12 = 72 units per second, that of
    // a later attack at 36. A second lunge in one attack keeps the speed gained.
    speedAdd += Time::Delta() * 1.2f;
    SetPosition(HelperHalk::MovedTowards(position(), playerPositionCache, Time::Delta() * normalSpeed * speedAdd));
    co_await NextFrame();
  }
}

Routine EnemySwordShipController::Change_Atk_To_Idle(Vec2 home) {
  wayBack->points = {position(), home};
  wayBack->SetEnabled(true);
  co_await Seconds(0.5f);
  wayBack->SetEnabled(false);
  object().SetAngle(0);
  co_await MoveTo(&object(), home, speedReturn).OwnedBy(this);
}

// Where the level has given it no further path it resumes its first one, or stays where it has dodged to.
void EnemySwordShipController::FlyOn() {
  shipArea->isBlink = true;
  enemyActionIns->newPath_Loop ? enemyActionIns->SetNextPath() : enemyActionIns->pathMover()->Resume();
}

// ---- dodges

void EnemySwordShipController::Blink() {
  if (!listPoint.empty()) Start(Dodge());
}

Routine EnemySwordShipController::Dodge() {
  effectBlink->Play();
  animEnemy->SetTrigger("isBlink");
  co_await Seconds(0.5f);
  enemyActionIns->pathMover()->Stop();
  SetPosition(GetPointBlink(position()));
  // Once the level has started the attacks, four dodges in ten turn into one. The zone is armed
  // first because the new loop tests isBlink on its first pass, and StopRoutines ends the old loop
  // so that two do not run.
  if (FourInTen() && timeLoop > 0) {
    shipArea->isBlink = true;
    StopRoutines();
    SwordBladeActionLoop(timeLoop);
    co_return;
  }
  co_await Seconds(0.5f);
  FlyOn();
}

Vec2 EnemySwordShipController::GetPointBlink(Vec2 from) const {
  // With four points it picks 0 or 1 in the left half and 2 or 3 in the right. Blink has already
  // ruled out an empty list.
  int count = int(listPoint.size());
  int index = from.x < 0 ? Random::Below(count / 2) : Random::Below(std::min(2, count - 1), count);
  return listPoint[size_t(index)];
}
