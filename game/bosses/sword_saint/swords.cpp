/*
 * Runs four sword attacks as timed routines: a stabbing arm, a ring of blades around the ship, a
 * spinning blade with a thrown companion, and a line of swinging swords. For the last three a
 * controller draws random timing and hands the phase to its blade objects, which play out their
 * own part. Objects are reused from one attack to the next, so places, angles and movements are
 * brought back to a known state. Flags such as isLockPlayer and bounces_ tell the frame callbacks
 * which stage a routine has reached.
 */
#include "game/bosses/sword_saint/swords.h"

#include <algorithm>

#include "engine/data/random.h"
#include "engine/draw/trail.h"
#include "engine/time/tween.h"
#include "engine/world/body.h"
#include "engine/world/collider.h"
#include "game/bosses/boss_parts.h"
#include "game/bosses/sword_saint/hands.h"
#include "game/enemies/missiles/seeker.h"
#include "game/frame/extension_methods.h"
#include "game/frame/fu.h"
#include "game/frame/helper_halk.h"
#include "game/levels/main_scene.h"

COMPONENT(BossSwordSaintComboSwordController)
COMPONENT(BossSwordSaintLockSwordController)
COMPONENT(BossSwordSaintSpinSwordController)
COMPONENT(BossSwordSaintWindThrushController)

// ---- the stab

void BossSwordSaintComboSwordController::OnCreated() {
  // The resting places are read once, before a stab has moved anything; Stab and Rest both return
  // to them, so an interrupted stab leaves no drift.
  origiPositionElement1 = element1->localPosition();
  origiPositionElementBlade = elementBlade->localPosition();
}

Routine BossSwordSaintComboSwordController::Stab() {
  object().GetInParents<BossSwordSaintAnimController>()->StabbSword();
  animHand->SetTrigger("isStabbSword");
  co_await Seconds(1.25f);
  Ref<SceneObject> player = ship_.Find();
  if (!player) co_return Idle();
  // The landing point is fixed here. If the ship moves on, the blade still lands on the mark, and
  // just its angle follows the ship.
  Vec2 target = player->position();
  Fu::SpawnExplosion(mark, target);
  // The animator stays off while the tweens move the arm; Idle turns it on again on every way out.
  animHand->SetEnabled(false);
  blade->SetAngle(180);
  // The arm covers half the way and the blade's holder the rest: from (0, 4) to a ship at (2, -4),
  // the arm stops at (1, 0).
  co_await MoveTo(element1, Lerp(position(), target, 0.5f), 0.5f).Ease(Ease::InBack).OwnedBy(this);
  isLockPlayer = true;
  co_await MoveTo(elementBlade, target, 0.25f).OwnedBy(this);
  isLockPlayer = false;
  co_await LocalMoveTo(element1, origiPositionElement1, 0.25f).OwnedBy(this);
  co_await LocalMoveTo(elementBlade, origiPositionElementBlade, 0.25f).OwnedBy(this);
  Idle();
}

void BossSwordSaintComboSwordController::OnFrame() {
  if (auto player = isLockPlayer ? ship_.Find() : nullptr)
    HelperHalk::LookAtToDirection(player->position() - elementBlade->position(), elementBlade, 4);
  else
    elementBlade->SetAngle(0);
}

void BossSwordSaintComboSwordController::Idle() {
  blade->SetLocalAngle(0);
  animHand->SetEnabled(true);
  animHand->Play("Boss15_hand3_Idle");
}

void BossSwordSaintComboSwordController::Rest() {
  // The routine must stop before the tweens end, or it could wake from its wait and begin the next
  // move. The places are written last, so no tween can overwrite them.
  StopRoutines();
  Tweens::End(element1);
  Tweens::End(elementBlade);
  element1->SetLocalPosition(origiPositionElement1);
  elementBlade->SetLocalPosition(origiPositionElementBlade);
  isLockPlayer = false;
  Idle();
}

// ---- lock swords

// One blade of the ring; its nose points at the ring's middle.
class BossSwordSaintLockSwordElement : public Seeker {
 public:
  void OnCreated() override {
    Seeker::OnCreated();
    // Both values describe the blade's seat in the ring. Restart puts it back there, and Fly uses
    // the place as the direction and unit of its flight.
    positionCache = object().localPosition();
    rotationOrigi = object().localAngle();
  }

