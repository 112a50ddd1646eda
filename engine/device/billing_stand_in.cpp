/*
 * Plays a store with a list of transactions that is held in memory and written whole to a file
 * when it changes. Purchase leads to Settle, either directly or once Decide has picked a waiting
 * request; Settle charges, waits, and raises onPurchased or onFailed. A transaction counts as
 * unconfirmed until Confirm marks it, and Connect delivers such transactions again at the next
 * start. Answers come from routines that wait in real seconds.
 */
#include "engine/device/billing_stand_in.h"

#include <algorithm>
#include <cstdio>

#include "engine/data/check.h"
#include "engine/data/content.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/input/input.h"
#include "engine/object/template.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"

COMPONENT(BillingStandIn)

namespace {

constexpr double kStoreDelay = 0.2;  // seconds until any answer

std::vector<StoreProduct> ReadCatalogue() {
  auto products = FromJson<std::vector<StoreProduct>>(*Content::ReadJson("store/products.json"));
  for (StoreProduct& product : products) {
    // The added half rounds to the nearest cent, because the conversion to int only cuts off. 4.35
    // * 100 comes out just below 435 and would become $4.34; with the half it is 435.49..., so 435
    // and "$4.35".
    int cents = int(product.price * 100 + 0.5);
    char text[32];
    std::snprintf(text, sizeof text, "$%d.%02d", cents / 100, cents % 100);
    product.priceText = text;
    product.currency = "USD";
  }
  return products;
}

const bool catalogueChecked = ContentCheck::Add([](const ContentCheck::Report& report) {
  try {
    ReadCatalogue();
  } catch (const DataError& error) {
    report(std::string("store/products.json: ") + error.what());
  }
});

std::string TransactionsFile() { return Folders::Data() + "/store-transactions.json"; }

}  // namespace

Ref<Billing> Billing::Instance() { return BillingStandIn::Instance(); }

Ref<BillingStandIn> BillingStandIn::Instance() {
  static Ref<BillingStandIn> instance;
  if (instance) return instance;
  if (Ref<SceneObject> made = SceneObject::Make("Billing")) instance = made->Add<BillingStandIn>();
  return instance;
}

void BillingStandIn::OnCreated() {
  object().KeepAcrossScenes();
  try {
    if (auto text = Files::Read(TransactionsFile())) ReadJson(Json::Parse(*text), transactions_);
  } catch (const DataError& error) {
    Log::Error(TransactionsFile() + " is damaged: " + error.what());
  }
  Start(Connect());
}

Routine BillingStandIn::Connect() {
  co_await Until([this] { return reachable; });
  // Set before the event, so that a listener of onReady can already find products.
  ready_ = true;
  onReady();
  co_await DeliverAgain(false);
}

Routine BillingStandIn::DeliverAgain(bool confirmedToo) {
  // The copy is made before the wait. Purchases settled meanwhile aren't announced twice, and
  // listeners may buy or confirm without disturbing the loop. A transaction confirmed during the
  // wait is still delivered, since the copy has its old state.
  std::vector<Transaction> known = transactions_;
  co_await RealSeconds(kStoreDelay);
  for (const Transaction& each : known) {
    if (confirmedToo || !each.confirmed) onPurchased(each.receipt);
  }
}

const StoreProduct* BillingStandIn::Find(const std::string& product) const {
  // Read once, at the first call, and never changed, so the pointers returned from it stay valid.
  static const std::vector<StoreProduct> catalogue = ReadCatalogue();
  auto found = std::ranges::find(catalogue, product, &StoreProduct::name);
  return ready_ && reachable && found != catalogue.end() ? &*found : nullptr;
}

const Receipt* BillingStandIn::LatestReceipt(const std::string& product) const {
  const Receipt* latest = nullptr;
  for (const Transaction& each : transactions_) {
    // New transactions are appended, so the last match is the latest. The pointer leads into
    // transactions_ and may dangle once another purchase is charged; copy the receipt to keep it.
    if (each.receipt.product == product) latest = &each.receipt;
  }
  return latest;
}

