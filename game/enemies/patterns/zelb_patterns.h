#pragma once
#include <numeric>

#include "engine/data/random.h"
#include "engine/device/log.h"
#include "game/enemies/patterns/zelb_shot.h"

// The shot patterns. Each defines its fields and the flight of bullet i.

// An even ring.
class ZelbCircleShot : public ZelbBaseShot {
 public:
  bool Aim(int i, ZelbFlight& flight) override { return flight.angle = 360.f / m_bulletNum * i, true; }
};

// A ring with a gap to slip through.
class ZelbHoleCircleShot : public ZelbBaseShot {
 public:
  void PrepareVolley() override { m_holeCenterAngle = ZelbUtil::GetNormalizedAngle(m_holeCenterAngle); }
  bool Aim(int i, ZelbFlight& flight) override;

  float m_holeCenterAngle = 180, m_holeSize = 20;
  FIELDS_AND(ZelbBaseShot, m_holeCenterAngle, m_holeSize)
};

// Bullets one after the other along a line. Like all templates here it takes its base class as a parameter, because the
// player's guns have a base of their own.
template <class Base>
class ZelbLinear : public Base {
 public:
  float WaitBefore(int i) override { return i ? m_betweenDelay : 0; }
  bool Aim(int, ZelbFlight& flight) override { return flight.angle = m_angle, true; }

  float m_angle = 0, m_betweenDelay = 0;
  FIELDS_AND(Base, m_angle, m_betweenDelay)
};
using ZelbLinearShot = ZelbLinear<ZelbBaseShot>;

// One bullet after the other, each turned a little further.
class ZelbSpiralShot : public ZelbBaseShot {
 public:
  float WaitBefore(int i) override { return i ? m_betweenDelay : 0; }
  bool Aim(int i, ZelbFlight& flight) override { return flight.angle = m_startAngle + m_shiftAngle * i, true; }

  float m_startAngle = 0, m_shiftAngle = 0, m_betweenDelay = 0;
  FIELDS_AND(ZelbBaseShot, m_startAngle, m_shiftAngle, m_betweenDelay)
};

// A spiral with the default settings of bosses.
class ZelbSpiralShot_Boss : public ZelbSpiralShot {
 public:
  ZelbSpiralShot_Boss() { m_startAngle = 180, m_shiftAngle = 5, m_betweenDelay = 0.2f; }
};

// A pattern that fires nothing: a pause in a gun's list while an animation plays.
class ZelbAnimationShot : public ZelbBaseShot {
 public:
  void Shot() override {}
  bool Aim(int, ZelbFlight&) override { return false; }
};

// The base of patterns that fire lines of several bullets ("ways"), with a wait between lines.
class ZelbLineShot : public ZelbBaseShot {
 public:
  float WaitBefore(int i) override { return i && i % Ways() == 0 ? m_nextLineDelay : 0; }

  int m_wayNum = 0;
  float m_betweenAngle = 0, m_nextLineDelay = 0;
  FIELDS_AND(ZelbBaseShot, m_wayNum, m_betweenAngle, m_nextLineDelay)

 protected:
  const char* Missing() const override;
  virtual int Ways() const { return m_wayNum; }
  // The angle of bullet k in a fan that is centred on `middle`.
  float FanAngle(int k, float middle) const;
};

// Fans, one line after the other.
class ZelbNwayShot : public ZelbLineShot {
 public:
  ZelbNwayShot() { m_wayNum = 5, m_betweenAngle = 10, m_nextLineDelay = 0.1f; }
  void OnCreated() override { timelineInObj = Get<Clock>(); }
  float WaitBefore(int i) override { return ZelbLineShot::WaitBefore(i) / GetTimeSphereOfObj(timelineInObj); }
  bool Aim(int i, ZelbFlight& flight) override { return flight.angle = FanAngle(i % m_wayNum, m_centerAngle), true; }

  float m_centerAngle = 180;
  FIELDS_AND(ZelbLineShot, m_centerAngle)

 private:
  Ref<Clock> timelineInObj;
};

// Several arms of a turning star.
class ZelbSpiralMultiShot : public ZelbBaseShot {
 public:
  const char* Missing() const override;
  float WaitBefore(int i) override { return i && i % m_spiralWayNum == 0 ? m_betweenDelay : 0; }
  bool Aim(int i, ZelbFlight& flight) override;

  int m_spiralWayNum = 0;
  float m_startAngle = 0, m_shiftAngle = 0, m_betweenDelay = 0;
  FIELDS_AND(ZelbBaseShot, m_spiralWayNum, m_startAngle, m_shiftAngle, m_betweenDelay)
};

// Fans that turn from line to line.
class ZelbSpiralNwayShot : public ZelbLineShot {
 public:
  bool Aim(int i, ZelbFlight& flight) override;

  float m_startAngle = 0, m_shiftAngle = 0;
  FIELDS_AND(ZelbLineShot, m_startAngle, m_shiftAngle)
};

