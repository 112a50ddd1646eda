#pragma once
#include "engine/ui/sprite.h"
#include "game/player/craft_animations.h"
#include "game/shop/offer_view.h"

// A popup for one sale that a server's notice opens. The offer stays until the next push.
class PushedSale : public OfferView {
 public:
  void Btn_Buy_InApp() { Buy(); }
  void Btn_Back();

 protected:
  virtual void Close() = 0;
  void CloseWithoutPrice();
  void OnPurchaseSuccessed(const std::string& productName) override;

  Ref<SceneObject> buttonBuyObj;  // hidden after the purchase; none for a sale that can be bought again

  FIELDS(buttonBuyObj)
  OPERATIONS(Btn_Buy_InApp, Btn_Back)
};

// One of the shop's gold or gem packs, doubled.
class PopupPushSaleGoldGem : public PushedSale {
 public:
  static constexpr const char *TYPE_SHOW_GOLD = "gold", *TYPE_SHOW_GEM = "gem";
  static constexpr const char *NAME_SPRITE_GOLD = "icon_coin_home", *NAME_SPRITE_GEM = "icon_gem_home";

  // Closes the popup when there is no such pack, or no price for it.
  void ShowDataStart(const std::string& typeShow, int32_t indexPackShow);

 private:
  void Close() override;

  Ref<Label> namePack, valueBeforeSale, valueSaleGet;
  Ref<UISprite> sItemShow, sGemGold, shine;

  FIELDS_AND(PushedSale, namePack, valueBeforeSale, valueSaleGet, sItemShow, sGemGold, shine)
};

// A ship at level 60, at its full price or at 25 or 50 per cent off.
class PopupPushAircraft : public PushedSale {
 public:
  void SetDataStart(const Offer& sale, int32_t percentSale);

 private:
  void Close() override;
  void OnPurchaseSuccessed(const std::string& productName) override;

  Ref<Label> lNumPercentSale, lNameAircraft, lLevelAircraft, lPriceOrigi;
  Ref<SceneObject> percentSaleObj, vipPoint;
  Ref<AircraftAnimations> aircraftAnimationsScript;

  FIELDS_AND(PushedSale, lNumPercentSale, lNameAircraft, lLevelAircraft, lPriceOrigi, percentSaleObj, vipPoint,
             aircraftAnimationsScript)
};

class PopupPushInfinityPack : public PushedSale {
 public:
  void Btn_InApp_InfinityPack() { Buy(); }
  OPERATIONS_AND(PushedSale, Btn_InApp_InfinityPack)

  void OnEnabled() override;
  void OnFirstFrame() override { CloseWithoutPrice(); }

 private:
  void Close() override;
};

// Twice the tickets that the lucky wheel sells for the same price.
class PopupPushTicket : public PushedSale {
 public:
  void Btn_InApp_Ticket() { Buy(); }
  OPERATIONS_AND(PushedSale, Btn_InApp_Ticket)

  void OnEnabled() override;
  void OnFirstFrame() override { CloseWithoutPrice(); }

 private:
  void Close() override;
};
