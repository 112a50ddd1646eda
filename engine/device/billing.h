#pragma once
#include <string>

#include "engine/object/event.h"

// Something that the device's store sells, at the price of the player's country.
struct StoreProduct {
  std::string name, title;
  double price = 0;
  std::string priceText, currency;  // "$4.99", "USD"
  bool permanent = false;           // the store remembers that it was bought, and restores it

  FIELDS(name, title, price, permanent)
};

// The store's proof of one purchase.
struct Receipt {
  std::string product;  // its name in the catalogue
  std::string order;    // what the game passed to Billing::Purchase
  std::string productID, transactionID, packageName, purchaseToken, purchaseDate;
  bool restored = false;  // an earlier purchase that Billing::RestorePurchases reports again

  FIELDS(product, order, productID, transactionID, packageName, purchaseToken, purchaseDate)
};

// The device's store, where real money is paid. Every answer comes in a later frame, never inside the call.
//
// The store keeps a paid purchase until the game confirms it, and delivers it again at every start until then. So the
// game saves what it granted before it confirms, and must expect to see a transaction more than once.
class Billing : public Behaviour {
 public:
  // The first call connects to the store; the connection lasts for the whole run.
  static Ref<Billing> Instance();

  // Whether `onReady` has been raised. Until then there are no products.
  virtual bool ready() const = 0;
  // None when the store isn't ready or doesn't sell it.
  virtual const StoreProduct* Find(const std::string& product) const = 0;
  // None when the player has never bought it.
  virtual const Receipt* LatestReceipt(const std::string& product) const = 0;

  // Lets the player pay. The store hands `order` back with its answer, also after a restart.
  virtual void Purchase(const std::string& product, const std::string& order) = 0;
  virtual void Confirm(const std::string& transactionID) = 0;
  // Raises `onPurchased` for each permanent product that the player owns, then `onRestored`.
  virtual void RestorePurchases() = 0;

  Event<> onReady;
  Event<const Receipt&> onPurchased;
  Event<const Receipt&> onFailed;  // failed or cancelled; only product and order are set
  Event<bool> onRestored;          // whether the restore succeeded
};
