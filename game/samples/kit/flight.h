#pragma once
#include <string>
#include <vector>

#include "engine/draw/animator.h"
#include "engine/draw/figure.h"
#include "engine/world/path.h"
#include "game/frame/fu.h"

// How things of the kit move, and how ships tilt when they fly sideways.

namespace Zorvik {

// Flies along a curve, once.
class DruSplineMove : public Behaviour {
 public:
  Ref<Path> bezierPath;
  float speed = 1;  // stretches between two points a second

  void OnFirstFrame() override;
  void OnFrame() override;

  FIELDS(bezierPath, speed)

 private:
  void TakeSegment();

  int CurrentPoint = -1;
  float t = 0;
  CatmullRom cp;
};

// Tilts a figure: the faster it flies, the further along its "right" animations. To the left they are mirrored. The
// skins whose names begin with "E" are its ranks.
class PlaneSkeletonCtrl : public Behaviour {
 public:
  float inclinationPerSpeed = 1;

  int MinRank() const { return minRank_; }
  int MaxRank() const { return minRank_ + int(skins.size()) - 1; }
  int Rank() const { return rank_; }
  void SetRank(int rank);

  void OnCreated() override;
  void OnFrame() override;

  FIELDS(inclinationPerSpeed)
  OPERATIONS(SetRank)

 private:
  Ref<Figure> figure_;
  std::vector<std::string> right, skins;  // `right` begins with the animation "idle"
  int minRank_ = 0, rank_ = 0;
  float oldPosX = 0, inclination = 0;
};

// The same for an animator: while it is in the named state, its flag "PlaneState" follows the sideways speed, from -1
// to 1.
class PlaneState : public Behaviour {
 public:
  std::string state;
  float inclinationPerSpeed = 0.008f, goTo0Speed = 15, minSpeed = 0.01f;

  void OnFrame() override;

  FIELDS(state, inclinationPerSpeed, goTo0Speed, minSpeed)

 private:
  bool inState_ = false;
  float oldPosX = 0;
};

}  // namespace Zorvik
