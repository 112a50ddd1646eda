#pragma once
#include <vector>

#include "game/state/reward.h"
#include "game/state/sheets.h"

// One of the two kinds of lucky box: what it costs and what it can hold.
struct LuckyBox {
  struct Prize {
    Reward reward;
    bool valuable;
  };

  Purse::Currency currency;  // Gold or Gem

  const std::map<int32_t, LuckyBoxRow>& Rows() const;
  // The price of one box or of ten, at the player's VIP level.
  int32_t Price(int count) const;
  // The row for a roll from 0 to 100; the first when the odds don't reach that far.
  const LuckyBoxRow& RowFor(float roll) const;
  // Pays the price, then draws and grants a prize for each box, all in one save. Gives nothing when the player can't
  // pay. The currency bar doesn't show the prizes until they are announced.
  std::vector<Prize> Open(int count, int32_t price) const;
};
