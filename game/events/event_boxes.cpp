#include "game/events/event_boxes.h"

#include "engine/data/odds.h"
#include "engine/data/random.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"

COMPONENT(PanelRewardsInfoEvent)
COMPONENT(PanelBoxExchangeEvent)

const std::map<int32_t, EventBoxRow>& EventBox::Rows() const {
  if (number == 1) return SummerHoliday_Box1Sheet::GetDictionary();
  return number == 2 ? SummerHoliday_Box2Sheet::GetDictionary() : SummerHoliday_Box3Sheet::GetDictionary();
}

const EventBoxRow& EventBox::RowFor(float roll) const {
  auto drawn = DrawByOdds(Rows(), roll, [](const auto& row) { return row.second.total_percent; });
  return drawn == Rows().end() ? Rows().begin()->second : drawn->second;
}

std::vector<Reward> EventBox::Draw() const {
  std::vector<Reward> rewards;
  for (int32_t i = 0; i < RewardCount(); ++i) {
    const EventBoxRow& row = RowFor(Random::Between(0, 100));
    rewards.emplace_back(row.name, row.amount);
  }
  return rewards;
}

void PanelRewardsInfoEvent::Show(EventBox box) {
  SoundManager::PlayClickButton();
  Open("summer_holiday_exchange_title_" + std::to_string(box.number));
  for (const auto& [index, row] : box.Rows())
    AddCell()->CreateItem(row.name, row.amount, false, true, row.event_tag == 1);
}

void PanelBoxExchangeEvent::OnCreated() {
  for (EventBox box{1}; const Ref<Label>& label : {lBox1Des, lBox2Des, lBox3Des}) {
    label->SetText(Filled(ScriptLocalization::get_amount_item(), "number", std::to_string(box.RewardCount())));
    ++box.number;
  }
  OnChangeBox1Price();
  OnChangeBox2Price();
  OnChangeBox3Price();
}

void PanelBoxExchangeEvent::Buy(EventBox box, int32_t price) {
  SoundManager::PlayClickButton();
  EventResource{eventItemType}.Trade(price, box.Draw(), FirebaseLogVexnor::Event_why);
}
