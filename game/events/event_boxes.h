#pragma once
#include "game/events/event_resource.h"
#include "game/rewards/prize_grid.h"
#include "game/state/sheets.h"

// One of the three boxes that an event sells, by its number from 1.
struct EventBox {
  int32_t number;

  const std::map<int32_t, EventBoxRow>& Rows() const;
  int32_t RewardCount() const { return number + 2; }
  // The row for a roll from 0 to 100; the first one if the odds add up to less than the roll.
  const EventBoxRow& RowFor(float roll) const;
  // Each reward is drawn by itself, so a row may come more than once.
  std::vector<Reward> Draw() const;
};

// Lists every reward that an event box can hold.
class PanelRewardsInfoEvent : public PrizeGrid {
 public:
  void ShowBox1RewardsInfo() { Show({1}); }
  void ShowBox2RewardsInfo() { Show({2}); }
  void ShowBox3RewardsInfo() { Show({3}); }

 private:
  void Show(EventBox box);
};

// Sells the three boxes for the event's resource.
class PanelBoxExchangeEvent : public Behaviour {
 public:
  void OnClickBtnExchangeBox1() { Buy({1}, box1Price); }
  void OnClickBtnExchangeBox2() { Buy({2}, box2Price); }
  void OnClickBtnExchangeBox3() { Buy({3}, box3Price); }
  void ShowBox1PanelRewardsInfo() { panelRewardsInfoEvent->ShowBox1RewardsInfo(); }
  void ShowBox2PanelRewardsInfo() { panelRewardsInfoEvent->ShowBox2RewardsInfo(); }
  void ShowBox3PanelRewardsInfo() { panelRewardsInfoEvent->ShowBox3RewardsInfo(); }
  void OnChangeBox1Price() { lBox1Price->SetText(std::to_string(box1Price)); }
  void OnChangeBox2Price() { lBox2Price->SetText(std::to_string(box2Price)); }
  void OnChangeBox3Price() { lBox3Price->SetText(std::to_string(box3Price)); }

  void OnCreated() override;

 private:
  void Buy(EventBox box, int32_t price);

  int32_t box1Price = 1200, box2Price = 1200, box3Price = 1200;
  EventItemType eventItemType = EventItemType::IceCream_4_2019;
  Ref<Label> lBox1Des, lBox2Des, lBox3Des, lBox1Price, lBox2Price, lBox3Price;
  Ref<PanelRewardsInfoEvent> panelRewardsInfoEvent;

  FIELDS(box1Price, box2Price, box3Price, eventItemType, lBox1Des, lBox2Des, lBox3Des, lBox1Price, lBox2Price,
         lBox3Price, panelRewardsInfoEvent)
  OPERATIONS(OnClickBtnExchangeBox1, OnClickBtnExchangeBox2, OnClickBtnExchangeBox3, ShowBox1PanelRewardsInfo,
             ShowBox2PanelRewardsInfo, ShowBox3PanelRewardsInfo)
};
