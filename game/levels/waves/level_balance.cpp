/*
 * Looks up one level's row in the balance table; without a row, defaults remain.
 */
#include "game/levels/waves/level_balance.h"

#include "engine/data/content.h"

LevelBalance LevelBalance::Of(const std::string& level) {
  LevelBalance balance;
  auto levels = Content::ReadJson("levels/balance.json");
  if (const Json* row = levels->Find(level)) ReadKnownFields(*row, balance);
  return balance;
}
