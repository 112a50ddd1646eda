// The War Turtle. In its normal lists it casts ice spirits and mirrors, and fires a vortex and an ice beam. In an
// override it withdraws into an ice storm, cannot be hit, and kills a ship that flies too high.
#include "engine/data/random.h"
#include "engine/time/tween.h"
#include "engine/world/collider.h"
#include "game/bosses/phased/phased_boss.h"
#include "game/bosses/war_turtle/ice_spirits.h"
#include "game/enemies/ship_finder.h"
#include "game/frame/helper_halk.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/player_controller.h"
#include "game/player/ships/aircraft.h"

// Sets the triggers of the animator beside it.
class BossWarTurtleAnimChange : public Behaviour {
 public:
  void ChangAnimStep1() { Get<Animator>()->SetTrigger("isAttack1"); }
  void ChangeAnimStep2() { Get<Animator>()->SetTrigger("isAttack2"); }
  void ChangeAnimStep3() { Get<Animator>()->SetTrigger("isAttack3"); }
  void ChangeAnimToIdle() { Get<Animator>()->SetTrigger("isIdle"); }

  OPERATIONS(ChangAnimStep1, ChangeAnimStep2, ChangeAnimStep3, ChangeAnimToIdle)
};
COMPONENT(BossWarTurtleAnimChange)

class BossWarTurtleAction : public HitPointPhasedBoss {
 public:
  BossWarTurtleAction() { timeBeforeActions = 0; }

  void Restart() override;
  void CeaseFire() override;
  void OnHitPointsLost() override;
  void OnFrame() override;
  void OnStep() override;

  Routine IcySpirit(int number);
  Routine ReflectMirror(int number);
  Routine VortexLaser(int number);
  Routine SuperIceBeam();
  // One step of an override: the first is the approach, each further one a laser attack.
  void Override(int numer);

  FIELDS_AND(HitPointPhasedBoss, animHead, animGun_S_Left, animGun_S_Right, animGun_Hand_Left, animGun_Hand_Right,
             animGun_Back, icyController, iceStorm, iceSprit_Atk, effectOverride, effectRage, effectBeforeOverride,
             effectLaserBeam, effectSign, deadlyHeightPrefab)
  OPERATIONS_AND(PhasedBoss, IcySpirit, ReflectMirror, VortexLaser, SuperIceBeam, Override)

 private:
  static constexpr Vec2 kOverridePlace{0, 4.13f};
  static constexpr float kDeadlyHeight = 1.3f;

  Routine StartNormalAction() override;
  Routine StartOverrideAction() override;
  void EndAttacks() override;

  Routine ShowIceSpririt(int number);
  Routine Approach(const ActionInOverride& entry);
  Routine StartShootLaserInOverride(const ActionInOverride& entry);
  Routine ShootBulletInOverride();
  Routine EndOverride();
  Routine AimIceBeam(const BulletData& beam);
  Routine EndIceBeam(float time);
  void StopIceBeam();
  void RaiseStorm();
  void LeaveOverride();
  void HideAllMirrors();
  void MarkDeadlyHeight();
  static Vec2 RandomLowPlace();

  Ref<BossWarTurtleAnimChange> animHead, animGun_S_Left, animGun_S_Right, animGun_Hand_Left, animGun_Hand_Right,
      animGun_Back;
  Ref<IceSpiritController> icyController;
  Ref<Particles> iceStorm;
  Ref<SceneObject> iceSprit_Atk, effectOverride, effectRage, effectBeforeOverride, effectLaserBeam, effectSign;
  Template deadlyHeightPrefab;     // a line across the screen; its child "armed" stresses it
  Ref<SceneObject> deadlyHeight_;  // made from that
  Ref<SceneObject> iceBeam_;       // of the attack under way
  bool isOverride = false;
  bool isFollowPlayer = false;  // the back gun tracks the ship
  ShipFinder ship_;
};
COMPONENT(BossWarTurtleAction)

// ---- life and death

void BossWarTurtleAction::Restart() {
  HitPointPhasedBoss::Restart();
  icyController->SetInPlay(true);
  // Made once and kept for later restarts. It must exist before EndAttacks below, whose
  // LeaveOverride sets the line's "armed" child through MarkDeadlyHeight.
  if (!deadlyHeight_) deadlyHeight_ = Instantiate(deadlyHeightPrefab, {{0, kDeadlyHeight}});
  deadlyHeight_->SetActive(true);
  EndAttacks();
}

void BossWarTurtleAction::CeaseFire() {
  HitPointPhasedBoss::CeaseFire();
  icyController->SetInPlay(false);
  SetShown(deadlyHeight_, false);
}

void BossWarTurtleAction::EndAttacks() {
  StopIceBeam();
  SetShown(iceSprit_Atk, false);
  LeaveOverride();
}

