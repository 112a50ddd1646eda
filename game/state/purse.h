#pragma once
#include <cstdint>
#include <string>

#include "engine/object/event.h"

// The player's gold, gems and energy. Every grant and payment goes through here and is stored at once; the currency
// bar, where a scene has one, only shows it. `why` and `where` name the reason and the place for analytics.
struct Purse {
  enum Currency { Gold, Gem, Energy };

  static int32_t Total(Currency currency);
  // A negative amount is taken away. The total stays between 0 and the largest 32-bit number.
  static void Add(Currency currency, int64_t amount, const std::string& why, const std::string& where);
  // The same without OnChanged: the bar keeps its old total until somebody raises that.
  static void AddQuietly(Currency currency, int64_t amount, const std::string& why, const std::string& where);
  // Takes the price if the player has that much, and says whether it did.
  static bool Pay(Currency currency, int32_t price, const std::string& why, const std::string& where);

  // Raised by Add and Pay, with the total before and after.
  static inline Event<Currency, int32_t, int32_t> OnChanged;

  STATICS(OnChanged)
};
