/*
 * Works out a gun value by capping the level at the sheet's last row and multiplying that row's
 * column by a factor.
 */
#include "game/player/ships/weapon_value.h"

#include <cmath>

bool WeaponValue::Raise(int amount, const Sheet& sheet) {
  if (amount < 0) return false;
  level += amount;
  // A speed is read without its percentage, which stays stored and applies in full at the next
  // ChangePercent.
  Read(sheet, speed_ ? 1 : percent);
  return true;
}

void WeaponValue::ChangePercent(float amount, const Sheet& sheet) {
  percent += amount;
  Read(sheet, percent);
}

void WeaponValue::Read(const Sheet& sheet, float factor) {
  level = std::min(level, int(sheet.size()) - 1);
  const ShipGunRow& row = sheet.at(level);
  value_ = whole_ ? std::trunc(float(row.*whole_) * factor) : row.*speed_ * factor;
}
