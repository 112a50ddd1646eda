#pragma once
#include <map>

#include "game/state/sheets.h"

// One number of a ship's gun, such as the power of its bullets: what the ship's sheet says for its level, times a
// percentage. Levels only grow, up to the last row of the sheet.
class WeaponValue {
 public:
  using Sheet = std::map<int32_t, ShipGunRow>;

  // Power and number are whole numbers, rounded down.
  explicit WeaponValue(int32_t ShipGunRow::*column) : whole_(column) {}
  // A speed. Each new level brings the bare speed of the sheet, whatever the percentage was.
  explicit WeaponValue(float ShipGunRow::*column) : speed_(column) {}

  int level = 0;
  float percent = 1;

  operator float() const { return value_; }

  // False for a negative amount, which changes nothing.
  bool Raise(int amount, const Sheet& sheet);
  void ChangePercent(float amount, const Sheet& sheet);

 private:
  void Read(const Sheet& sheet, float factor);

  int32_t ShipGunRow::*whole_ = nullptr;
  float ShipGunRow::*speed_ = nullptr;
  float value_ = 0;
};
