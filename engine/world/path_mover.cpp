/*
 * Flies an object along a path at a speed shaped by pace and easing. SetPath stores the path in
 * way_ as world points, and BeginRound orders nodes from it into round_ for one pass. In a frame,
 * Advance spends the time on pauses and movement, halts at waypoints to call their listeners, and
 * ends the round when the share flown reaches 1. Listeners may change this object, so its state
 * must be up to date before they are called.
 */
#include "engine/world/path_mover.h"

#include <algorithm>

#include "engine/data/random.h"
#include "engine/time/time.h"

COMPONENT(PathMover)

namespace {

constexpr float kNear = 1e-4f;    // distances below this count as zero
constexpr float kMoment = 1e-5f;  // a remaining time below this is only rounding error
constexpr float kLowestPace = 0.01f;

}  // namespace

void PathMover::OnFirstFrame() {
  if (path && setInFrame_ < 0) SetPath(path);
}

void PathMover::SetPath(Ref<Path> next) {
  path = next;
  setInFrame_ = Time::Frame();
  Stop();
  RenewListeners(path ? path->points.size() : 0);
  if (!path || path->points.empty()) return;
  way_.assign(1, {path->Point(0), 0, path->points[0].pace});
  std::vector<Vec2> line;
  for (int i = 1; i < path->count(); ++i) {
    line.clear();
    path->AddWay(i - 1, i, line);
    float from = path->points[size_t(i - 1)].pace, to = path->points[size_t(i)].pace;
    for (size_t part = 0; part < line.size(); ++part)
      way_.push_back({line[part], -1, Lerp(from, to, float(part + 1) / float(line.size()))});
    way_.back().waypoint = i;
  }
  flying_ = true;
  BeginRound(true);
  PlaceAt(0);
}

void PathMover::BeginRound(bool first) {
  auto isPoint = [](const Node& node) { return node.waypoint >= 0; };
  int start = first ? std::clamp(startPoint, 0, pointCount() - 1) : 0;
  int last = round_.empty() ? -1 : round_.back().waypoint;
  backwards_ = !first && loop == PathLoop::PingPong && !backwards_;
  round_.clear();
  if (loop == PathLoop::Random) {
    // Leaves out the curve points, so a random round flies straight between waypoints.
    std::copy_if(way_.begin(), way_.end(), std::back_inserter(round_), isPoint);
    Random::Shuffle(round_);
    // Starts the round at the start waypoint, and skips a node at the current position.
    auto begin = std::find_if(round_.begin(), round_.end(), [&](const Node& node) { return node.waypoint == start; });
    if (first)
      std::iter_swap(round_.begin(), begin);
    else if (round_.front().waypoint == last)
      std::swap(round_.front(), round_.back());
  } else if (backwards_) {
    round_.assign(way_.rbegin(), way_.rend());
  } else {
    round_.assign(std::find_if(way_.begin(), way_.end(), [&](const Node& node) { return node.waypoint == start; }),
                  way_.end());
  }
  if (!first && loop == PathLoop::PingPong)
    round_.front().waypoint = -1;  // this waypoint has just been reported
  else if (moveToPath || (!first && loop == PathLoop::Random))
    round_.insert(round_.begin(), Node{position()});
  round_.front().distance = 0;
  for (size_t i = 1; i < round_.size(); ++i) {
    // Dividing by the pace makes distance a measure of flying time: 3 units between paces 1 and 2
    // count as 3 / 1.5 = 2. The lower limit keeps a pace of 0 from dividing by zero.
    float pace = std::max((round_[i - 1].pace + round_[i].pace) / 2, kLowestPace);
    round_[i].distance = round_[i - 1].distance + Distance(round_[i - 1].at, round_[i].at) / pace;
  }
  next_ = 0;
  share_ = 0;
}

void PathMover::Pause(float seconds) {
  paused_ = true;
  // Zero or negative seconds give a pause that Advance doesn't end: its wait is then 0 and it
  // returns still paused.
  pauseLeft_ = std::max(seconds, 0.f);
}

void PathMover::OnFrame() {
  if (!flying_ || setInFrame_ == Time::Frame()) return;
  Clock* clock = clock_.Get();
  Advance(Time::Delta() * (clock ? clock->scale() : 1));
}

// Advances one waypoint at a time, because a waypoint's listener may pause, brake or change the path.
void PathMover::Advance(float seconds) {
  while (seconds > kMoment && flying_) {
    if (paused_) {
      float wait = std::min(seconds, pauseLeft_);
      seconds -= wait;
      pauseLeft_ -= wait;
      if (wait == 0 || pauseLeft_ > 0) return;
      paused_ = false;
      continue;
    }
    while (next_ < round_.size() && round_[next_].waypoint < 0) ++next_;
    // A round without length gets a rate that uses up the time left, so its waypoints are still
    // reported.
    float perSecond = Length() > 0 ? std::max(speed * brake, 0.f) / Length() : 1 / seconds;
    float target = std::min(share_ + seconds * perSecond, 1.f);
    bool reaches = next_ < round_.size() && (target >= 1 || round_[next_].distance <= DistanceAfter(target) + kNear);
    // The move is cut short at the waypoint and only its time is spent: going from share 0.2 to
    // 0.3 at 0.5 a second costs 0.2 seconds.
    float share = reaches ? ShareAt(round_[next_].distance, target) : target;
    if (share > share_)
      seconds -= (share - share_) / perSecond;
    else if (share < 1 && !reaches)
      seconds = 0;  // it is not moving
    share_ = share;
    if (reaches) {
      // Passes a copy and moves next_ on first, since a listener that sets a new path refills
      // round_ and resets next_.
      ReachWaypoint(Node(round_[next_++]));
      if (setInFrame_ == Time::Frame()) return;  // a listener set a new path
      continue;
    }
    PlaceAt(DistanceAfter(share_));
    if (share_ < 1) return;
    if (loop == PathLoop::None) return Stop();
    BeginRound(false);
    if (Length() < kNear) return;  // a zero-length path ends only once a frame
  }
}

void PathMover::ReachWaypoint(const Node& node) {
  PlaceAt(node.distance);
  auto notices = notices_;  // a listener may replace the list
  Guarded("waypoint", [&] { notices->at(size_t(node.waypoint))(); });
}

float PathMover::DistanceAfter(float share) const { return share >= 1 ? Length() : Eased(ease, share) * Length(); }

// Searches by halving, so it needs no inverse of the ease; 20 rounds narrow the range to about a
// millionth of its width.
float PathMover::ShareAt(float distance, float limit) const {
  if (DistanceAfter(share_) >= distance) return share_;
  float low = share_, high = limit;
  for (int i = 0; i < 20; ++i) {
    float middle = (low + high) / 2;
    (DistanceAfter(middle) < distance ? low : high) = middle;
  }
  return high;
}

// Some eases overshoot, so the path is extended in a straight line before its start and beyond its end.
void PathMover::PlaceAt(float distance) {
  if (round_.size() < 2) return SetPosition(round_.front().at);
  // The search leaves out the first and last nodes, so a distance past either end still gets the
  // outer segment: with nodes at 0, 2 and 5, distance 6 gives (6 - 2) / 3 = 4/3 of the last one.
  auto node = std::upper_bound(round_.begin() + 1, round_.end() - 1, distance,
                               [](float wanted, const Node& each) { return wanted < each.distance; });
  const Node &from = node[-1], &to = *node;
  float length = to.distance - from.distance;
  SetPosition(length > 0 ? Lerp(from.at, to.at, (distance - from.distance) / length) : to.at);
  if (looksAhead && length > 0) object().SetAngle(AngleOf(to.at - from.at));
}
