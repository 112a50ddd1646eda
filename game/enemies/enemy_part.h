#pragma once

// The interface of behaviours on an enemy or its descendants that are told when it spawns and is killed.
class EnemyPart {
 public:
  virtual void OnNewLife() {}
  // A player killed the enemy; it is still at the position where it died.
  virtual void OnKilled() {}

 protected:
  ~EnemyPart() = default;
};