void BossWarTurtleAction::LeaveOverride() {
  // Cleared first, because MarkDeadlyHeight reads it; from here OnStep no longer kills a ship that
  // is too high.
  isOverride = false;
  HideAll({&iceStorm->object(), effectOverride, effectRage, effectBeforeOverride});
  MarkDeadlyHeight();
}

void BossWarTurtleAction::OnHitPointsLost() {
  HitPointPhasedBoss::OnHitPointsLost();
  MarkDeadlyHeight();
}

// The height counts from the very hit that starts an override, so its line is always there, and is stressed from a
// little before that hit.
void BossWarTurtleAction::MarkDeadlyHeight() {
  constexpr float kPercentAhead = 6;
  if (deadlyHeight_) SetShown(deadlyHeight_->FindChild("armed"), isOverride || OverrideIsNear(kPercentAhead));
}

void BossWarTurtleAction::OnFrame() {
  HitPointPhasedBoss::OnFrame();
  SceneObject& backGun = animGun_Back->object();
  // Off duty the gun is turned back to 0 in each frame, so StopIceBeam need only clear the flag.
  // While tracking without a ship, the gun is left at its last angle.
  if (!isFollowPlayer) return backGun.SetAngle(0);
  if (Ref<SceneObject> player = ship_.Find())
    HelperHalk::LookAtToDirectionClamp(player->position() - backGun.position(), &backGun, 40, 0.4f);
}

void BossWarTurtleAction::OnStep() {
  if (!isOverride || MainScene::Instance()->gameFinished) return;
  Ref<SceneObject> player = ship_.Find();
  // Exactly 1.3 is still allowed: a ship at 1.3 lives, one at 1.31 dies unless its aircraft is
  // reloading. The test also runs during the approach, since Override sets the flag at once.
  if (!player || player->position().y <= kDeadlyHeight) return;
  if (!player->Get<Aircraft>()->aircraftIsReloading) player->GetInParents<PlayerController>()->PlayerDie(false);
}

// ---- the normal list

Routine BossWarTurtleAction::StartNormalAction() {
  // With no co_await of its own this is a plain function: these lines run when it is called,
  // before the returned routine. That undoes the override, including the collider that Approach
  // switched off.
  LeaveOverride();
  Get<Collider>()->SetEnabled(true);
  HideAllMirrors();
  return HitPointPhasedBoss::StartNormalAction();
}

Routine BossWarTurtleAction::IcySpirit(int number) {
  animHead->ChangAnimStep1();
  SetShown(iceSprit_Atk, true);
  // Runs alongside: the spirits come at intervals of 0.5 s while iceSprit_Atk shows for 1.5 s.
  // With number 5 the last one appears after about 2.5 s, a second after that effect has gone.
  Start(ShowIceSpririt(number));
  co_await Seconds(1.5f);
  animHead->ChangeAnimStep3();
  SetShown(iceSprit_Atk, false);
}

Routine BossWarTurtleAction::ShowIceSpririt(int number) {
  for (int i = 0; i < number; ++i) {
    co_await Seconds(0.5f);
    icyController->ActiveBullet(phase, i, RandomLowPlace());
  }
}

Routine BossWarTurtleAction::ReflectMirror(int number) {
  for (auto& gun : {animGun_S_Left, animGun_S_Right}) {
    gun->ChangAnimStep1();
    gun->ChangeAnimStep3();
  }
  co_await Seconds(0.5f);
  if (icyController->mirrorController) icyController->mirrorController->ShowMirror(number);
}

Routine BossWarTurtleAction::VortexLaser(int) {
  animGun_Hand_Left->ChangAnimStep1();
  animGun_Hand_Right->ChangAnimStep1();
  ShootGunInAction("VortexLaser");
  co_await Seconds(0.5f);
  animGun_Hand_Left->ChangeAnimStep3();
  animGun_Hand_Right->ChangeAnimStep3();
}

Routine BossWarTurtleAction::SuperIceBeam() {
  const ActionInPhase* entry = GetActionInPhase("SuperIceBeam");
  // Only the first bullet entry is used. Its timeNextShoot counts from the end of the aiming: with
  // 2, the attack takes 3 s to aim and 2 s to fire.
  if (!entry || entry->bulletData.empty()) co_return;
  co_await AimIceBeam(entry->bulletData[0]);
  co_await EndIceBeam(entry->bulletData[0].timeNextShoot);
}

// ---- the ice beam

Routine BossWarTurtleAction::AimIceBeam(const BulletData& beam) {
  // Remembered before the wait so that StopIceBeam can take it away: that leaves iceBeam_ empty,
  // and then no beam is shown after the 3 s.
  iceBeam_ = &beam.bulletInfo->object();
  animGun_Back->ChangAnimStep1();
  SetShown(effectLaserBeam, true);
  SetShown(effectSign, true);
  isFollowPlayer = true;
  co_await Seconds(3);
  SetShown(effectSign, false);
  SetShown(iceBeam_, true);  // unless the attack has ended meanwhile
}

