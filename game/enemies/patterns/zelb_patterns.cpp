#include "game/enemies/patterns/zelb_patterns.h"

#include <cmath>
#include <sstream>

#include "engine/data/content.h"

COMPONENT(ZelbCircleShot)
COMPONENT(ZelbHoleCircleShot)
COMPONENT(ZelbLinearShot)
COMPONENT(ZelbSpiralShot)
COMPONENT(ZelbSpiralShot_Boss)
COMPONENT(ZelbAnimationShot)
COMPONENT(ZelbNwayShot)
COMPONENT(ZelbSpiralMultiShot)
COMPONENT(ZelbSpiralNwayShot)
COMPONENT(ZelbSpiralMultiNwayShot)
COMPONENT(ZelbRandomShot)
COMPONENT(ZelbRandomSpiralShot)
COMPONENT(ZelbRandomSpiralMultiShot)
COMPONENT(ZelbOverTakeNwayShot)
COMPONENT(ZelbSpreadNwayShot)
COMPONENT(ZelbWavingNwayShot)
COMPONENT(ZelbSinWaveBulletNwayShot)
COMPONENT(ZelbHomingShot)
COMPONENT(ZelbPaintShot)
COMPONENT(ZelbLinearLockOnShot)
COMPONENT(ZelbNwayLockOnShot)
COMPONENT(ZelbRandomLockOnShot)
COMPONENT(ZelbSinWaveBulletNwayLockOnShot)
COMPONENT(ZelbWavingNwayLockOnShot)
COMPONENT(ZelbHoleCircleLockOnShot)
COMPONENT(ZelbOverTakeNwayLockOnShot)
COMPONENT(ZelbPaintLockOnShot)
COMPONENT(ZelbSpreadNwayLockOnShot)

bool ZelbHoleCircleShot::Aim(int i, ZelbFlight& flight) {
  flight.angle = 360.f / m_bulletNum * i;
  return flight.angle < m_holeCenterAngle - m_holeSize / 2 || flight.angle > m_holeCenterAngle + m_holeSize / 2;
}

// ---- lines

const char* ZelbLineShot::Missing() const {
  return m_bulletNum < 1 || m_bulletSpeed <= 0 || m_wayNum < 1 ? "BulletNum or BulletSpeed or WayNum" : nullptr;
}

float ZelbLineShot::FanAngle(int k, float middle) const {
  return ZelbUtil::GetShiftedAngle(k, m_wayNum % 2 ? middle : middle - m_betweenAngle / 2, m_betweenAngle);
}

bool ZelbSpiralNwayShot::Aim(int i, ZelbFlight& flight) {
  flight.angle = FanAngle(i % m_wayNum, m_startAngle + m_shiftAngle * (i / m_wayNum));
  return true;
}

const char* ZelbSpiralMultiNwayShot::Missing() const {
  return ZelbLineShot::Missing() || m_spiralWayNum < 1 ? "BulletNum or BulletSpeed or WayNum or SpiralWayNum" : nullptr;
}

bool ZelbSpiralMultiNwayShot::Aim(int i, ZelbFlight& flight) {
  int line = i / m_wayNum;
  float side = 360.f / m_spiralWayNum * (line % m_spiralWayNum);
  flight.angle = FanAngle(i % m_wayNum, m_startAngle + side + m_shiftAngle * line);
  return true;
}

bool ZelbOverTakeNwayShot::Aim(int i, ZelbFlight& flight) {
  int line = i / m_wayNum;
  flight.speed += m_diffSpeed * line;
  flight.angle = FanAngle(i % m_wayNum, m_centerAngle + m_shiftAngle * line);
  return true;
}

bool ZelbSpreadNwayShot::Aim(int i, ZelbFlight& flight) {
  for (int line = i / m_wayNum; line > 0; --line) {
    flight.speed -= m_diffSpeed;
    while (flight.speed <= 0 && m_diffSpeed) flight.speed += std::abs(m_diffSpeed);
  }
  flight.angle = FanAngle(i % m_wayNum, m_centerAngle);
  return true;
}

