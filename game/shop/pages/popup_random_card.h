#pragma once
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/net/records/shop.h"
#include "game/state/reward.h"

struct SCMyRandomShop;
struct SCRandomShopReset;

// One item of the random card shop, with its price in gems.
class ElementRandomCard : public Behaviour {
 public:
  void CreateItem(const RandomShopItem& item);
  void OnClickBtnBuy();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void OnBought(int32_t id, Reward given);
  void ShowSoldOut(bool soldOut);

  Ref<UISprite> sItem;
  Ref<Label> lName, lQuantity, lQuantitySale, lPrice;
  Ref<Button> enableBtnBuy, disableBtnBuy;
  Ref<SceneObject> saleObjects;
  RandomShopItem item_;

  FIELDS(sItem, lName, lQuantity, lQuantitySale, lPrice, enableBtnBuy, disableBtnBuy, saleObjects)
};

// The shop's page of items that the server draws for each player, with a few paid redraws and a countdown to the next
// free one. The server owns the selection; the page asks for it at every opening, after a new log-in and when the time
// is up. RandomCardOrders does the buying.
class PopupRandomCard : public Behaviour {
 public:
  void OnClickBtnReset();

  void OnEnabled() override;

 private:
  void AskForShop();
  Routine LoadShop();
  void OnMyRandomShop(const SCMyRandomShop& reply);
  void OnRandomShopReset(const SCRandomShopReset& reply);
  void ReloadShop(const RandomShop& shop);
  Routine Countdown(int64_t seconds);

  std::vector<Ref<ElementRandomCard>> elementRandomCards;
  Ref<Label> lPriceReset, lResetTime;
  Ref<SceneObject> fxLoading, canReset, cannotReset, showHideObjects;
  RandomShop randomShop;
  RoutineHandle coCountdown, loadShop_;

  FIELDS(elementRandomCards, lPriceReset, lResetTime, fxLoading, canReset, cannotReset, showHideObjects)
  OPERATIONS(OnClickBtnReset)
};
