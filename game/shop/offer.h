#pragma once
#include <string>
#include <vector>

#include "engine/data/fields.h"
#include "game/state/card.h"

// Where a purchase was started. The server is told the value's name.
enum class WherePurchase { unknown, push_server, shop, shop_sale };

// One thing that an offer gives.
struct Good {
  // Saved as numbers with a pending purchase, so new kinds go to the end.
  enum Kind : int {
    Gold,
    Gem,
    PowerUp,
    ActiveSkill,
    SpinTickets,
    Cards,       // of a craft; type 0 is its kind's general card
    Craft,       // unlocks it
    Equipped,    // equips it; the amount is a wingman's place
    CraftLevel,  // raises it to this level, and never lowers it
    EventItems,  // the type is an EventItemType
    PremiumDays,
    MembershipDays,
  };

  Kind kind = Gold;
  int32_t amount = 0;
  std::string where;  // the place that analytics records with gold, gems and cards
  Card::Craft craft = Card::kAircraft;
  int32_t type = 0;

  FIELDS(kind, amount, where, craft, type)
};

// What a store product gives when it is bought from one page at one moment. The same product can stand in several
// offers: doubled or not, or with cards of another ship. It is plain data, so that it can be saved when the purchase
// starts and granted later, whatever has become of the page. Offers (offers.h) makes them.
struct Offer {
  // What the saved game notes as bought. Saved as numbers too.
  enum Mark : int { None, GoldPack, GemPack, InfinityPack, StarterPack, VipPack, StandardCombo, MegaCombo, CardOffer };

  // The toast that tells what was received. It is requested after `wait` seconds and appears `delay` later.
  struct Notice {
    std::string text;
    float wait = 0, seconds = 1.8f, delay = 0.1f;
    FIELDS(text, wait, seconds, delay)
  };

  std::string product;
  std::vector<Good> goods;
  Notice notice;
  Mark mark = None;
  int32_t pack = 0;      // the number of a gold or gem pack, from 1
  bool doubled = false;  // gives twice the amounts of its goods
  WherePurchase place = WherePurchase::shop;
  std::string itemName;  // only reported to the server

  // The first good of this kind; none when the offer has none.
  const Good* Find(Good::Kind kind) const;
  // How much of it the offer gives, doubling included.
  int32_t Amount(Good::Kind kind) const;
  // Writes the goods and the mark to the saved game, all together.
  void Grant() const;

  FIELDS(product, goods, notice, mark, pack, doubled, place, itemName)
};