bool ZelbWavingNwayShot::Aim(int i, ZelbFlight& flight) {
  float sway = std::sin(ZelbTimer::Instance()->totalFrameCount() * m_waveSpeed / 100);
  flight.angle = FanAngle(i % m_wayNum, m_waveCenterAngle + m_waveRangeSize / 2 * sway);
  return true;
}

bool ZelbSinWaveBulletNwayShot::Aim(int i, ZelbFlight& flight) {
  flight.angle = FanAngle(i % m_wayNum, m_centerAngle);
  flight.wave = true;
  flight.waveSpeed = m_waveSpeed;
  flight.waveRangeSize = m_waveRangeSize;
  flight.sinWaveInverse = m_waveInverse;
  return true;
}

// ---- stars

const char* ZelbSpiralMultiShot::Missing() const {
  return ZelbBaseShot::Missing() || m_spiralWayNum < 1 ? "BulletNum or BulletSpeed or SpiralWayNum" : nullptr;
}

bool ZelbSpiralMultiShot::Aim(int i, ZelbFlight& flight) {
  flight.angle = m_startAngle + 360.f / m_spiralWayNum * (i % m_spiralWayNum) + m_shiftAngle * (i / m_spiralWayNum);
  return true;
}

// ---- chance

const char* ZelbRandomSpiralMultiShot::Missing() const {
  bool missing = ZelbRandomTimedShot::Missing() || m_spiralWayNum < 1;
  return missing ? "BulletNum or RandomSpeedMin or RandomSpeedMax or SpiralWayNum" : nullptr;
}

bool ZelbRandomSpiralMultiShot::Aim(int i, ZelbFlight& flight) {
  float side = 360.f / m_spiralWayNum * (i % m_spiralWayNum);
  Scatter(flight, m_startAngle + side + m_shiftAngle * (i / m_spiralWayNum));
  return true;
}

// ---- targets

Ref<SceneObject> ZelbTarget::Find() {
  if (!m_targetTransform && m_setTargetFromTag) {
    m_targetTransform = ZelbUtil::GetTransformFromTagName(m_targetTagName, m_randomSelectTagTarget);
  }
  return m_targetTransform;
}

bool ZelbHomingShot::Aim(int, ZelbFlight& flight) {
  flight.homing = true;
  flight.homingTarget = Find();
  flight.homingAngleSpeed = m_homingAngleSpeed;
  flight.angle = ZelbUtil::GetAngleFromTwoPosition(&object(), flight.homingTarget);
  return true;
}

// ---- pictures

const char* ZelbPaintShot::Missing() const {
  return m_bulletSpeed <= 0 || m_paintDataText.empty() ? "BulletSpeed or PaintDataText" : nullptr;
}

std::vector<std::string> ZelbPaintShot::LoadPaintData() const {
  std::vector<std::string> rows;
  std::string picture = Content::ReadText("patterns/" + m_paintDataText + ".txt");
  std::ranges::replace(picture, '\r', '\n');
  std::istringstream text(picture);
  for (std::string line; std::getline(text, line);) {
    if (!line.empty() && line[0] != '#') rows.insert(rows.begin(), line);
  }
  if (rows.empty()) Log::Warning("Cannot load paint data because PaintDataText file is empty.");
  return rows;
}

void ZelbPaintShot::PrepareVolley() {
  if (!cells_.empty() && shown_ == m_paintDataText) return;
  shown_ = m_paintDataText;
  std::vector<std::string> rows = LoadPaintData();
  cells_.clear();
  width_ = rows.empty() ? 0 : int(rows[0].size());
  for (size_t row = 0; row < rows.size(); ++row) {
    for (size_t column = 0; column < rows[row].size(); ++column) {
      if (rows[row][column] == '*') cells_.push_back({int(row), int(column)});
    }
  }
}

bool ZelbPaintShot::Aim(int i, ZelbFlight& flight) {
  float left = m_betweenAngle * float(width_ / 2) + (width_ % 2 ? 0 : m_betweenAngle / 2);
  flight.angle = m_paintCenterAngle - left + m_betweenAngle * float(cells_[size_t(i)].column);
  return true;
}