  // Also ends the flight of the last attack.
  void Restart() {
    StopRoutines();
    Tweens::End(&object());
    Halt();
    Vanish();
    object().SetLocalAngle(rotationOrigi);
    object().SetLocalPosition(positionCache);
    // The blade jumps back to its seat unseen and shows half a second later. Lock strikes lockTime
    // - 0.25 s after this call, so a lockTime of 1 leaves it visible for 0.25 s before the strike;
    // the lock has to last longer than 0.75 s for it to be seen at all.
    ExtensionMethods::Delay(*this, 0.5f, [this] {
      object().SetLocalScale(1);
      Get<Collider>()->SetEnabled(true);
    });
  }

  void Strike(int phase) {
    Get<Trail>()->SetEnabled(true);
    Start(phase == 0 ? LockPlayerPhase1() : phase == 1 ? LockPlayerPhase2() : LockPlayerPhase3());
  }
  void FindTarget() override { Start(FindPlayer()); }

  FIELDS_AND(Seeker, timeDuration)

 private:
  // To so many times its place in the ring.
  Tween Fly(float times, float seconds) {
    // The ring's middle is the local origin, so 0 ends there and a negative factor passes through
    // it to the far side. From a seat at (0, 2), -6.5 ends at (0, -13) and -1.2 at (0, -2.4).
    return LocalMoveTo(&object(), positionCache * times, seconds).Ease(Ease::InBack).OwnedBy(this);
  }

  Routine LockPlayerPhase1() {
    co_await Fly(0, timeDuration);
    Fu::SpawnExplosion(object().GetInParents<BossSwordSaintLockSwordController>()->effect, position());
    co_await Seconds(0.1f);
    Vanish();
  }

  Routine LockPlayerPhase2() {
    co_await Fly(-6.5f, 3 * timeDuration);
    Vanish();
  }

  Routine LockPlayerPhase3() {
    co_await Fly(-1.2f, 1.5f * timeDuration);
    co_await Seconds(1);
    co_await FindPlayer();
  }

  // The chase has a target for timeFollow seconds, then none for the remainder. With a timeFollow
  // of 3 the waits are 0.25 + 3 + 1.75 = 5 s; above 4.75 the last wait is zero and the whole grows
  // longer.
  Routine FindPlayer() {
    Launch();
    co_await Seconds(0.25f);
    m_target = ship_.Find();
    co_await Seconds(timeFollow);
    m_target = {};
    co_await Seconds(std::max(4.75f - timeFollow, 0.f));
    Halt();
    Vanish();
  }

  void Vanish() {
    object().SetLocalScale(0);
    Get<Collider>()->SetEnabled(false);
    Get<Trail>()->SetEnabled(false);
  }

  float timeDuration = 0.75f;
  Vec2 positionCache;
  float rotationOrigi = 0;
  ShipFinder ship_;
};
COMPONENT(BossSwordSaintLockSwordElement)

void BossSwordSaintLockSwordController::AttackPlayer(int phase) {
  // A new attack replaces a lock still under way; otherwise two routines would set the same flag
  // and both order a strike.
  StopRoutines();
  Start(Lock(phase));
}

Routine BossSwordSaintLockSwordController::Lock(int phase) {
  constexpr float kAppear = 0.25f;
  float lockTime = Random::Between(timeStart, timeEnd);
  auto elements = object().GetAll<BossSwordSaintLockSwordElement>(true);
  for (auto& element : elements) element->object().SetActive(false);
  co_await Seconds(kAppear);
  TweenRotation& tweenRotation = *Get<TweenRotation>();
  // The amount of turn is taken before both ends are overwritten, so speed and direction survive
  // repeated attacks. A turn from 0 to 360 with a random start of 90 becomes 90 to 450.
  float turn = tweenRotation.to - tweenRotation.from;
  tweenRotation.from = float(Random::Below(360));
  tweenRotation.to = tweenRotation.from + turn;
  tweenRotation.Restart();
  for (auto& element : elements) {
    element->object().SetActive(true);
    element->Restart();
  }
  isLockPlayer = true;
  // lockTime counts from the start of the routine, so the quarter second without blades is taken
  // off here.
  co_await Seconds(lockTime - kAppear);
  // The ring must stop following and turning before the strike: the blades fly in its local space,
  // and a moving ring would bend their paths and carry them along with the ship.
  isLockPlayer = false;
  tweenRotation.SetEnabled(false);
  for (auto& element : elements) element->Strike(phase);
}

void BossSwordSaintLockSwordController::OnLateFrame() {
  if (auto player = isLockPlayer ? ship_.Find() : nullptr) SetPosition(player->position());
}

// ---- spin swords

