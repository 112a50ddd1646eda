#include "game/shop/iap_callback_manager.h"

#include "engine/data/store.h"
#include "engine/device/log.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/pelar_utils.h"
#include "game/net/pvp_util.h"
#include "game/popups/ask.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/shop/ios_restore_purchase.h"
#include "game/shop/offers.h"
#include "game/shop/purchase_ledger.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/paid_records.h"
#include "game/state/save_together.h"
#include "game/state/server_clock.h"

COMPONENT(IAPCallbackManager)
COMPONENT(PopupLoadingPurchase)

static void AddVipPoints(const Offer& offer) {
  if (auto points = Offers::GetPointByProductName(offer.product))
    CachePvp::myVipPoint(CachePvp::myVipPoint() + *points);
}

// The days are the buyer's, whoever plays by now. They never begin before the payment, even if the device's clock is
// behind.
static void AddMembershipDays(const Receipt& receipt, int32_t days) {
  if (days == 0 || PurchaseLedger::IsRestored(receipt)) return;
  DateTime begin = std::max(ServerClock::Now(), PurchaseLedger::TimeOf(receipt));
  PaidRecords::AddMembershipDays(PurchaseLedger::BuyerOf(receipt), begin, days);
}

static void HideSpinner() {
  if (auto popups = PopupManagerPelar::Instance()) popups->HidePopupLoadingPurchase();
}

void IAPCallbackManager::OnCreated() {
  PersistentSingleton::OnCreated();
  if (!_enabled) return;
  Billing& store = *Billing::Instance();
  store.onPurchased.Add(this, &IAPCallbackManager::PurchaseCompletedHandler);
  store.onFailed.Add(this, &IAPCallbackManager::PurchaseFailedHandler);
  store.onRestored.Add(this, [](bool completed) {
    completed ? IOSRestorePurchase::RestoreCompletedHandler() : IOSRestorePurchase::RestoreFailedHandler();
  });
  store.onReady.Add(this, &IAPCallbackManager::OnIAPInitSuccessed);
  if (store.ready()) OnIAPInitSuccessed();
}

void IAPCallbackManager::OnIAPInitSuccessed() {
  Start(WaitForReadyReadReceipt());
  Start(RestoreMemberships());
}

// A new installation doesn't know the membership that its account has paid for. The store's receipts do.
Routine IAPCallbackManager::RestoreMemberships() {
  for (;; co_await NextLogin()) {
    for (const char* product : Offers::kMemberships) {
      const Receipt* receipt = Billing::Instance()->LatestReceipt(product);
      if (!receipt || PurchaseLedger::Find(*receipt) || PurchaseLedger::IsGranted(*receipt)) continue;
      DateTime end = PurchaseLedger::MembershipEnd(*receipt);
      if (end <= PaidRecords::GetMembershipEnd()) continue;
      SaveTogether([&] {
        PaidRecords::SetMembershipEnd(end);
        PurchaseLedger::MarkRestored(*receipt);
      });
    }
  }
}

Routine IAPCallbackManager::WaitForReadyReadReceipt() {
  co_await RealSeconds(8);
  isReadyReadReceipt = true;
}

// ---- starting a purchase

void IAPCallbackManager::BuyProduct(const std::string& productName, WherePurchase wherePurchase,
                                    const std::string& nameItemBuy) {
  Offer offer = Offers::Ordinary(productName);
  offer.place = wherePurchase;
  offer.itemName = nameItemBuy;
  Buy(offer);
}

void IAPCallbackManager::Buy(const Offer& offer) {
  if (isClickBtnPurchase || !isReadyReadReceipt) return;
  Start(WaitForClickBtnPurchase());
  std::string order = PurchaseLedger::Open(offer);
  Store::Save();
  Billing::Instance()->Purchase(offer.product, order);
  if (auto popups = PopupManagerPelar::Instance()) popups->ShowPopupLoadingPurchase();
}

Routine IAPCallbackManager::WaitForClickBtnPurchase() {
  isClickBtnPurchase = true;
  co_await RealSeconds(0.5);
  isClickBtnPurchase = false;
}

