#include "game/state/vip_bonus_value.h"

#include <initializer_list>
#include <utility>

#include "game/frame/game_context.h"
#include "game/state/cache_pvp.h"

void VipBonusValue::GetVipBonusValue() {
  // Each bonus is a list of steps: from this level on, this value.
  auto set = [level = CachePvp::myVip()]<class T>(T& bonus, std::initializer_list<std::pair<int, T>> steps) {
    for (auto [from, value] : steps) {
      if (level >= from) bonus = value;
    }
  };
  set(ticketLuckyWheel, {{0, 0}, {2, 1}});
  set(itemLife, {{0, 0}, {1, 1}});
  set(itemPowerUp, {{0, 0}, {1, 1}});
  set(itemSkill, {{0, 0}, {3, 1}});
  set(damePlaneRate, {{0, 0.f}, {4, 0.02f}, {6, 0.05f}, {8, 0.1f}, {11, 0.15f}, {13, 0.2f}});
  set(dameDroneRate, {{0, 0.f}, {5, 0.05f}, {7, 0.1f}, {9, 0.15f}, {13, 0.2f}, {14, 0.3f}});
  set(dameWingRate, {{0, 0.f}, {12, 0.05f}, {14, 0.1f}});
  set(useSkillAirCraftBonus, {{0, 0}, {6, 1}});
  set(useSkillWingBonus, {{0, 0}, {11, 1}, {15, 2}});
  set(itempPowerUpDrop, {{0, 0}, {8, 1}, {12, 2}});
  set(useBackUpAircraft, {{0, 0}, {4, 1}, {8, 2}});
  set(goldDropChangeRate, {{0, 0.f}, {1, 0.3f}, {3, 0.6f}, {5, 1.f}});
  set(rewardsDailyTask, {{0, 0}, {10, 1}});
  set(thirtyDaysBonus, {{0, 1.f}, {5, 1.3f}});
  set(SmallGoldCost, {{0, 10000}, {2, 9500}, {9, 9000}});
  set(BigGoldCost, {{0, 90000}, {2, 85500}, {9, 81000}});
  set(SmallGemCost, {{0, 30}, {7, 28}, {11, 26}});
  set(BigGemCost, {{0, 270}, {7, 256}, {11, 243}});
  set(timeBonusVip, {{0, 0}, {12, 30}, {14, 45}, {15, 60}});
  GameContext::CALLING_BACKUP_TIMES = 1 + useBackUpAircraft;
}