void BillingStandIn::Purchase(const std::string& product, const std::string& order) {
  Device::Note("purchase " + product);
  Receipt asked{.product = product, .order = order};
  const StoreProduct* sold = Find(product);
  // These cases need no decision by the player. While a sheet is open, a further purchase fails
  // even if the answer is Buy.
  if (!sold || sheet_ || answer == Answer::Buy || answer == Answer::Fail) {
    Start(Settle(asked, sold && !sheet_ && answer == Answer::Buy));
  } else if (answer == Answer::Stall) {
    undecided_.push_back(asked);
  } else {
    // Decide takes the front, so the request on the sheet has to stand there. With A and B
    // stalled, asking for C gives C, A, B, and the sheet's buttons settle C.
    undecided_.insert(undecided_.begin(), asked);
    ShowSheet(*sold);
  }
}

void BillingStandIn::ShowSheet(const StoreProduct& product) {
  sheet_ = Instantiate("device/purchase_sheet", &object());
  sheet_->FindPart<Label>("product")->SetText(product.title);
  sheet_->FindPart<Label>("price")->SetText(product.priceText);
  sheet_->FindPart<Button>("buy")->onClick.Add(this, [this] { Decide(true); });
  sheet_->FindPart<Button>("cancel")->onClick.Add(this, [this] { Decide(false); });
  Input::CaptureBack(sheet_);
}

// The back key cancels the sheet, and doesn't reach the game behind it.
void BillingStandIn::OnFrame() {
  if (sheet_ && Input::CapturedBackPressed()) Decide(false);
}

void BillingStandIn::Decide(bool buy) {
  if (undecided_.empty()) return;
  Receipt asked = undecided_.front();
  undecided_.erase(undecided_.begin());
  if (sheet_) sheet_->Destroy();
  Start(Settle(asked, buy));
}

Routine BillingStandIn::Settle(Receipt asked, bool buy) {
  // Charging comes before the wait: if the program ends in between, the purchase is already in the
  // file and is delivered at the next start. When charging fails, `asked` keeps only its product
  // and order.
  bool paid = buy && Charge(asked);
  co_await RealSeconds(kStoreDelay);
  (paid ? onPurchased : onFailed)(asked);
}

bool BillingStandIn::Charge(Receipt& asked) {
  DateTime now = Calendar::Utc() + ahead;
  Receipt receipt = asked;
  receipt.productID = asked.product;
  receipt.transactionID = "STANDIN." + std::to_string(now.Since1970()) + '.' + std::to_string(transactions_.size() + 1);
  receipt.packageName = Program::Mine().identifier;
  receipt.purchaseToken = "token." + receipt.transactionID;
  receipt.purchaseDate = now.Text("MM/dd/yyyy HH:mm:ss");
  transactions_.push_back({receipt});
  if (!Write()) {
    // Takes the entry back, so that the list in memory holds no purchase that the file lacks.
    transactions_.pop_back();
    return false;
  }
  asked = receipt;
  return true;
}

void BillingStandIn::Confirm(const std::string& transactionID) {
  for (Transaction& each : transactions_) {
    // exchange returns the old flag, so confirming a second time writes nothing, and an unknown
    // identifier changes nothing.
    if (each.receipt.transactionID == transactionID && !std::exchange(each.confirmed, true)) Write();
  }
}

int BillingStandIn::Unconfirmed() const {
  return int(std::ranges::count(transactions_, false, &Transaction::confirmed));
}

Routine BillingStandIn::Restore() {
  co_await RealSeconds(kStoreDelay);
  // Works on copies: listeners may change the list, and the restored mark never reaches the file.
  // Out of reach, Find returns null, so nothing is delivered and onRestored reports false.
  for (Transaction each : std::vector(transactions_)) {
    const StoreProduct* product = Find(each.receipt.product);
    each.receipt.restored = true;
    if (product && product->permanent && each.confirmed) onPurchased(each.receipt);
  }
  onRestored(ready_ && reachable);
}

bool BillingStandIn::Write() const {
  return Files::Replace(TransactionsFile(), WriteJson(transactions_).Dump(1) + '\n');
}
