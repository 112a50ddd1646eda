#pragma once
#include "engine/device/billing.h"
#include "game/frame/singleton.h"
#include "game/shop/offer.h"

// Every purchase for real money goes through here: it saves the offer, asks the store, grants the goods and the VIP
// points, and reports the purchase. Pages only start purchases, and refresh when OnPurchaseSuccessed is raised:
//
//   IAPCallbackManager::Instance()->BuyProduct("inapp_luckywheel", WherePurchase::shop, "");
//   IAPCallbackManager::Instance()->OnPurchaseSuccessed.Add(WhileEnabled(this), [this](auto&) { Refresh(); });
//
// A paid purchase is granted exactly once, whenever the store delivers it and however often (see PurchaseLedger).
class IAPCallbackManager : public PersistentSingleton<IAPCallbackManager> {
 public:
  using WherePurchase = ::WherePurchase;

  // Starts the purchase, unless the store isn't ready or another one was started within the last half second.
  void Buy(const Offer& offer);
  // The same with the product's ordinary offer.
  void BuyProduct(const std::string& productName, WherePurchase wherePurchase, const std::string& nameItemBuy);

  // Shows the toast in whichever scene is active when its wait is over.
  void ShowNotifiComplete(const Offer::Notice& notice) { Start(ShowAfterWait(notice)); }

  // With the product's name. Its goods have been granted, its VIP points not yet.
  Event<const std::string&> OnPurchaseSuccessed;

  // From 8 s after the store has connected.
  bool isReadyReadReceipt = false;
  // Set by a server's notice that opens a pack; the pack's page reports it as the place and clears it when it closes.
  bool isServerPush = false;

  void OnCreated() override;
  void OnFrame() override { HandleReceipts(); }

 private:
  void OnIAPInitSuccessed();
  Routine WaitForReadyReadReceipt();
  Routine RestoreMemberships();
  Routine WaitForClickBtnPurchase();
  Routine ShowAfterWait(Offer::Notice notice);

  void PurchaseCompletedHandler(const Receipt& receipt);
  void PurchaseFailedHandler(const Receipt& receipt);
  void HandleReceipts();
  void ReadGooglePlayReceipt(const Receipt& receipt);
  void Grant(const Receipt& receipt);
  void Report(const Receipt& receipt, const Offer& offer);

  bool isClickBtnPurchase = false;
  std::vector<Receipt> waiting_;  // paid, and not handled yet
};

// Covers the screen while the store is asked, for 10 s at most, so that a second tap doesn't buy again. The depth of
// its panel keeps it in front of popups that open meanwhile.
class PopupLoadingPurchase : public Behaviour {
 public:
  void OnEnabled() override { Start(WaitForHide()); }

 private:
  Routine WaitForHide();
};
