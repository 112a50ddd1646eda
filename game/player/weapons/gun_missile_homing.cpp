/*
 * Launches pooled missiles that start on a curve and end in straight flight. FireMissile takes one
 * from the pool and gives it its path. OnFrame then places it step by step until ResetMissile
 * hands it over to the physics body, and a contact with an enemy or a dead zone gives it back.
 */
#include "game/player/weapons/gun_missile_homing.h"

#include "engine/draw/trail.h"
#include "engine/time/time.h"
#include "engine/world/body.h"
#include "engine/world/collider.h"
#include "engine/world/pool.h"
#include "game/enemies/clean_up_zones.h"
#include "game/enemies/enemy_collision_base.h"
#include "game/enemies/patterns/zelb_timer.h"

COMPONENT(BulletHomingController)
COMPONENT(GunMissileHoming)

static Ref<Pool> MissilePool() { return Pool::Named("BulletHomingPool"); }

// ---- the missile

void BulletHomingController::SetupSpeedAndDuration(float speedFire, float durationBezier, Vec2 posSt, Vec2 distancePos,
                                                   Vec2 dir) {
  speedMovement = speedFire;
  duration = durationBezier;
  currentDuration = 0;
  startPos = posSt;
  _directMotion = dir;
  endPos = posSt + distancePos;
  // Speed and trail may be left from the missile's last trip out of the pool.
  Get<Body>()->velocity = {};
  if (auto trail = Get<Trail>()) trail->Clear();
}

// It follows only the first third of its curve.
void BulletHomingController::OnFrame() {
  // ResetMissile sets the two times equal, so from then on the curve no longer moves the missile.
  if (currentDuration >= duration) return;
  float t = currentDuration / duration;
  // A quadratic Bezier curve: at t = 0.25 the start weighs 0.5625, the control point 0.375 and the
  // end 0.0625.
  Vec2 at = Lerp(Lerp(startPos, _directMotion, t), Lerp(_directMotion, endPos, t), t);
  if (at != position()) object().SetAngle(AngleOf(at - position()));
  SetPosition(at);
  currentDuration += Time::Delta();
  if (currentDuration > duration / 3) ResetMissile();
}

void BulletHomingController::ResetMissile() {
  currentDuration = duration;
  Fire();
}

void BulletHomingController::Fire() {
  auto body = Get<Body>();
  body->velocity = {};
  body->AddImpulse(object().up() * speedMovement);
}

void BulletHomingController::OnContact(Collider& other) {
  if (other.Get<EnemyCollisionBase>() || other.Get<DeadZoneBullet>()) MissilePool()->GiveBack(&object());
}

// ---- the gun

Routine GunMissileHoming::ShootMissiles() {
  do {
    FireMissile();
    // A clock factor of 0.5 stretches an interval of 0.5 to 1 second.
    co_await Seconds(timeLoop / GetTimeSphereOfObj(Get<Clock>()));
  } while (playerIns && playerIns->activeInTree());
}

void GunMissileHoming::FireMissile() {
  auto missile = MissilePool()->Take(nameMissile, {position(), object().angle()})->Get<BulletHomingController>();
  // distancePos goes in as an offset because the setup adds the start itself; the control point
  // must already be a world position.
  missile->SetupSpeedAndDuration(speedMoveFire, durationMoveFirst, position(), distancePos, position() + directMotion);
}
