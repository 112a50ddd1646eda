#include "game/events/event_exchanges.h"

#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"

COMPONENT(PanelExchange)
COMPONENT(ElementExchange)
COMPONENT(ExchangeRewardByEventItem)

void ElementExchange::CreateItem(const std::string& rewardName, int32_t rewardAmount, int32_t quantity,
                                 int32_t requirement, const std::string& eventName, int32_t index) {
  eventItem = EnumFrom<EventItemType>(eventName);
  this->rewardName = rewardName;
  this->rewardAmount = rewardAmount;
  this->quantity = quantity;
  this->requirement = requirement;
  this->index = index;
  Refresh();
}

void ElementExchange::Refresh() {
  ShowOffer([](int32_t number) { return std::to_string(number); });
  lQuantity->SetText(std::to_string(usedTime()) + "/" + std::to_string(quantity));
}

void ElementExchange::OnClickBtnExchange() {
  SoundManager::PlayClickButton();
  if (usedTime() >= quantity) return EventRewards::Refuse(ScriptLocalization::no_available_exchange());
  EventResource resource{eventItem};
  resource.Trade(requirement, {reward()}, "Event_" + resource.name(),
                 [&] { VuroCacheGame::SetExchangeUsedTimesOfEvent(resource.name(), index, usedTime() + 1); });
  Refresh();
}

void ExchangeRewardByEventItem::OnCreated() {
  OnChangeRewardAmount();
  OnChangeEventItemAmount();
}

void ExchangeRewardByEventItem::OnClickBtnExchange() {
  SoundManager::PlayClickButton();
  if (rewardType == Reward::PopupKind::unknown)
    return EventRewards::Refuse(ScriptLocalization::no_available_exchange());
  EventResource resource{eventItemType};
  resource.Trade(eventItemAmount, {Reward::OfPopupKind(rewardType, rewardAmount)}, "Event_" + resource.name());
}