Routine PopupLoadingPurchase::WaitForHide() {
  co_await RealSeconds(10);
  HideSpinner();
}

// ---- the store's answers

void IAPCallbackManager::PurchaseFailedHandler(const Receipt& receipt) {
  Log::Info("the purchase of " + receipt.product + " failed or was cancelled");
  PurchaseLedger::Close(receipt);
  HideSpinner();
}

void IAPCallbackManager::PurchaseCompletedHandler(const Receipt& receipt) {
  HideSpinner();
  if (receipt.restored) return IOSRestorePurchase::PurchaseCompletedHandler(receipt.product);
  waiting_.push_back(receipt);
  HandleReceipts();
}

// Receipts wait out the start-up scene, in which the server's profile may replace the saved game.
void IAPCallbackManager::HandleReceipts() {
  if (waiting_.empty() || !isReadyReadReceipt || Scenes::ActiveName() == "InitScene") return;
  for (const Receipt& receipt : std::exchange(waiting_, {})) {
    Guarded("purchase", [&] { ReadGooglePlayReceipt(receipt); });
  }
}

// The store delivers a purchase again until it is confirmed, so each step is skipped when it was done before. Nothing
// is reported or confirmed that isn't on the disk.
void IAPCallbackManager::ReadGooglePlayReceipt(const Receipt& receipt) {
  if (!PurchaseLedger::IsGranted(receipt)) Grant(receipt);
  if (!Store::Save()) return;
  if (std::optional<Offer> offer = PurchaseLedger::Find(receipt)) {
    Report(receipt, *offer);
    PurchaseLedger::Close(receipt);
    PvpUtil::SendUpdatePlayer("ReadGooglePlayReceipt", "");
  }
  Billing::Instance()->Confirm(receipt.transactionID);
}

void IAPCallbackManager::Grant(const Receipt& receipt) {
  std::optional<Offer> found = PurchaseLedger::Find(receipt);
  if (!found) {
    found = Offers::Ordinary(receipt.product);
    found->place = WherePurchase::unknown;
  }
  Offer offer = Offers::AsOfNow(*found);
  SaveTogether([&] {
    AddMembershipDays(receipt, offer.Amount(Good::MembershipDays));
    PurchaseLedger::MarkGranted(receipt, *found);  // as ordered: another account may lack the craft (see GrantAgain)
    CacheGame::SetUsedInapp(1);
    offer.Grant();
    OnPurchaseSuccessed(receipt.product);
    AddVipPoints(offer);
  });
  ShowNotifiComplete(offer.notice);
}

// A membership's end is kept through the change of account, so its days aren't added again.
void PaidRecords::GrantAgain() {
  for (const Offer& granted : PurchaseLedger::TakeGrantsWithoutAccount()) {
    Offer offer = Offers::AsOfNow(granted);
    CacheGame::SetUsedInapp(1);
    offer.Grant();
    AddVipPoints(offer);
  }
}

void IAPCallbackManager::Report(const Receipt& receipt, const Offer& offer) {
  PelarUtils::TrackAppflyerPurchaseOld(receipt.product);
  std::optional<int32_t> points = Offers::GetPointByProductName(receipt.product);
  if (!points) return;
  CachePvp::LogIAPToServer(offer.itemName, PelarUtils::GetLocalizedPriceText(receipt.product),
                           PelarUtils::GetCurrencyCode(receipt.product), EnumText(offer.place), *points,
                           receipt.productID, receipt.transactionID, receipt.packageName, receipt.purchaseToken,
                           receipt.purchaseDate);
  FirebaseLogVexnor::LogInappPurchase(receipt.product, *points);
}

Routine IAPCallbackManager::ShowAfterWait(Offer::Notice notice) {
  if (notice.wait > 0) co_await RealSeconds(notice.wait);
  auto popups = PopupManagerPelar::Instance();
  if (popups && !notice.text.empty()) popups->ShowTextNotifiToast(notice.text, true, notice.seconds, notice.delay);
}
