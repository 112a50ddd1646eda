#pragma once
#include "game/enemies/patterns/zelb_shot.h"
#include "game/samples/kit/player_parts.h"

struct Touch;

// The kit's own ship. Its parts sit on an object tagged "Player", the health on a child with the hit box.

namespace Zorvik {

class DruPlayerAttack : public APlayerAttack {
 public:
  bool LockShot() const override { return !shotCtrl->shooting(); }
  void SetLockShot(bool lock) override { lock ? shotCtrl->StopShotRoutine() : shotCtrl->StartShotRoutine(); }

  Ref<ZelbShotCtrl> shotCtrl;
  FIELDS_AND(APlayerAttack, shotCtrl)
};

// Steers the ship with a finger, in either of two ways.
class DruPlayerController : public APlayerMove {
 public:
  Vec2 offsetTouch{0, -1};  // where the ship stays from the finger, so that the finger doesn't cover it
  bool lerpMove = true;     // covers a share of the way each frame, instead of `speed` units a second
  float marginTop = 0, marginBottom = 0, marginRightAndLeft = 0;

  // Refused while the ship flies by itself.
  void SetLockMove(bool lock) override;
  using APlayerMove::AutoMove;
  Tween AutoMove(Vec2 destination, float t, Action onComplete = {}) override;
  void TransformTo(Vec2 place) { SetPosition(place); }
  bool IsInRelativeMode() const { return moveMode == MoveMode::Relative; }
  void TestLockMove() { SetLockMove(!LockMove()); }

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnFrame() override;

  FIELDS_AND(APlayerMove, offsetTouch, lerpMove, marginTop, marginBottom, marginRightAndLeft)
  OPERATIONS(TestLockMove)

 private:
  // The finger that steers; the first one on the screen when none did.
  const Touch* Tracked();
  void FlyToFinger(const Touch& touch);
  void FollowFinger();
  // The part of a way that the ship covers in this frame.
  Vec2 Covered(Vec2 way, float mostShare) const;

  float step = 0;  // speed times the frame's duration
  Vec2 mousePos, lastMousePos, bottomLeft, topRight;
  int currentTouchId = -1;  // -1 is none
  bool currentTouchChanged = false;
  bool overUI = false;  // this drag began on a button
  bool onAutoMove = false, lockMoveSaveValue = false;
  int autoMoves_ = 0;  // counts them, so that one that was replaced ends without effect
  Tween autoMove_;
};

// The ship's hit box and lives. With 3 hit points it survives three hits; the fourth ends the game.
class DruPlayerHealth : public APlayerHealth {
 public:
  Template explosionPrefab;
  Vec2 spawnPos;  // where a lost ship comes back from

  void Respawn() override;
  void OnContact(Collider& other) override;
  virtual void Die() { GameOver(); }
  virtual void GameOver();

  void OnFirstFrame() override;

  FIELDS_AND(APlayerHealth, explosionPrefab, spawnPos)

 private:
  Vec2 startPos;
  Ref<DruPlayerController> playerC;
  Ref<APlayerState> playerS;
  Ref<APlayerAttack> playerA;
};

// What the ship has picked up, and its shield.
class DruPlayerState : public APlayerState {
 public:
  void PickUpItem(DruItem& item) override;
  void SetShieldActive(float activeTime) override;
  virtual void AddStar(int number) { SetStar(Star() + number); }

  void OnFirstFrame() override;

  FIELDS_AND(APlayerState, shieldObj)

 private:
  Ref<SceneObject> shieldObj;
  Ref<APlayerHealth> playerH;
  DisposableCoroutine shieldEnd_;
};

// Trails the ship.
class DruWingman : public Behaviour {
 public:
  float wingmanSpeed = 20;
  void OnFrame() override;
  FIELDS(wingmanSpeed)
};

}  // namespace Zorvik
