#pragma once
#include "game/player/craft_animations.h"
#include "game/shop/offer_view.h"

// A page of the three-pack popup: one bundle that can be bought, or earned with the panel of videos below it.
class PackPage : public OfferView {
 public:
  // The page's pack has been granted, for money or for videos.
  virtual void ShowGranted();

  void OnDisabled() override { EndServerPush(); }

 protected:
  void BuyPack() { BuyAt(PushedOrShop()); }
  void OnPurchaseSuccessed(const std::string& productName) override;
  // Shows or hides both ways to get the pack.
  void SetOnSale(bool onSale);
  // A sale can't be shown without the price that it strikes out.
  static void CloseWithoutPrice(const std::string& product);

  Ref<SceneObject> btnBuyPack, lPrice_BeforeSale, panelWatchAdsBuyPack;
  Ref<Label> discountPercent;

  FIELDS(btnBuyPack, lPrice_BeforeSale, panelWatchAdsBuyPack, discountPercent)
};

// Gold, gems and the second ship, or cards for a player who owns it. Sold once.
class PopupStarterPack : public PackPage {
 public:
  void Btn_BuyStarterPack() { BuyPack(); }

  void OnEnabled() override;
  void OnFirstFrame() override { CloseWithoutPrice("inapp_gem_20usd"); }

 private:
  Ref<SceneObject> itemAircraft, itemCardAircraft;

  FIELDS_AND(PackPage, itemAircraft, itemCardAircraft)
  OPERATIONS(Btn_BuyStarterPack)
};

// Gold, power-ups and a week of premium benefits. The week ends only when this page sees that its time is up, by the
// server's clock.
class PopupPremiumPack : public PackPage {
 public:
  static bool IsPurchased();

  void Btn_BuyPremiumPack() { BuyPack(); }
  void ResetPurchase();
  void ShowGranted() override;

  void OnEnabled() override;

 private:
  void ShowHolding(bool holds = IsPurchased());
  Routine CountDownWeek();

  Ref<SceneObject> timer;
  Ref<Label> countdownTimeText;
  RoutineHandle countdown_;

  FIELDS_AND(PackPage, timer, countdownTimeText)
  OPERATIONS(Btn_BuyPremiumPack, ResetPurchase)
};

// Gold, skill items, and a ship and a wingman that the player lacks, or cards. The server's notice lowers its price for
// the rest of the run.
class PopupVipPack : public PackPage {
 public:
  void Btn_BuyVipPack() { BuyPack(); }

  void OnEnabled() override;
  void OnFirstFrame() override { CloseWithoutPrice("inapp_vippack_beforesale"); }

 private:
  static std::string GetProductUse();
  void Get_AircraftWingman_Sale();

  Ref<AircraftAnimations> animAircraftSale;
  Ref<WingmanAnimations> animWingmanSale;
  Ref<SceneObject> sCardWingman, sCardWing;
  Ref<Label> about, lAircraftSale, lWingmanSale;

  FIELDS_AND(PackPage, animAircraftSale, animWingmanSale, sCardWingman, sCardWing, about, lAircraftSale, lWingmanSale)
  OPERATIONS(Btn_BuyVipPack)
};
