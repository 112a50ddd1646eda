#pragma once
#include <optional>

#include "engine/time/calendar.h"
#include "game/shop/offer.h"

struct Receipt;

// The part of the saved game that makes each purchase count exactly once: the offers of the purchases that are under
// way, and the ids of the transactions whose goods were granted.
//
//   the player taps      Open        the offer is saved, then the store is asked
//   the store answers    MarkGranted in one transaction with the goods
//   the server is told   Close       then the store gets its confirmation
class PurchaseLedger {
 public:
  // Returns the order's id, which the store hands back with its answer. It names the account, and the membership that
  // the purchase prolongs, since receipts outlast the installation.
  static std::string Open(const Offer& offer);
  // The offer of an order that is still open.
  static std::optional<Offer> Find(const Receipt& receipt);
  static bool IsGranted(const Receipt& receipt);
  // The account that ordered it, by its new code if the server has renamed it since. An order that names none counts as
  // the saved account's.
  static std::string BuyerOf(const Receipt& receipt);
  // When it was paid, in UTC.
  static DateTime TimeOf(const Receipt& receipt);
  // The membership that the receipt proves for the saved account; the earliest date if it proves none.
  static DateTime MembershipEnd(const Receipt& receipt);
  // Notes that the account has that membership, so that the purchase doesn't add its days once more.
  static void MarkRestored(const Receipt& receipt);
  static bool IsRestored(const Receipt& receipt);
  // Keeps the order open with this offer, also when it wasn't known any more.
  static void MarkGranted(const Receipt& receipt, const Offer& offer);
  static void Close(const Receipt& receipt);
  // Removes and returns the offers that were granted while the save had no player code.
  static std::vector<Offer> TakeGrantsWithoutAccount();
};
