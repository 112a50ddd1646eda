#pragma once
#include "engine/ui/sprite.h"
#include "game/shop/offer_view.h"
#include "game/state/saved_value.h"

// An offer of one ship's cards with gems. The server pushes it, and it stays on sale for 24 hours or until it is
// bought; meanwhile the pack buttons reopen it.
class PopupCardPack : public OfferView {
 public:
  static constexpr const char *CACHE_TYPE_PRICE = "TypePricePopupCardPack",
                              *CACHE_INDEX_AIRCRAFT = "IndexAircaftPopupCardPack";
  static constexpr SavedVariable TypePriceSell{CACHE_TYPE_PRICE, 5}, IndexAircraftSell{CACHE_INDEX_AIRCRAFT, 2};

  // Starts a sale. The ship is 0 for general cards, or its number, to which the server may add 10; an offer for any
  // other ship is ignored.
  void GetDataServer(int32_t typePrice, int32_t indexAircraftCard);
  // Calls `show` with the time left, every second. At the sale's end it closes the popup and takes the offer off sale.
  static Routine CountDownSale(std::function<void(const std::string& clock)> show);

  void Btn_InApp_CardPack() { BuyAt(PushedOrShop()); }
  void Btn_Back();

  void OnEnabled() override;
  void OnDisabled() override { EndServerPush(); }

 private:
  void OnPurchaseSuccessed(const std::string& productName) override;
  void SetDataStart();
  void ShowTimeLeft();

  Ref<Label> lNameCardGet, lCountdownPopupCardPack;
  Ref<UISprite> sCardGet, ship;
  Ref<SceneObject> btnBuyObj, timer;
  RoutineHandle countdown_;

  FIELDS(lNameCardGet, lCountdownPopupCardPack, sCardGet, ship, btnBuyObj, timer)
  OPERATIONS(Btn_InApp_CardPack, Btn_Back)
};
