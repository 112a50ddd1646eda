#pragma once
#include <memory>
#include <vector>

#include "engine/object/event.h"
#include "engine/time/clock.h"
#include "engine/time/ease.h"
#include "engine/world/path.h"

enum class PathLoop : uint8_t {
  None,
  Loop,      // restarts after the end: with a jump, or with a flight if moveToPath is set
  PingPong,  // there and back
  Random,    // visits the waypoints in a new random order each round
};

// Moves its object along a path, in game time scaled by the object's clock. The points are copied when the path is set,
// so the path may then move or return to its pool.
class PathMover : public Behaviour {
 public:
  float speed = 5;           // units a second
  float brake = 1;           // a factor on the speed, to slow down or halt without changing `speed`
  Ease ease = Ease::Linear;  // applied over each round
  int startPoint = 0;        // the waypoint at which the first round begins
  bool moveToPath = false;   // fly to the first waypoint instead of jumping there
  PathLoop loop = PathLoop::None;
  bool looksAhead = false;  // rotates the object to point along the path

  // Starts on a path, clears a pause, and removes the waypoint listeners. Movement begins in the next frame.
  void SetPath(Ref<Path> next);
  Ref<Path> currentPath() const { return path; }
  // Ends the flight; only SetPath starts another.
  void Stop() { flying_ = paused_ = false; }
  // Pauses for this time, or until resumed if it is 0.
  void Pause(float seconds);
  void Resume() { paused_ = false; }
  void ChangeSpeed(float value) { speed = value; }

  bool flying() const { return flying_ && !paused_; }
  bool paused() const { return paused_; }

  // ---- waypoint events, raised each time it reaches one

  int pointCount() const { return int(notices_->size()); }
  // Throws std::out_of_range beyond the path.
  Event<>& AtPoint(int n) { return notices_->at(size_t(n)); }
  void RemoveListeners() { RenewListeners(notices_->size()); }

  void OnEnabled() override { clock_ = Get<Clock>(); }
  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  struct Node {
    Vec2 at;
    int waypoint = -1;   // the waypoint's index, or -1 between waypoints
    float pace = 1;      // a factor on the speed
    float distance = 0;  // from the start of the round, longer where the pace is slow and shorter where it is fast
  };

  void RenewListeners(size_t count) { notices_ = std::make_shared<std::vector<Event<>>>(count); }
  void BeginRound(bool first);
  void Advance(float seconds);
  void ReachWaypoint(const Node& node);
  float Length() const { return round_.back().distance; }
  // Convert between the elapsed fraction of a round and the distance travelled, through the ease.
  float DistanceAfter(float share) const;
  float ShareAt(float distance, float limit) const;
  void PlaceAt(float distance);

  Ref<Path> path;
  std::shared_ptr<std::vector<Event<>>> notices_ = std::make_shared<std::vector<Event<>>>();
  std::vector<Node> way_;    // the whole path, from its first waypoint to its last
  std::vector<Node> round_;  // the nodes of the current round
  size_t next_ = 0;          // the first node of the round that it has not reached
  float share_ = 0;          // the elapsed fraction of the round
  bool backwards_ = false;

  bool flying_ = false, paused_ = false;
  float pauseLeft_ = 0;
  long setInFrame_ = -1;
  Ref<Clock> clock_;

  FIELDS(speed, ease, startPoint, moveToPath, loop, looksAhead, path)
  OPERATIONS(Stop, Pause, Resume, ChangeSpeed)
};
