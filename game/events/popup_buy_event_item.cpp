#include "game/events/popup_buy_event_item.h"

#include "engine/object/messages.h"
#include "game/events/event_resource.h"
#include "game/frame/sound_manager.h"
#include "game/net/event_name.h"
#include "game/shop/offers.h"

COMPONENT(PopupBuyEventItem)
COMPONENT(BuyEventItemByDollar)
COMPONENT(BuyItemByResources)

void PopupBuyEventItem::OnEnabled() {
  OnChangeResourceAmount(eventItemType);
  Messages::Listen(EventName::OnChangeEventResourceAmount, WhileEnabled(this),
                   &PopupBuyEventItem::OnChangeResourceAmount);
}

void PopupBuyEventItem::OnChangeResourceAmount(EventItemType changed) {
  if (changed != eventItemType) return;
  EventResource resource{eventItemType};
  bool accumulated = GameContext::eventType == GameContext::EventType::Accumulated;
  lTotalItem->SetText(std::to_string(accumulated ? resource.Accumulated() : resource.Balance()));
}

void PopupBuyEventItem::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  object().SetActive(false);
}

void BuyEventItemByDollar::OnCreated() {
  OnChangeItemAmount();
  std::string dollars = std::to_string(int(inappDollarPack)), productname = "inapp_event_" + dollars + "_usd";
  if (!Offers::GetPointByProductName(productname)) return;
  lVip->SetText(dollars);
  Show(Offers::EventItems(productname, eventItem, targetItemAmount));
}

void BuyEventItemByDollar::OnClickBtnBuy() { offer().product.empty() ? SoundManager::PlayClickButton() : Buy(); }