// Turning fans in several directions at once.
class ZelbSpiralMultiNwayShot : public ZelbSpiralNwayShot {
 public:
  const char* Missing() const override;
  int Ways() const override { return m_wayNum * m_spiralWayNum; }
  bool Aim(int i, ZelbFlight& flight) override;

  int m_spiralWayNum = 0;
  FIELDS_AND(ZelbSpiralNwayShot, m_spiralWayNum)
};

// The base of patterns with random speeds and delays.
template <class Base>
class ZelbRandomTimed : public Base {
 public:
  const char* Missing() const override {
    bool missing = this->m_bulletNum < 1 || m_randomSpeedMin <= 0 || m_randomSpeedMax <= 0;
    return missing ? "BulletNum or RandomSpeedMin or RandomSpeedMax" : nullptr;
  }
  float WaitBefore(int i) override { return i ? RandomDelay() : 0; }

  float m_randomRangeSize = 0, m_randomSpeedMin = 0, m_randomSpeedMax = 0, m_randomDelayMin = 0, m_randomDelayMax = 0;
  FIELDS_AND(Base, m_randomRangeSize, m_randomSpeedMin, m_randomSpeedMax, m_randomDelayMin, m_randomDelayMax)

 protected:
  float RandomDelay() const {
    return m_randomDelayMin >= 0 && m_randomDelayMax > 0 ? Random::Between(m_randomDelayMin, m_randomDelayMax) : 0;
  }
  // A random speed, and a random angle about a middle.
  void Scatter(ZelbFlight& flight, float middle) const {
    flight.speed = Random::Between(m_randomSpeedMin, m_randomSpeedMax);
    flight.angle = middle + Random::Between(-m_randomRangeSize / 2, m_randomRangeSize / 2);
  }
};
using ZelbRandomTimedShot = ZelbRandomTimed<ZelbBaseShot>;

// A spray within a range of angles; evenly distributed, each quarter of the range gets its share.
template <class Base>
class ZelbSpray : public ZelbRandomTimed<Base> {
 public:
  void PrepareVolley() override {
    order_.resize(size_t(this->m_bulletNum));
    std::iota(order_.begin(), order_.end(), 0);
    Random::Shuffle(order_);
  }
  bool Aim(int i, ZelbFlight& flight) override {
    this->Scatter(flight, m_randomCenterAngle);
    int share = this->m_bulletNum / 4;  // with fewer than four bullets there are no quarters to fill
    if (m_evenlyDistribute && share) {
      float quarter = this->m_randomRangeSize / 4, low = m_randomCenterAngle - this->m_randomRangeSize / 2;
      flight.angle = low + quarter * float(order_[size_t(i)] / share) + Random::Between(0, quarter);
    }
    return true;
  }

  float m_randomCenterAngle = 0;
  bool m_evenlyDistribute = false;
  FIELDS_AND(ZelbRandomTimed<Base>, m_randomCenterAngle, m_evenlyDistribute)

 private:
  std::vector<int> order_;
};
using ZelbRandomShot = ZelbSpray<ZelbBaseShot>;

class ZelbRandomSpiralShot : public ZelbRandomTimedShot {
 public:
  bool Aim(int i, ZelbFlight& flight) override { return Scatter(flight, m_startAngle + m_shiftAngle * i), true; }

  float m_startAngle = 0, m_shiftAngle = 0;
  FIELDS_AND(ZelbRandomTimedShot, m_startAngle, m_shiftAngle)
};

class ZelbRandomSpiralMultiShot : public ZelbRandomSpiralShot {
 public:
  const char* Missing() const override;
  float WaitBefore(int i) override { return i && i % m_spiralWayNum == 0 ? RandomDelay() : 0; }
  bool Aim(int i, ZelbFlight& flight) override;

  int m_spiralWayNum = 0;
  FIELDS_AND(ZelbRandomSpiralShot, m_spiralWayNum)
};

// Fans of which each line is faster than the one before, and overtakes it.
class ZelbOverTakeNwayShot : public ZelbLineShot {
 public:
  bool Aim(int i, ZelbFlight& flight) override;

  float m_centerAngle = 0, m_diffSpeed = 0, m_shiftAngle = 0;
  FIELDS_AND(ZelbLineShot, m_centerAngle, m_diffSpeed, m_shiftAngle)
};

// All lines of a fan at once, each slower than the one before.
class ZelbSpreadNwayShot : public ZelbLineShot {
 public:
  float WaitBefore(int) override { return 0; }
  bool Aim(int i, ZelbFlight& flight) override;

  float m_centerAngle = 0, m_diffSpeed = 0;
  FIELDS_AND(ZelbLineShot, m_centerAngle, m_diffSpeed)
};

// Fans that sway from side to side.
class ZelbWavingNwayShot : public ZelbLineShot {
 public:
  bool Aim(int i, ZelbFlight& flight) override;

  float m_waveCenterAngle = 0, m_waveRangeSize = 0, m_waveSpeed = 0;
  FIELDS_AND(ZelbLineShot, m_waveCenterAngle, m_waveRangeSize, m_waveSpeed)
};