Routine BossWarTurtleAction::EndIceBeam(float time) {
  co_await Seconds(time);
  StopIceBeam();
}

void BossWarTurtleAction::StopIceBeam() {
  // Tested before the flag is cleared, so that EndAttacks sends the gun no trigger when no beam is
  // under way.
  if (isFollowPlayer) animGun_Back->ChangeAnimStep3();
  HideAll({effectLaserBeam, effectSign, std::exchange(iceBeam_, {})});
  isFollowPlayer = false;
}

// ---- the override

Routine BossWarTurtleAction::StartOverrideAction() {
  HideAllMirrors();
  animHead->ChangeAnimStep3();
  return HitPointPhasedBoss::StartOverrideAction();
}

void BossWarTurtleAction::Override(int) {
  // The name is built before dem goes up: at 0 it is "Override0" and starts Approach, at 1 it is
  // "Override1" and starts a laser attack. Without such an entry dem stays as it is.
  const ActionInOverride* entry = GetActionInOverride("Override" + std::to_string(dem));
  if (!entry) return;
  isOverride = true;
  MarkDeadlyHeight();
  pathMover()->Pause(0);
  // Both routines keep a reference to the entry across their waits, so the override list must not
  // change while they run.
  Start(dem++ == 0 ? Approach(*entry) : StartShootLaserInOverride(*entry));
}

Routine BossWarTurtleAction::Approach(const ActionInOverride& entry) {
  co_await MoveTo(&object(), kOverridePlace, entry.moveDuration).Ease(entry.ease).OwnedBy(this);
  SetShown(effectBeforeOverride, true);
  co_await Seconds(4);
  // The boss can still be hit during the move and the 4 s of effectBeforeOverride. With a
  // moveDuration of 2, the collider goes off at 6 s and the storm rises at 6.9 s.
  Get<Collider>()->SetEnabled(false);
  SetShown(effectBeforeOverride, false);
  co_await Seconds(0.4f);
  SetShown(effectOverride, true);
  SetShown(effectRage, true);
  animHead->ChangAnimStep1();
  co_await Seconds(0.5f);
  animHead->ChangeAnimStep3();
  RaiseStorm();
  if (OverrideList().size() == 1) co_await EndOverride();  // no laser attack will end it
}

Routine BossWarTurtleAction::StartShootLaserInOverride(const ActionInOverride& entry) {
  RaiseStorm();
  co_await Seconds(1);
  float time = entry.bulletData.empty() ? 0 : entry.bulletData[0].timeNextShoot;
  if (!entry.bulletData.empty()) {
    Start(AimIceBeam(entry.bulletData[0]));
    // Started together with the aiming, so here the time includes its 3 s: with 5 the beam is seen
    // for 2 s, and below 3 it is not shown at all. SuperIceBeam waits for the aiming first.
    Start(EndIceBeam(time));
  }
  co_await Seconds(0.3f);
  Start(ShootBulletInOverride());
  co_await Seconds(time / 2);
  // dem may have moved on during the waits. Its comparison with the list's size tells that no step
  // is left to start, and the address tells that this is the last entry's routine, so an earlier
  // attack still running can't end the override too. The address test needs entry to be the list's
  // own element, not a copy.
  if (dem == int(OverrideList().size()) && &entry == &OverrideList().back()) co_await EndOverride();
}

Routine BossWarTurtleAction::ShootBulletInOverride() {
  for (int i = 0; i < 2; ++i) {
    co_await Seconds(2);
    icyController->ActiveBulletInOverride(i, RandomLowPlace());
  }
}

Routine BossWarTurtleAction::EndOverride() {
  // isOverride stays true during the move and the pause, so the height still kills and the
  // collider stays off until StartNormalAction resets both.
  iceStorm->Stop();
  co_await MoveTo(&object(), kOverridePlace, 1).OwnedBy(this);
  co_await Seconds(1);
  SetNextPath();
  co_await StartNormalAction();
}

void BossWarTurtleAction::RaiseStorm() {
  iceStorm->object().SetActive(true);
  if (icyController->mirrorControllerOverride) icyController->mirrorControllerOverride->ShowMirror(3);
}

void BossWarTurtleAction::HideAllMirrors() {
  for (auto& group : {icyController->mirrorController, icyController->mirrorControllerOverride}) {
    if (group) group->HideAllMirror();
  }
}

// In the lower third of the screen, away from its sides.
Vec2 BossWarTurtleAction::RandomLowPlace() {
  Rect area = MainScene::Instance()->PlayArea();
  // In an area 7 wide and 15 high, the place is 1 to 6 from the left side and 1 to 5 above the
  // lower edge.
  return area.low + area.Size() * Vec2{Random::Between(1 / 7.f, 6 / 7.f), Random::Between(1 / 15.f, 1 / 3.f)};
}
