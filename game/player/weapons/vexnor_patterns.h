#pragma once
#include <string>
#include <vector>

#include "engine/draw/picture.h"
#include "game/enemies/patterns/zelb_patterns.h"
#include "game/player/gun_kinds.h"

class PlayerInit;

// Chooses the bullet picture of a tier. The last one serves all higher tiers; an empty one leaves `chosen` as it is.
void ChoosePicture(const std::vector<PictureName>& pictures, int tier, PictureName& chosen);

// A shot pattern of the player's craft. Each bullet takes the power and the picture that the craft has at that moment.
class VexnorShootSetData : public ZelbBaseShot {
 public:
  Ref<PlayerInit> playerInitScript;  // whose craft fires it
  TypePlaneShot typePlaneShotBulletHell = TypePlaneShot::Aircraft;
  TypeGunPlayerShotBulletHell typeGunPlayerShotBulletHell = TypeGunPlayerShotBulletHell::AircraftMainPower;
  PictureName spriteUse;
  int powerUse = 0;
  int wayNumFromAircraft = 0;  // the number of ways for the ship's level; 0 keeps the data's

  // Tells all patterns of a gun, which may be missing, whose they are.
  static void SetOwnerOfAll(const Ref<ZelbShotCtrl>& gun, Ref<PlayerInit> owner, TypePlaneShot craft,
                            TypeGunPlayerShotBulletHell kind);
  // Takes power and picture from the craft.
  void ChangePower();

  FIELDS_AND(ZelbBaseShot, spriteUse, powerUse)

 protected:
  bool Load(ZelbBullet& bullet) override;
  // Whether its bullets record their owner and gun.
  virtual bool Signed() const { return false; }
};

// One bullet after the other along a line.
class VexnorLinearShot : public ZelbLinear<VexnorShootSetData> {
 public:
  VexnorLinearShot() { m_angle = 180, m_betweenDelay = 0.1f; }
};

// A linear shot aimed at an enemy on the screen. It keeps its target until that is gone or off screen.
class VexnorLinearLockOnShot : public VexnorLinearShot {
 public:
  bool lockOnShot() const override { return true; }
  void Shot() override;
  bool Aim(int i, ZelbFlight& flight) override;
  void AimTarget();

  bool m_setTargetFromTag = true;
  std::vector<std::string> listTargetTagName;
  bool m_randomSelectTagTarget = false;
  Ref<SceneObject> m_targetTransform;
  bool m_aiming = false;  // keeps aiming during a volley
  FIELDS_AND(VexnorLinearShot, m_setTargetFromTag, listTargetTagName, m_randomSelectTagTarget, m_targetTransform,
             m_aiming)

 private:
  Ref<SceneObject> FindEnemyInScene() const;
};

// Lines of several bullets side by side, in a V: the outer ones a little behind.
class VexnorNwayShot : public VexnorShootSetData {
 public:
  void Shot() override;
  float WaitBefore(int i) override { return i && i % m_wayNum == 0 ? m_nextLineDelay : 0; }
  bool Aim(int i, ZelbFlight& flight) override;

  float GetShiftedX(int wayIndex, int wayNum) const;
  float GetShiftedY(int wayIndex, int wayNum) const;
  float GetShiftedAngle(int wayIndex, int wayNum) const;

  int m_wayNum = 5;
  float m_centerAngle = 180, m_betweenAngle = 10, m_nextLineDelay = 0.1f, m_padding_x = 0.5f, m_padding_y = 0.5f;
  bool m_AngleLeftAndRightOnly = false;  // only the outermost bullets are angled; they start from the middle
  FIELDS_AND(VexnorShootSetData, m_wayNum, m_centerAngle, m_betweenAngle, m_nextLineDelay, m_padding_x, m_padding_y,
             m_AngleLeftAndRightOnly)

 protected:
  const char* Missing() const override;
  bool Signed() const override { return true; }
};

// A spray to all sides.
class VexnorRandomShot : public ZelbSpray<VexnorShootSetData> {
 public:
  VexnorRandomShot() {
    m_randomCenterAngle = 180, m_randomRangeSize = 360;
    m_randomSpeedMin = 1, m_randomSpeedMax = 3;
    m_randomDelayMin = 0.01f, m_randomDelayMax = 0.1f;
    m_evenlyDistribute = true;
  }
};

// The fan of the wave cutter, an item gun of the ship.
class BulletItemNWayShot : public ZelbNwayShot {
 protected:
  bool Load(ZelbBullet& bullet) override;
};
