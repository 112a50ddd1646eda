#pragma once
#include "game/events/event_resource.h"
#include "game/events/event_reward_row.h"

// Marks the panel that holds exchange rows.
class PanelExchange : public Behaviour {};

// A row that trades an event's resource for a reward, a limited number of times. A layout either sets its fields or
// leaves them to CreateItem.
class ElementExchange : public EventRewardRow {
 public:
  // eventName is the name of the resource that is spent.
  void CreateItem(const std::string& rewardName, int32_t rewardAmount, int32_t quantity, int32_t requirement,
                  const std::string& eventName, int32_t index);
  void OnClickBtnExchange();

  void OnEnabled() override { Refresh(); }

 private:
  int32_t usedTime() const { return VuroCacheGame::GetExchangeUsedTimesOfEvent(EnumText(eventItem), index); }
  void Refresh();

  Ref<Label> lQuantity;
  int32_t quantity = 0;  // how often it can be used
  EventItemType eventItem = EventItemType::IceCream_4_2019;

  FIELDS_AND(EventRewardRow, lQuantity, quantity, eventItem)
  OPERATIONS_AND(EventRewardRow, OnClickBtnExchange)
};

// A trade without a limit, set up by its layout.
class ExchangeRewardByEventItem : public Behaviour {
 public:
  void OnClickBtnExchange();
  void OnChangeRewardAmount() { lRewardAmount->SetText("+" + std::to_string(rewardAmount)); }
  void OnChangeEventItemAmount() { lEventItemAmount->SetText(std::to_string(eventItemAmount)); }

  void OnCreated() override;

 private:
  Reward::PopupKind rewardType = Reward::PopupKind::unknown;
  int32_t rewardAmount = 0;
  EventItemType eventItemType = EventItemType::IceCream_4_2019;
  int32_t eventItemAmount = 0;
  Ref<Label> lRewardAmount, lEventItemAmount;

  FIELDS(rewardType, rewardAmount, eventItemType, eventItemAmount, lRewardAmount, lEventItemAmount)
  OPERATIONS(OnClickBtnExchange)
};