// Four walls on the edges of the screen, tagged "Bound". Each one's up points into the screen.
class BossSwordSaintBound : public Behaviour {
 public:
  void OnFirstFrame() override {
    // Just the positions come from the level. The walls' angles must already be right, because
    // OnContact takes each wall's up direction as its normal.
    const MainScene& level = *MainScene::Instance();
    leftBound->SetPosition(level.posAnchorLeft->position());
    rightBound->SetPosition(level.posAnchorRight->position());
    topBound->SetPosition(level.posAnchorTop->position());
    bottomBound->SetPosition(level.posAnchorBottom->position());
  }

  FIELDS(leftBound, rightBound, topBound, bottomBound)

 private:
  Ref<SceneObject> leftBound, rightBound, topBound, bottomBound;
};
COMPONENT(BossSwordSaintBound)

// Is thrown to the right of the ship's height, and once it has been low on the screen bounces off the walls for a time.
// Its own collider finds the walls; what hurts is a child.
class BossSwordSaintSpinSword : public Behaviour {
 public:
  void Throw(int phase, Ref<BossSwordSaintAnimController> hands) {
    Ref<SceneObject> player = ship_.Find();
    Vec2 target = player ? player->position() : Vec2{0, -4};
    // The aim is kept between 1 and 5 across, whatever side the ship is on. Thrown from (0, 3) at
    // a ship at (-2, -4), the sword aims at (1, -4) and gets the velocity (1.3, -9.1).
    Get<Body>()->velocity = (Vec2{std::clamp(target.x, 1.f, 5.f), target.y} - position()) * 1.3f;
    Start(Fly(phase == 0 ? count_phase1 : phase == 1 ? count_phase2 : count_phase3, hands));
  }

  void OnFrame() override {
    // Until the sword has dropped below -2 its collider is off, so it can pass a wall on the way
    // down without bouncing.
    if (bounces_ && position().y < -2) Get<Collider>()->SetEnabled(true);
  }

  void OnContact(Collider& other) override {
    Vec2 normal = other.object().up();
    // A velocity along the normal or at right angles to it means the sword is already leaving or
    // sliding past the wall. Bouncing then would turn it back into the wall.
    if (other.tag() != "Bound" || Dot(Get<Body>()->velocity, normal) >= 0) return;
    if (!gunReflectSwordSpin) gunReflectSwordSpin = InstantiateAsleep(gunReflectSwordSpinPrefab);
    gunReflectSwordSpin->SetActive(false);
    gunReflectSwordSpin->SetPosition(position());
    gunReflectSwordSpin->SetActive(true);
    Bounce(normal);
  }

  FIELDS(count_phase1, count_phase2, count_phase3, minVelocity, gunReflectSwordSpinPrefab)

 private:
  Routine Fly(float count, Ref<BossSwordSaintAnimController> hands) {
    Get<Collider>()->SetEnabled(false);
    bounces_ = true;
    co_await Seconds(count);
    // The flag must fall before the collider goes off, or OnFrame would switch it on again while
    // the sword is low. From here the sword flies straight on, and is hidden 5 s later.
    bounces_ = false;
    Get<Collider>()->SetEnabled(false);
    co_await Seconds(1);
    // The boss may have been hidden or removed while the sword was in flight, so its hands are
    // checked first.
    if (hands && hands->object().activeInTree()) hands->SpinWord_Idle();
    co_await Seconds(4);
    object().SetActive(false);
  }

  void Bounce(Vec2 normal) {
    Vec2& velocity = Get<Body>()->velocity;
    Vec2 direction = velocity.Normalized();
    // Mirrors the direction at the wall and sets the speed to minVelocity, however fast the sword
    // came in. With a speed of 5, (3, -4) against the normal (0, 1) becomes (3, 4). The normal
    // must have length 1.
    velocity = (direction - normal * (2 * Dot(direction, normal))) * minVelocity;
  }

  float count_phase1 = 0, count_phase2 = 0, count_phase3 = 0;  // seconds of bouncing
  float minVelocity = 5;                                       // after a bounce
  Template gunReflectSwordSpinPrefab;                          // shown at each bounce
  Ref<SceneObject> gunReflectSwordSpin;
  bool bounces_ = false;
  ShipFinder ship_;
};
COMPONENT(BossSwordSaintSpinSword)

void BossSwordSaintSpinSwordController::ShootBullet(int phase) {
  if (!gun) return DeActiveObj();
  // The two routines run side by side. Lowering takes 2 s, so a shorter random delay throws the
  // second sword from wherever the first has got to.
  Start(Lower());
  Start(Fire(phase));
}

