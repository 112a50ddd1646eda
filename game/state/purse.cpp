#include "game/state/purse.h"

#include <algorithm>

#include "game/state/cache_game.h"

namespace {

// In the order of Purse::Currency.
constexpr struct {
  int32_t (*get)();
  void (*set)(int32_t total, const std::string& why, const std::string& where);
} kTotals[] = {{CacheGame::GetTotalCoin, CacheGame::SetTotalCoin},
               {CacheGame::GetTotalGem, CacheGame::SetTotalGem},
               {CacheGame::GetTotalEnergy, CacheGame::SetTotalEnergy}};

}  // namespace

int32_t Purse::Total(Currency currency) { return kTotals[currency].get(); }

void Purse::Add(Currency currency, int64_t amount, const std::string& why, const std::string& where) {
  int32_t before = Total(currency);
  AddQuietly(currency, amount, why, where);
  OnChanged(currency, before, Total(currency));
}

void Purse::AddQuietly(Currency currency, int64_t amount, const std::string& why, const std::string& where) {
  kTotals[currency].set(int32_t(std::clamp<int64_t>(Total(currency) + amount, 0, INT32_MAX)), why, where);
}

bool Purse::Pay(Currency currency, int32_t price, const std::string& why, const std::string& where) {
  if (price < 0 || Total(currency) < price) return false;
  Add(currency, -price, why, where);
  return true;
}
