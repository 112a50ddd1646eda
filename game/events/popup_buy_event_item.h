#pragma once
#include "game/shop/offer_view.h"
#include "game/state/resource_type.h"
#include "game/state/vuro_cache_game.h"

// Sells an event's resource for money, and shows how much of it the player has.
class PopupBuyEventItem : public Behaviour {
 public:
  void OnClickBtnBack();
  void OnEnabled() override;

 private:
  void OnChangeResourceAmount(EventItemType changed);

  EventItemType eventItemType = EventItemType::IceCream_4_2019;
  Ref<Label> lTotalItem;

  FIELDS(eventItemType, lTotalItem)
  OPERATIONS(OnClickBtnBack)
};

// One offer of an event's resource, at a price tier. It only starts the purchase; IAPCallbackManager grants it.
class BuyEventItemByDollar : public OfferView {
 public:
  // The value is the price in dollars, and the VIP points. The store has no product for 2 and 100.
  // clang-format off
  enum class InappDollarPack {
    Dollar_1 = 1, Dollar_2 = 2, Dollar_5 = 5, Dollar_10 = 10, Dollar_20 = 20, Dollar_50 = 50, Dollar_100 = 100
  };
  // clang-format on

  void OnClickBtnBuy();
  void OnChangeInappDollarPack() { lVip->SetText("+" + std::to_string(int(inappDollarPack))); }
  void OnChangeItemAmount() { lItemAmount->SetText("+" + std::to_string(targetItemAmount)); }

  void OnCreated() override;

 private:
  EventItemType eventItem = EventItemType::Circuit_7_2019;
  InappDollarPack inappDollarPack = InappDollarPack::Dollar_1;
  int32_t targetItemAmount = 0;
  Ref<Label> lItemAmount, lVip;

  FIELDS(eventItem, inappDollarPack, targetItemAmount, lItemAmount, lVip)
  OPERATIONS(OnClickBtnBuy, OnChangeInappDollarPack, OnChangeItemAmount)
};

// A buy button priced in gold, gems, cards or energy. No event sells its resource that way, so it does nothing.
class BuyItemByResources : public Behaviour {
 public:
  void OnClickBtnBuy() {}

 private:
  ResourceType resourceType = ResourceType::None;

  FIELDS(resourceType)
  OPERATIONS(OnClickBtnBuy)
};