Routine BossSwordSaintSpinSwordController::Lower() {
  co_await LocalMoveTo(swordSpin, object().localPosition() + Vec2{0, -3.32f}, 2).OwnedBy(this);
  tweenRotation->Restart();
}

Routine BossSwordSaintSpinSwordController::Fire(int phase) {
  co_await Seconds(Random::Between(timeDelayShootMin, timeDelayShootMax));
  if (!bouncingSword_) bouncingSword_ = InstantiateAsleep(bouncingSwordPrefab);
  bouncingSword_->SetActive(false);
  bouncingSword_->SetPosition(swordSpin->position());
  bouncingSword_->SetActive(true);
  bouncingSword_->Get<BossSwordSaintSpinSword>()->Throw(phase, object().GetInParents<BossSwordSaintAnimController>());
  gun->StartShotRoutine();
}

void BossSwordSaintSpinSwordController::DeActiveObj() {
  if (gun) gun->StopShotRoutine();
  // The turning stops before the angles are cleared, or it could turn the blade again. The object
  // goes off last, when everything is back in its starting pose.
  tweenRotation->SetEnabled(false);
  tweenRotation->object().SetLocalAngle(0);
  swordSpin->SetLocalAngle(0);
  swordSpin->SetLocalPosition({});
  object().SetActive(false);
}

void BossSwordSaintSpinSwordController::Rest() {
  DeActiveObj();
  SetShown(bouncingSword_, false);
}

// ---- wind thrust

// The end of its gun's list calls WindThrushStep3.
class BossSwordSaintWindThrushElement : public Behaviour {
 public:
  // Ends the swing of an earlier thrust.
  void WindThrushStep1(int phase, float timeDelay) {
    object().SetActive(false);
    object().SetActive(true);
    object().SetLocalScale(7);
    const Template* bullets[] = {&bulletBossSwordSaintWindThrush_Phase1, &bulletBossSwordSaintWindThrush_Phase2,
                                 &bulletBossSwordSaintWindThrush_Phase3};
    // The cast turns a negative phase into a huge number, so one comparison covers both ends.
    // Outside 0 to 2 the pattern keeps the bullet it had.
    if (size_t(phase) < std::size(bullets)) bullet->m_bulletPrefab = *bullets[phase];
    object().SetLocalPosition(pointStart);
    // This swing repeats without end, one second each way, so it isn't awaited; it starts from the
    // place set just above.
    LocalMoveTo(&object(), pointEnd, 1).Loops(-1, Tween::kBackAndForth).OwnedBy(this);
    Start(Thrust(timeDelay));
  }
  void WindThrushStep2() { gun->StartShotRoutine(); }
  void WindThrushStep3() {
    gun->StopShotRoutine();
    object().SetActive(false);
  }

  FIELDS(pointStart, pointEnd, gun, bullet, bulletBossSwordSaintWindThrush_Phase1,
         bulletBossSwordSaintWindThrush_Phase2, bulletBossSwordSaintWindThrush_Phase3)
  OPERATIONS(WindThrushStep2, WindThrushStep3)

 private:
  Routine Thrust(float timeDelay) {
    co_await Seconds(timeDelay);
    co_await LocalMoveYTo(&object(), object().localPosition().y + 1.5f, 0.15f).OwnedBy(this);
    WindThrushStep2();
  }

  Vec2 pointStart, pointEnd;  // seen from the controller
  Ref<ZelbShotCtrl> gun;
  Ref<ZelbBaseShot> bullet;  // the gun's pattern
  Template bulletBossSwordSaintWindThrush_Phase1, bulletBossSwordSaintWindThrush_Phase2,
      bulletBossSwordSaintWindThrush_Phase3;
};
COMPONENT(BossSwordSaintWindThrushElement)

Routine BossSwordSaintWindThrushController::StartWindThrushAction(int phase) {
  // One delay is shared by the whole line, so shots keep the spacing of the starts. With a delay
  // of 2 and a timeBetween of 1, the swords fire about 2.15, 3.15 and 4.15 s after the call, the
  // 0.15 being the upward jerk.
  float timeDelay = Random::Between(timeStart, timeEnd);
  for (auto& element : object().GetAll<BossSwordSaintWindThrushElement>(true)) {
    element->WindThrushStep1(phase, timeDelay);
    co_await Seconds(timeBetween);
  }
}

void BossSwordSaintWindThrushController::OnDisabled() {
  // Swords that stayed switched on would come back together with the controller, ahead of their
  // turn.
  for (auto& element : object().GetAll<BossSwordSaintWindThrushElement>(true)) element->object().SetActive(false);
}
