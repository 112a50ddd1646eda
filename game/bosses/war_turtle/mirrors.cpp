/*
 * Lets mirrors soak up shots and answer with their own once they are charged. A group shows some
 * of its mirrors; a mirror then empties its charge and either flies its path for a limited time
 * or, in an override group, stays until it is told to go. Absorbed shots add to the charge through
 * MirrorCollision, and SetCount turns the sum into an animator trigger. Shoot fires the gun and
 * brings the charge back to zero.
 */
#include "game/bosses/war_turtle/mirrors.h"

#include <algorithm>

#include "engine/world/path_mover.h"
#include "game/bosses/shot_absorber.h"

COMPONENT(MirrorController)
COMPONENT(MirrorElementControll)

// ---- a group

Routine MirrorController::ShowInNextFrame(int number) {
  co_await NextFrame();
  // A number above the size of the list is cut down to it; zero or less shows nothing.
  for (int i = 0; i < std::min(number, int(mirrorElement.size())); ++i)
    mirrorElement[size_t(i)]->object().SetActive(true);
}

void MirrorController::HideAllMirror() {
  // Drops a showing that still waits for its next frame, which would otherwise bring mirrors up
  // after this call.
  StopRoutines();
  for (auto& mirror : mirrorElement) {
    if (mirror->object().activeInTree()) mirror->StartHideMirrorOverride();
  }
}

// ---- a mirror

void MirrorElementControll::OnEnabled() {
  SetCount(0);
  const MirrorController& group = *object().GetInParents<MirrorController>();
  PathMover& pathMover = *Get<PathMover>();
  if (group.inOverride) {
    pathMover.Pause(0);
  } else {
    pathMover.moveToPath = true;
    pathMover.SetPath(pathMover.currentPath());
    // The time to hide runs alongside Appear, so it includes the half second of arrival.
    Start(HideMirror(group.timeHideMirror));
  }
  Start(Appear());
}

Routine MirrorElementControll::Appear() {
  Get<Animator>()->Play("Mirror_Point");
  co_await Seconds(0.5f);
  Get<Animator>()->SetTrigger("isPos");
}

Routine MirrorElementControll::HideMirror(float time) {
  co_await Seconds(time);
  Get<Animator>()->SetTrigger("isDeActive");
}

// A charge of exactly 40, 70 or 100 keeps the colour.
void MirrorElementControll::SetCount(float value) {
  count = value;
  if (value == 40 || value == 70 || value == 100) return;
  Animator& anim = *Get<Animator>();
  // A trigger stays set until a transition uses it, so older ones are cleared and just the newest
  // colour is pending.
  for (const char* unused : {"isBlue", "isYellow", "isRed", "isShoot"}) anim.ResetTrigger(unused);
  anim.SetTrigger(value > 100 ? "isShoot" : value > 70 ? "isRed" : value > 40 ? "isYellow" : "isBlue");
}

void MirrorElementControll::Flash() {
  if (effect) effect->Play();
}

void MirrorElementControll::Shoot() {
  if (gun && object().activeInTree()) gun->StartShotRoutine();
  // The charge is emptied even when there is no gun to fire.
  SetCount(0);
}

void MirrorElementControll::DeActiveShield() {
  // The mover is paused first, so that it can't carry the mirror off its starting place again.
  Get<PathMover>()->Pause(0);
  object().SetLocalPosition(startPosition);
  object().SetActive(false);
}

// The collider of the mirror on or above its object.
class MirrorCollision : public ShotAbsorber {
 public:
  MirrorCollision() : ShotAbsorber(true) {}
  FIELDS_AND(ShotAbsorber, index)

 private:
  void OnAbsorbed(Name tag) override {
    MirrorElementControll& mirrorObj = *object().GetInParents<MirrorElementControll>();
    if (tag != "PlayerBulletWindSlash") mirrorObj.Flash();
    // With an index of 30, four shots give 30, 60, 90 and 120: blue, yellow, red and then the
    // shot. A wind slash charges too, but without the flash.
    mirrorObj.SetCount(mirrorObj.Count() + index);
  }

  float index = 0;  // the charge of one shot
};
COMPONENT(MirrorCollision)

// An object of a mirror group that flies its own path whenever it is shown.
class MirrorPosController : public Behaviour {
 public:
  void OnEnabled() override { Move(); }
  void OnDisabled() override {
    if (auto pathMover = Get<PathMover>()) pathMover->Pause(0);
    // Back to the local origin, so the next flight doesn't begin where this one broke off.
    object().SetLocalPosition({});
  }

  void Move() { Get<PathMover>()->SetPath(Get<PathMover>()->currentPath()); }
  void HideGameObj() { object().SetActive(false); }

  OPERATIONS(Move, HideGameObj)
};
COMPONENT(MirrorPosController)
