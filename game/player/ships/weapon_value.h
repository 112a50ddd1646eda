#pragma once
#include <map>

#include "game/state/sheets.h"

// One value of a ship's gun, such as its bullets' power: the sheet's value for its level, times a percentage. Levels
// only grow, up to the last row of the sheet.
class WeaponValue {
 public:
  using Sheet = std::map<int32_t, ShipGunRow>;

  // An integer value, power or quantity, which is rounded down.
  explicit WeaponValue(int32_t ShipGunRow::*column) : whole_(column) {}
  // A speed. Gaining a level resets it to the sheet's value, without the percentage.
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
