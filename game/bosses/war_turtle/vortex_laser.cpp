// The War Turtle's vortex: beams, and when they go off, curves of ice that trace themselves at the ship's height.
#include "engine/draw/particles.h"
#include "game/bosses/boss_laser.h"
#include "game/bosses/growing_line.h"
#include "game/enemies/ship_finder.h"

// Traces joined cubic Bezier curves with the GrowingLine on its object, from the object's own place, and erases them
// again. 3n + 1 control points give n curves.
class DrawLine : public Behaviour {
 public:
  void OnDisabled() override {
    if (auto line = Get<GrowingLine>()) line->Clear();
  }
  Routine DrawCurve() {
    std::vector<Vec2> points = Sample();
    if (points.empty()) co_return;
    GrowingLine& line = *Get<GrowingLine>();
    if (guide) guide->points = points;
    Vec2 last = points.back();
    points.pop_back();
    SetShown(effect, true);
    line.Clear();
    line.Add({});
    co_await line.Grow(std::move(points), 0.02f);
    line.Add(last);
    if (guide) guide->points.clear();
    co_await line.Erase(0.005f);
    SetShown(effect, false);
  }
  RoutineHandle StartDrawLine() { return Start(DrawCurve()); }

  FIELDS(controlPoints, effect, guide)

 private:
  std::vector<Vec2> Sample() const {
    constexpr int kSteps = 50;
    std::vector<Vec2> points;
    for (size_t first = 0; first + 3 < controlPoints.size(); first += 3) {
      for (int j = 2; j <= kSteps; ++j)
        points.push_back(CalculateCubicBezierPoint(float(j) / kSteps, &controlPoints[first]));
    }
    return points;
  }

  static Vec2 CalculateCubicBezierPoint(float t, const Vec2* p) {
    float u = 1 - t;
    return p[0] * (u * u * u) + p[1] * (3 * u * u * t) + p[2] * (3 * u * t * t) + p[3] * (t * t * t);
  }

  std::vector<Vec2> controlPoints;  // in the object's space
  Ref<SceneObject> effect;          // shown meanwhile; the GrowingLine's tip
  Ref<Line> guide;                  // harmless; shows the whole curve while it is being traced
};
COMPONENT(DrawLine)

// A set of curves, all those below it. It is used once, and destroys itself when the first has been erased.
class DrawLineParent : public Behaviour {
 public:
  void StartSraw(Vec2 from) {
    SetPosition(from);
    Start(DrawAll());
  }

 private:
  Routine DrawAll() {
    std::vector<RoutineHandle> drawing;
    for (auto& curve : object().GetAll<DrawLine>()) drawing.push_back(curve->StartDrawLine());
    if (!drawing.empty()) co_await drawing.front();
    object().Destroy();
  }
};
COMPONENT(DrawLineParent)

class VortexLaser : public BossLaserGun {
 public:
  VortexLaser() { timeAfterSweep = 0.1f; }

  FIELDS_AND(BossLaserGun, timeLaser, drawLinePrefabs)

 private:
  Routine Shot() override {
    if (!drawLine) drawLine = Instantiate(drawLinePrefabs, {{0, 12}})->Get<DrawLineParent>();
    co_await Charge(1);
    co_await Seconds(timeLaser);
    FinishTweenShootLaser();
  }

  void OnRest() override {
    Ref<SceneObject> ship = ship_.Find();
    if (drawLine && ship) std::exchange(drawLine, {})->StartSraw({position().x, ship->position().y});
  }

  float timeLaser = 1.5f;
  Template drawLinePrefabs;
  Ref<DrawLineParent> drawLine;  // waits for the beams to go off
  ShipFinder ship_;
};
COMPONENT(VortexLaser)

// At each activation a short stroke runs towards it, from as far away as the ship is from the middle of the screen.
// Then the curves below it are traced.
class VortexLaserBullet : public Behaviour {
 public:
  void OnEnabled() override { Start(Draw()); }

  FIELDS(lineParent, effect)

 private:
  Routine Draw() {
    constexpr int kPoints = 16, kStroke = 4;
    constexpr float kSecondsPerPoint = 0.04f;
    Ref<SceneObject> ship = ship_.Find();
    float height = ship && ship->position().y <= 2 ? ship->position().y : -4;
    lineParent->SetPosition(position() + Vec2{0, height});
    if (effect) effect->SetPosition(lineParent->position());
    std::vector<Vec2> arrPoint;
    for (int k = 0; k < kPoints; ++k) arrPoint.push_back({0, -height * float(k) / kPoints});

    lineParent->Clear();
    lineParent->Add(arrPoint[0]);
    co_await lineParent->Grow({arrPoint.begin() + 1, arrPoint.begin() + kStroke + 1}, kSecondsPerPoint);
    Start(lineParent->Erase(kSecondsPerPoint));
    std::vector<Vec2> rest;  // once the tail is being erased, the tip advances two points at a time
    for (size_t k = kStroke + 2; k < kPoints; k += 2) rest.push_back(arrPoint[k]);
    co_await lineParent->Grow(rest, kSecondsPerPoint);
    if (effect) effect->Play();
    for (auto& curve : object().GetAll<DrawLine>()) curve->StartDrawLine();
  }

  Ref<GrowingLine> lineParent;
  Ref<Particles> effect;
  ShipFinder ship_;
};
COMPONENT(VortexLaserBullet)
