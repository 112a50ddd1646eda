#pragma once
#include <optional>

#include "game/shop/offer.h"
#include "game/state/craft_entry.h"
#include "game/state/purse.h"

enum class EventItemType;

// Everything that the game sells for money. Each product has a row in offers.cpp with its VIP points and its ordinary
// offer; a page that sells it with other goods has a function here. To sell something new, add its row, list it in the
// store's catalogue, and let a button call IAPCallbackManager::BuyProduct.
class Offers {
 public:
  using Text = const std::string&;
  static constexpr int32_t kPacks = 6;  // of gold, and of gems
  static constexpr int32_t kPushedShipLevel = 60, kMemberGold = 1000, kMemberGems = 40;
  static constexpr const char* kMemberships[] = {"royalty_membership_7_days", "royalty_membership_30_days",
                                                 "royalty_membership_90_days"};

  // The names of all products.
  static std::vector<std::string> Products();
  // None for a product that earns no points and isn't reported to the server.
  static std::optional<int32_t> GetPointByProductName(Text product);
  // What the product gives unless its page says otherwise. An unknown product gives nothing.
  static Offer Ordinary(Text product);

  // The same offer for a player who may have got its craft elsewhere since the page opened, or while the payment waited
  // for approval. A pack then gives other goods, and a single craft that would bring nothing gives cards.
  static Offer AsOfNow(Offer offer);

  // A pack of the shop's gold or gem page, by its number from 1.
  static Offer Pack(Purse::Currency currency, int32_t number, bool doubled);
  // Cards of one ship, or general cards for 0, with gems. The tier is the price in dollars: 5, 10 or 20.
  static Offer CardOffer(int32_t tier, int32_t aircraft);
  // A craft from its hangar: unlocked and equipped.
  static Offer Craft(CraftEntry craft, CraftEntry::Place place = CraftEntry::Place::LeftWingman);
  static Offer EventItems(Text product, EventItemType type, int32_t amount);

  // The sales that the server pushes. None where the numbers name no product.
  static std::optional<Offer> PushedPack(Purse::Currency currency, int32_t number);
  static std::optional<Offer> PushedAircraft(int32_t percent, int32_t aircraft);
  static Offer PushedInfinityPack();
  static Offer PushedTickets();

  // What a member receives on each day; the first day's comes with the purchase.
  static Offer::Notice MemberRewardNotice();
  // "Lance card", or the name of the general card for 0.
  static std::string CardName(int32_t aircraft);
};
