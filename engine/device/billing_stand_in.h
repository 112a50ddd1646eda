#pragma once
#include <vector>

#include "engine/device/billing.h"
#include "engine/time/calendar.h"

// The store of a desktop, where nobody is charged. It behaves like a real one: it sells what
// content/store/products.json lists, asks on a sheet whether to buy, answers a moment later, and keeps its transactions
// in a file of its own, apart from the saved game. Plays can make it fail, stall and repeat.
class BillingStandIn : public Billing {
 public:
  enum class Answer { Ask, Buy, Fail, Stall };

  static Ref<BillingStandIn> Instance();

  // What becomes of the next purchases.
  Answer answer = Answer::Ask;
  // While it is out of reach it has no products, and purchases and restores fail.
  bool reachable = true;
  // How far its clock, by which it dates receipts, is ahead of the device's, which the player can set.
  Interval ahead;
  // Decides the oldest purchase that is stalled or shown on the sheet.
  void Decide(bool buy);
  // Delivers all its transactions once more, confirmed or not.
  void Repeat() { Start(DeliverAgain(true)); }
  // How many paid purchases the game has not confirmed.
  int Unconfirmed() const;

  bool ready() const override { return ready_; }
  const StoreProduct* Find(const std::string& product) const override;
  const Receipt* LatestReceipt(const std::string& product) const override;
  void Purchase(const std::string& product, const std::string& order) override;
  void Confirm(const std::string& transactionID) override;
  void RestorePurchases() override { Start(Restore()); }

  void OnCreated() override;
  void OnFrame() override;

 private:
  struct Transaction {
    Receipt receipt;
    bool confirmed = false;
    FIELDS(receipt, confirmed)
  };

  Routine Connect();
  Routine DeliverAgain(bool confirmedToo);
  Routine Restore();
  Routine Settle(Receipt asked, bool buy);
  void ShowSheet(const StoreProduct& product);
  // Makes a receipt of the request and writes it to the file. False when that can't be written.
  bool Charge(Receipt& asked);
  bool Write() const;

  bool ready_ = false;
  std::vector<Transaction> transactions_;
  std::vector<Receipt> undecided_;
  Ref<SceneObject> sheet_;
};
