#pragma once
#include "engine/ui/label.h"
#include "game/shop/offer.h"

// A tile or page that shows one offer and can buy it. It fills the OfferLabels below it, again when the store's prices
// arrive. With a `product` in its data it shows that product's ordinary offer by itself.
class OfferView : public Behaviour {
 public:
  const Offer& offer() const { return offer_; }
  void Show(Offer offer);

  // Both play the click sound. The second reports a place other than the offer's own.
  void Buy() { BuyAt(offer_.place); }
  void BuyAt(WherePurchase place);

  void OnEnabled() override;

 protected:
  // A purchase of any product has been granted while this was enabled.
  virtual void OnPurchaseSuccessed(const std::string& productName) {}

  // For pages that a server's notice can open: the place to report, and what they call when they close.
  static WherePurchase PushedOrShop();
  static void EndServerPush();
  // False while the store has never told this product's price.
  static bool HasPrice(const std::string& product);

 private:
  void FillLabels();

  std::string product;
  Offer offer_;

  FIELDS(product)
};

// Makes the label on its object show one fact of the offer in the OfferView above it.
class OfferLabel : public Behaviour {
 public:
  enum class Fact { Price, VipPoints, Amount };

  void Fill(const Offer& offer);

 private:
  Fact shows = Fact::Price;
  Good::Kind of = Good::Gold;  // whose amount
  std::string product;         // the price of this product, in place of the offer's own
  std::string prefix;
  Term term;  // a text in which the number takes the place of "%{number}"

  FIELDS(shows, of, product, prefix, term)
};

// Keeps a line through the text of the label on its object: the amount or price before a sale.
class StruckLabel : public Behaviour {
 public:
  void OnLateFrame() override { strike->SetWidth(Get<Label>()->textSize().x + 12); }

 private:
  Ref<Widget> strike;

  FIELDS(strike)
};

// The highlight of the selected tab. It brightens the tab's words while it is shown.
class TabHighlight : public Behaviour {
 public:
  void OnEnabled() override { words->SetColour(Colour::Hex(0xf2f7ff)); }
  void OnDisabled() override;

 private:
  Ref<Label> words;

  FIELDS(words)
};
