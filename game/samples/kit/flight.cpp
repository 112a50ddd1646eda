/*
 * Moves objects along curves and derives a ship's tilt from its sideways speed. DruSplineMove
 * walks through the stretches of a path one after another and stays at the last point. The two
 * tilting classes compare the position with that of an earlier frame and let the tilt grow with
 * the speed or sink back to 0. One shows it by its choice of animation, the other by an animator
 * flag.
 */
#include "game/samples/kit/flight.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/device/log.h"
#include "engine/time/time.h"

COMPONENT(Zorvik::DruSplineMove)
COMPONENT(Zorvik::PlaneSkeletonCtrl)
COMPONENT(Zorvik::PlaneState)

namespace Zorvik {
namespace {

// Tilts back five times as fast as it tilts.
float Tilted(float tilt, float by) { return tilt + (tilt * by < 0 ? by * 5 : by); }

// Ignores case and keeps the order of the names, on which both the steps of the tilt and the ranks
// depend.
std::vector<std::string> BeginningWith(std::string_view beginning, const std::vector<std::string>& names) {
  std::vector<std::string> found;
  for (const std::string& name : names) {
    auto same = [](char a, char b) { return std::tolower(a) == std::tolower(b); };
    bool begins = name.size() >= beginning.size() && std::equal(beginning.begin(), beginning.end(), name.begin(), same);
    if (begins) found.push_back(name);
  }
  return found;
}

}  // namespace

// ---- along a curve

void DruSplineMove::OnFirstFrame() {
  // TakeSegment() reads a point and the one after it, so a shorter path would be read past its
  // end.
  if (bezierPath->count() < 2) {
    Log::Error(object().name().str() + ": its curve needs two points");
    return SetEnabled(false);
  }
  TakeSegment();
}

void DruSplineMove::TakeSegment() {
  // Starts from -1, so the first call takes the stretch from point 0 to point 1.
  ++CurrentPoint;
  const Waypoint &bp0 = bezierPath->points[size_t(CurrentPoint)], &bp1 = bezierPath->points[size_t(CurrentPoint) + 1];
  const Transform& place = bezierPath->object().world();
  cp = {place.Point(bp0.at), place.Point(bp0.at + bp0.after), place.Point(bp1.at + bp1.before), place.Point(bp1.at)};
  t = 0;
}

void DruSplineMove::OnFrame() {
  if (t < 1) {
    t += speed * Time::Delta();
    // The last step may carry t past 1; the cap lets the stretch end exactly on its point.
    SetPosition(cp.GetPoint2(std::min(t, 1.f)));
  } else if (CurrentPoint < bezierPath->count() - 2) {
    TakeSegment();
  }
}

// ---- tilting

void PlaneSkeletonCtrl::OnCreated() {
  oldPosX = position().x;
  figure_ = Get<Figure>();
  right = BeginningWith("right", figure_->animations());
  // Index 0 stands for no tilt, and the "right" animations follow with growing tilt.
  right.insert(right.begin(), "idle");
  skins = BeginningWith("E", figure_->skins());
  if (skins.empty()) return Log::Error(object().name().str() + ": its figure has no skin that begins with E");
  // The number after the "E" of the first skin is the lowest rank: "E3" gives 3. Without a number
  // it stays 0.
  std::from_chars(skins[0].data() + 1, skins[0].data() + skins[0].size(), minRank_);
  rank_ = minRank_;
}

void PlaneSkeletonCtrl::SetRank(int rank) {
  if (skins.empty()) return;
  if (rank < MinRank() || rank > MaxRank()) Log::Error("Máy bay hiện tại không có rank " + std::to_string(rank));
  // A rank out of range is reported and still shown as the nearest one. Skins count as
  // consecutive: with three from "E1" on, rank 5 becomes 3 and takes index 2.
  rank_ = std::clamp(rank, MinRank(), MaxRank());
  figure_->SetSkin(skins[size_t(rank_ - MinRank())]);
}

void PlaneSkeletonCtrl::OnFrame() {
  // While time stands still there is no speed to compute, and the division below would be by zero.
  if (Time::Delta() <= 0) return;
  float dx = position().x - std::exchange(oldPosX, position().x);
  if (std::abs(dx) > 0.01f)
    inclination = Tilted(inclination, dx / Time::Delta() * inclinationPerSpeed * 0.01f);
  else
    inclination = Fu::GoTo0(inclination, inclinationPerSpeed * 0.15f);
  figure_->mirrored = inclination < 0;
  // Rounds the tilt to an index and caps it at the last animation: -1.6 with three "right"
  // animations shows the second one, mirrored.
  figure_->Loop(right[size_t(std::lround(std::min(std::abs(inclination), float(right.size() - 1))))]);
}

void PlaneState::OnFrame() {
  auto animator = Get<Animator>();
  // Outside the state the old position keeps up with the object, so the first frame inside doesn't
  // count earlier movement as speed.
  if (!std::exchange(inState_, animator->state() == state)) oldPosX = position().x;
  if (!inState_ || Time::Delta() <= 0) return;
  float velocity = (position().x - std::exchange(oldPosX, position().x)) / Time::Delta();
  // The tilt is kept in the flag itself and read back here, so a change of the flag from elsewhere
  // carries over.
  float v = float(animator->Flag("PlaneState"));
  if (std::abs(velocity) > minSpeed)
    v = Tilted(v, velocity * inclinationPerSpeed);
  else
    v = Fu::GoTo0(v, inclinationPerSpeed * goTo0Speed);
  animator->SetFlag("PlaneState", std::clamp(v, -1.f, 1.f));
}

}  // namespace Zorvik