// Fans of bullets that each weave along their way.
class ZelbSinWaveBulletNwayShot : public ZelbLineShot {
 public:
  bool Aim(int i, ZelbFlight& flight) override;

  float m_centerAngle = 0, m_waveRangeSize = 0, m_waveSpeed = 0;
  bool m_waveInverse = false;
  FIELDS_AND(ZelbLineShot, m_centerAngle, m_waveRangeSize, m_waveSpeed, m_waveInverse)
};

// What a pattern aims at: an object set by code or data, or else one found by its tag and remembered.
struct ZelbTarget {
  bool m_setTargetFromTag = false;
  std::string m_targetTagName;
  bool m_randomSelectTagTarget = false;
  Ref<SceneObject> m_targetTransform;

  Ref<SceneObject> Find();
  FIELDS(m_setTargetFromTag, m_targetTagName, m_randomSelectTagTarget, m_targetTransform)
};

// Bullets that follow their target.
class ZelbHomingShot : public ZelbBaseShot, public ZelbTarget {
 public:
  float WaitBefore(int i) override { return i ? m_betweenDelay : 0; }
  bool Aim(int i, ZelbFlight& flight) override;

  float m_betweenDelay = 0, m_homingAngleSpeed = 0;
  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    FOR_EACH(VISIT_FIELD, m_betweenDelay, m_homingAngleSpeed)
    ZelbTarget::EachField(self, visit);
    ZelbBaseShot::EachField(self, visit);
  }
};

// Fires a picture drawn with asterisks in a text file under content/patterns. Its last line flies first; lines that
// begin with # are comments.
class ZelbPaintShot : public ZelbBaseShot {
 public:
  const char* Missing() const override;
  void PrepareVolley() override;
  int BulletCount() const override { return int(cells_.size()); }
  float WaitBefore(int i) override { return (cells_[i].row - (i ? cells_[i - 1].row : 0)) * m_nextLineDelay; }
  bool Aim(int i, ZelbFlight& flight) override;

  std::string m_paintDataText;
  float m_paintCenterAngle = 0, m_betweenAngle = 0, m_nextLineDelay = 0;
  FIELDS_AND(ZelbBaseShot, m_paintDataText, m_paintCenterAngle, m_betweenAngle, m_nextLineDelay)

 private:
  struct Cell {
    int row, column;
  };
  std::vector<std::string> LoadPaintData() const;

  std::string shown_;  // the text that the cells were read from
  std::vector<Cell> cells_;
  int width_ = 0;
};

// The aimed form of a pattern: before each volley it turns the pattern's angle to the target, and with m_aiming also
// during the volley.
template <class Base, float Base::*kAngle, bool kFollows = false>
class ZelbLockOn : public Base, public ZelbTarget {
 public:
  bool lockOnShot() const override { return true; }

  void Shot() override {
    if (kFollows && this->shooting()) return;
    if (!AimTarget()) return Log::Warning("Cannot shot because TargetTransform is not set.");
    Base::Shot();
  }

  bool Aim(int i, ZelbFlight& flight) override {
    if (kFollows && m_aiming && i) AimTarget();
    return Base::Aim(i, flight);
  }

  bool m_aiming = false;
  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    if constexpr (kFollows) visit("m_aiming", self.m_aiming);
    ZelbTarget::EachField(self, visit);
    Base::EachField(self, visit);
  }

 private:
  bool AimTarget() {
    Ref<SceneObject> target = Find();
    if (target) this->*kAngle = ZelbUtil::GetAngleFromTwoPosition(&this->object(), target);
    return bool(target);
  }
};

using ZelbLinearLockOnShot = ZelbLockOn<ZelbLinearShot, &ZelbLinearShot::m_angle, true>;
using ZelbNwayLockOnShot = ZelbLockOn<ZelbNwayShot, &ZelbNwayShot::m_centerAngle, true>;
using ZelbRandomLockOnShot = ZelbLockOn<ZelbRandomShot, &ZelbRandomShot::m_randomCenterAngle, true>;
using ZelbSinWaveBulletNwayLockOnShot =
    ZelbLockOn<ZelbSinWaveBulletNwayShot, &ZelbSinWaveBulletNwayShot::m_centerAngle, true>;
using ZelbWavingNwayLockOnShot = ZelbLockOn<ZelbWavingNwayShot, &ZelbWavingNwayShot::m_waveCenterAngle, true>;
using ZelbHoleCircleLockOnShot = ZelbLockOn<ZelbHoleCircleShot, &ZelbHoleCircleShot::m_holeCenterAngle>;
using ZelbOverTakeNwayLockOnShot = ZelbLockOn<ZelbOverTakeNwayShot, &ZelbOverTakeNwayShot::m_centerAngle>;
using ZelbPaintLockOnShot = ZelbLockOn<ZelbPaintShot, &ZelbPaintShot::m_paintCenterAngle>;
using ZelbSpreadNwayLockOnShot = ZelbLockOn<ZelbSpreadNwayShot, &ZelbSpreadNwayShot::m_centerAngle>;
