/*
 * Keeps the open orders and the ids of finished transactions as one JSON text in PaidRecords. Each
 * operation reads a fresh copy, and one that changes something writes the whole copy back. A copy
 * held across another operation's write would therefore undo that change.
 */
#include "game/shop/purchase_ledger.h"

#include <algorithm>
#include <sstream>

#include "engine/device/billing.h"
#include "engine/device/log.h"
#include "game/frame/numbers.h"
#include "game/shop/offers.h"
#include "game/state/cache_pvp.h"
#include "game/state/paid_records.h"

namespace {

// An order stays open for good when the program ends before the player has decided; only the latest are kept.
constexpr size_t kMostOpenOrders = 32;

// "7/100001/1798300000000": the number of the order, the account, and the end of its membership in milliseconds. Older
// versions gave only the number.
std::string OrderId(int64_t number) {
  // Open runs before the goods are granted, so this is the end that the membership had without the
  // purchase. MembershipEnd counts from it later.
  return std::to_string(number) + '/' + CachePvp::Code() + '/' +
         std::to_string(PaidRecords::GetMembershipEnd().Since1970());
}

// Splits an id at its slashes. The id "7" leaves account and formerEnd empty, since there is
// nothing more to read; "7//1798300000000" leaves only the account empty.
struct OrderParts {
  std::string number, account, formerEnd;

  explicit OrderParts(const std::string& id) {
    std::istringstream parts(id);
    for (std::string* each : {&number, &account, &formerEnd}) std::getline(parts, *each, '/');
  }
};

struct Ledger {
  struct Order {
    std::string id;
    Offer offer;
    std::string newAccount;  // the buyer's present code, if it may differ from the one in the id
    FIELDS(id, offer, newAccount)

    std::string Account() const { return newAccount.empty() ? OrderParts(id).account : newAccount; }
    // The product must agree too, so a receipt with a known id but another product finds no offer.
    bool Matches(const Receipt& receipt) const { return id == receipt.order && offer.product == receipt.product; }
  };

  // Isn't lowered when an order is dropped, so a number doesn't come up twice in the same ledger.
  int64_t ordersOpened = 0;
  std::vector<Order> open;
  // Ids of transactions, not of orders. Close leaves them here, so IsGranted still holds when the
  // order is gone.
  std::vector<std::string> granted;
  std::vector<Offer> withoutAccount;  // granted while the save had no player code
  std::vector<std::string> restored;  // transactions whose membership was restored from the store's receipts
  FIELDS(ordersOpened, open, granted, withoutAccount, restored)

  static Ledger Read() {
    // No text yet means an empty ledger. Damaged text is logged and gives an empty one too, which
    // the next Write saves in its place.
    try {
      std::string text = PaidRecords::GetLedger();
      return text.empty() ? Ledger() : FromJson<Ledger>(Json::Parse(text));
    } catch (const DataError& error) {
      Log::Error(std::string("the ledger of purchases is damaged: ") + error.what());
      return {};
    }
  }
  void Write() const { PaidRecords::SetLedger(WriteJson(*this).Dump()); }
  void Drop(const Receipt& receipt) {
    std::erase_if(open, [&](const Order& order) { return order.Matches(receipt); });
  }
};

}  // namespace

std::string PurchaseLedger::Open(const Offer& offer) {
  Ledger ledger = Ledger::Read();
  // New orders are added at the end, so the first is the oldest. With 32 open it makes room for
  // the new one.
  if (ledger.open.size() >= kMostOpenOrders) ledger.open.erase(ledger.open.begin());
  ledger.open.push_back({OrderId(++ledger.ordersOpened), offer});
  ledger.Write();
  return ledger.open.back().id;
}

std::optional<Offer> PurchaseLedger::Find(const Receipt& receipt) {
  for (const Ledger::Order& order : Ledger::Read().open) {
    if (order.Matches(receipt)) return order.offer;
  }
  return {};
}

bool PurchaseLedger::IsGranted(const Receipt& receipt) {
  return std::ranges::count(Ledger::Read().granted, receipt.transactionID) > 0;
}

// An open order overrules the account in the receipt's id, because it may carry a newer code. Once
// the order is closed, only the id is left to tell.
std::string PurchaseLedger::BuyerOf(const Receipt& receipt) {
  std::string account = OrderParts(receipt.order).account;
  for (const Ledger::Order& order : Ledger::Read().open) {
    if (order.Matches(receipt)) account = order.Account();
  }
  return account.empty() ? CachePvp::Code() : account;
}

DateTime PurchaseLedger::TimeOf(const Receipt& receipt) {
  return DateTime::Parse(receipt.purchaseDate, "MM/dd/yyyy HH:mm:ss").value_or(DateTime());
}

// Counts from the later of the payment and the former end, so that days still left aren't lost.
// Paid on the 10th with a membership until the 15th, 30 days are added to the 15th. An unreadable
// date, or an id without an account, proves nothing.
DateTime PurchaseLedger::MembershipEnd(const Receipt& receipt) {
  const OrderParts order(receipt.order);
  DateTime begin = TimeOf(receipt);
  if (order.account.empty() || order.account != CachePvp::Code() || begin == DateTime()) return {};
  if (auto former = ParseNumber<int64_t>(order.formerEnd)) begin = std::max(begin, DateTime::From1970(*former));
  return begin + Interval::Days(Offers::Ordinary(receipt.product).Amount(Good::MembershipDays));
}

void PurchaseLedger::MarkRestored(const Receipt& receipt) {
  Ledger ledger = Ledger::Read();
  ledger.restored.push_back(receipt.transactionID);
  ledger.Write();
}

bool PurchaseLedger::IsRestored(const Receipt& receipt) {
  return std::ranges::count(Ledger::Read().restored, receipt.transactionID) > 0;
}

// The order stays open beside the granted id until Close, so if the program ends in between, both
// the offer and the mark are still found. Dropping it first prevents a second entry for the same
// receipt.
void PurchaseLedger::MarkGranted(const Receipt& receipt, const Offer& offer) {
  Ledger ledger = Ledger::Read();
  ledger.Drop(receipt);
  ledger.open.push_back({receipt.order, offer});
  ledger.granted.push_back(receipt.transactionID);
  if (CachePvp::Code().empty()) ledger.withoutAccount.push_back(offer);
  ledger.Write();
}

void PurchaseLedger::Close(const Receipt& receipt) {
  Ledger ledger = Ledger::Read();
  ledger.Drop(receipt);
  ledger.Write();
}

std::vector<Offer> PurchaseLedger::TakeGrantsWithoutAccount() {
  Ledger ledger = Ledger::Read();
  // The emptied list is saved before the offers are returned, so a second call gets none of them
  // again.
  std::vector<Offer> offers = std::exchange(ledger.withoutAccount, {});
  if (!offers.empty()) ledger.Write();
  return offers;
}

// Has to run while CachePvp::Code() still gives the old code, by which the account's orders are
// recognised. The ids stay as they are, since receipts are matched by them.
void PaidRecords::HandOrdersTo(const std::string& code) {
  Ledger ledger = Ledger::Read();
  if (ledger.open.empty()) return;
  for (Ledger::Order& order : ledger.open) {
    if (order.Account().empty() || order.Account() == CachePvp::Code()) order.newAccount = code;
  }
  ledger.Write();
}

void PaidRecords::ForgetGrantsWithoutAccount() { PurchaseLedger::TakeGrantsWithoutAccount(); }
