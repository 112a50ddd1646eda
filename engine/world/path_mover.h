#pragma once
#include <memory>
#include <vector>

#include "engine/object/event.h"
#include "engine/time/clock.h"
#include "engine/time/ease.h"
#include "engine/world/path.h"

enum class PathLoop : uint8_t {
  None,
  Loop,      // from its end to its start, by a jump, or by a flight with moveToPath
  PingPong,  // there and back
  Random,    // the waypoints in ever new orders
};

// Flies its object along a path, in game time at the pace of the object's clock. The way is taken from the path when it
// is set: the path may move or go back to its pool meanwhile.
class PathMover : public Behaviour {
 public:
  float speed = 5;           // units a second
  float brake = 1;           // times its speed: holds it for a moment without touching the speed
  Ease ease = Ease::Linear;  // over each round
  int startPoint = 0;        // of the first round
  bool moveToPath = false;   // fly to the first waypoint instead of jumping there
  PathLoop loop = PathLoop::None;
  bool looksAhead = false;  // its up side points along the way

  // Starts it, clears a pause, and renews the waypoints' listeners. It flies on from there in the next frame.
  void SetPath(Ref<Path> next);
  Ref<Path> currentPath() const { return path; }
  // Ends the flight; only a path starts it again.
  void Stop() { flying_ = paused_ = false; }
  // For a time, or until resumed when that is 0.
  void Pause(float seconds);
  void Resume() { paused_ = false; }
  void ChangeSpeed(float value) { speed = value; }

  bool flying() const { return flying_ && !paused_; }
  bool paused() const { return paused_; }

  // ---- what happens at the waypoints of its path, each time it reaches one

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
    int waypoint = -1;   // its number, where it is one
    float distance = 0;  // from the start of the round
  };

  void RenewListeners(size_t count) { notices_ = std::make_shared<std::vector<Event<>>>(count); }
  void BeginRound(bool first);
  void Advance(float seconds);
  void ReachWaypoint(const Node& node);
  float Length() const { return round_.back().distance; }
  // How far it has come after a share of the round's time, and the share up to a limit at which it has come so far.
  float DistanceAfter(float share) const;
  float ShareAt(float distance, float limit) const;
  void PlaceAt(float distance);

  Ref<Path> path;
  std::shared_ptr<std::vector<Event<>>> notices_ = std::make_shared<std::vector<Event<>>>();
  std::vector<Node> way_;    // the whole path, from its first waypoint to its last
  std::vector<Node> round_;  // what it flies now
  size_t next_ = 0;          // the first node of the round that it has not reached
  float share_ = 0;          // of the round's time
  bool backwards_ = false;

  bool flying_ = false, paused_ = false;
  float pauseLeft_ = 0;
  long setInFrame_ = -1;
  Ref<Clock> clock_;

  FIELDS(speed, ease, startPoint, moveToPath, loop, looksAhead, path)
  OPERATIONS(Stop, Pause, Resume, ChangeSpeed)
};
