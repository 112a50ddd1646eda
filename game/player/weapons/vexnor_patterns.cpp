#include "game/player/weapons/vexnor_patterns.h"

#include <cmath>
#include <cstdlib>

#include "engine/device/log.h"
#include "engine/world/contacts.h"
#include "game/enemies/check_enemy_in_scene.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/player/support/wing.h"
#include "game/player/support/wingman.h"
#include "game/player/weapons/bullet_values.h"

COMPONENT(VexnorLinearShot)
COMPONENT(VexnorLinearLockOnShot)
COMPONENT(VexnorNwayShot)
COMPONENT(VexnorRandomShot)
COMPONENT(BulletItemNWayShot)

// ---- power and picture

void ChoosePicture(const std::vector<PictureName>& pictures, int tier, PictureName& chosen) {
  if (pictures.empty()) return;
  if (size_t(tier) >= pictures.size()) Log::Info("indexGetValue get Sprite Bullet quá count ");
  const PictureName& found = pictures[std::min(size_t(tier), pictures.size() - 1)];
  if (found) chosen = found;
}

void VexnorShootSetData::SetOwnerOfAll(const Ref<ZelbShotCtrl>& gun, Ref<PlayerInit> owner, TypePlaneShot craft,
                                       TypeGunPlayerShotBulletHell kind) {
  if (!gun) return;
  for (auto& pattern : gun->object().GetAll<VexnorShootSetData>(true)) {
    pattern->playerInitScript = owner;
    pattern->typePlaneShotBulletHell = craft;
    pattern->typeGunPlayerShotBulletHell = kind;
  }
}

void VexnorShootSetData::ChangePower() {
  if (!playerInitScript) return;
  const PlayerInit& owner = *playerInitScript;
  using Gun = TypeGunPlayerShotBulletHell;
  Gun gun = typeGunPlayerShotBulletHell;
  auto take = [this](int power, const PictureName& picture) { powerUse = power, spriteUse = picture; };
  auto ofWingman = [&](Ref<Wingman> wingman) {
    if (gun == Gun::WingmanMainPower) take(wingman->mainWeaponPower, wingman->mainWeaponSprite);
  };
  switch (typePlaneShotBulletHell) {
    case TypePlaneShot::Aircraft: {
      const Aircraft& ship = *owner.Aircraft();
      if (gun == Gun::AircraftMainPower) take(int(ship.mainWeaponPower), ship.mainWeaponSprite);
      if (gun == Gun::AircraftSecondPower) take(int(ship.secondWeaponPower), ship.secondWeaponSprite);
      if (gun == Gun::ActiveSkillGunPower) powerUse = ship.powerGunActiveSkill();
      break;
    }
    case TypePlaneShot::LeftWingman: ofWingman(owner.LeftWingman()); break;
    case TypePlaneShot::RightWingman: ofWingman(owner.RightWingman()); break;
    case TypePlaneShot::Wing:
      if (gun == Gun::WingPower) powerUse = owner.Wing()->mainWeaponPower;
      break;
  }
  if (owner.IsPartner()) powerUse = 0;
}

bool VexnorShootSetData::Load(ZelbBullet& bullet) {
  auto* loaded = dynamic_cast<ZelbBulletPlayer*>(&bullet);
  if (!loaded) return false;
  ChangePower();
  if (Signed())
    loaded->SetPower(spriteUse, powerUse, playerInitScript, typeGunPlayerShotBulletHell);
  else
    loaded->SetPower(spriteUse, powerUse, {}, TypeGunPlayerShotBulletHell::None);
  return true;
}

// ---- aimed

void VexnorLinearLockOnShot::Shot() {
  if (shooting()) return;
  AimTarget();
  if (!m_targetTransform) return Log::Warning("Cannot shot because TargetTransform is not set.");
  VexnorLinearShot::Shot();
}

bool VexnorLinearLockOnShot::Aim(int i, ZelbFlight& flight) {
  if (m_aiming && i) AimTarget();
  return VexnorLinearShot::Aim(i, flight);
}

void VexnorLinearLockOnShot::AimTarget() {
  if (!m_targetTransform && m_setTargetFromTag) m_targetTransform = FindEnemyInScene();
  if (!m_targetTransform) return;
  m_angle = ZelbUtil::GetAngleFromTwoPosition(&object(), m_targetTransform);
  auto seen = m_targetTransform->Get<CheckEnemyInScene>();
  if (!m_targetTransform->activeInTree() || (seen && !seen->enemyInScreen)) m_targetTransform = {};
}

Ref<SceneObject> VexnorLinearLockOnShot::FindEnemyInScene() const {
  for (auto& collider : Contacts::Overlapping(MainScene::Instance()->PlayArea())) {
    const std::string& tag = collider->tag();
    if (std::find(listTargetTagName.begin(), listTargetTagName.end(), tag) != listTargetTagName.end()) {
      return &collider->object();
    }
  }
  return {};
}

// ---- side by side

void VexnorNwayShot::Shot() {
  if (wayNumFromAircraft) m_wayNum = wayNumFromAircraft;
  VexnorShootSetData::Shot();
}

const char* VexnorNwayShot::Missing() const {
  return m_bulletNum < 1 || m_bulletSpeed <= 0 || m_wayNum < 1 ? "BulletNum or BulletSpeed or WayNum" : nullptr;
}

bool VexnorNwayShot::Aim(int i, ZelbFlight& flight) {
  int way = i % m_wayNum;
  bool outermost = way == 0 || way == m_wayNum - 1;
  flight.angle = m_AngleLeftAndRightOnly && !outermost ? m_centerAngle : GetShiftedAngle(way, m_wayNum);
  if (!m_AngleLeftAndRightOnly || !outermost) {
    flight.offset = {GetShiftedX(way, m_wayNum), -GetShiftedY(way, m_wayNum)};
  }
  return true;
}

static float FromMiddle(int wayIndex, int wayNum) { return float(wayIndex) - float(wayNum - 1) / 2; }

float VexnorNwayShot::GetShiftedX(int wayIndex, int wayNum) const { return FromMiddle(wayIndex, wayNum) * m_padding_x; }

// The middle one or two bullets fly in front; the others are set back.
float VexnorNwayShot::GetShiftedY(int wayIndex, int wayNum) const {
  return std::floor(std::abs(FromMiddle(wayIndex, wayNum))) * m_padding_y;
}

float VexnorNwayShot::GetShiftedAngle(int wayIndex, int wayNum) const {
  return m_centerAngle + FromMiddle(wayIndex, wayNum) * m_betweenAngle;
}

// ---- wave cutter

bool BulletItemNWayShot::Load(ZelbBullet& bullet) {
  auto ship = object().GetInParents<Aircraft>();
  if (auto value = bullet.Get<BulletItemValue>()) value->SetValueStart(ship ? ship->damageWaveCutter : 0);
  return true;
}
