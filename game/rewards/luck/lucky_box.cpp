#include "game/rewards/luck/lucky_box.h"

#include "engine/data/odds.h"
#include "engine/data/random.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/events/event_missions.h"
#include "game/state/save_together.h"
#include "game/state/vip_bonus_value.h"

const std::map<int32_t, LuckyBoxRow>& LuckyBox::Rows() const {
  return currency == Purse::Gold ? LuckyBoxGoldSheet::GetDictionary() : LuckyBoxGemSheet::GetDictionary();
}

int32_t LuckyBox::Price(int count) const {
  if (currency == Purse::Gold) return count == 1 ? VipBonusValue::SmallGoldCost : VipBonusValue::BigGoldCost;
  return count == 1 ? VipBonusValue::SmallGemCost : VipBonusValue::BigGemCost;
}

const LuckyBoxRow& LuckyBox::RowFor(float roll) const {
  auto drawn = DrawByOdds(Rows(), roll, [](const auto& row) { return row.second.total_percent; });
  return drawn == Rows().end() ? Rows().begin()->second : drawn->second;
}

std::vector<LuckyBox::Prize> LuckyBox::Open(int count, int32_t price) const {
  constexpr const char* kWhy = FirebaseLogVexnor::MysticChest_why;
  std::vector<Prize> prizes;
  SaveTogether([&] {
    if (price != 0 && !Purse::Pay(currency, price, kWhy, "unknown")) return;
    for (int box = 0; box < count; ++box) {
      const LuckyBoxRow& row = RowFor(Random::Between(0, 100));
      prizes.push_back({Reward(row.name, row.amount).Grant(kWhy, Reward::Shown::Later), row.valuable == 1});
    }
    using enum EventMissions::Mission;
    EventMissions::Credit(currency == Purse::Gold ? GoldChest : DiamondChest, count);
  });
  return prizes;
}
