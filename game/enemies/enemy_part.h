#pragma once

// A behaviour on an enemy, or on an object below it, that takes part in the enemy's lives.
class EnemyPart {
 public:
  virtual void OnNewLife() {}
  // A player killed the enemy, which still stands where it died.
  virtual void OnKilled() {}

 protected:
  ~EnemyPart() = default;
};
