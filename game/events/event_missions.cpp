#include "game/events/event_missions.h"

#include "game/frame/game_context.h"

// The daily limits are reached by ten levels, all four quest chests, thirty gold boxes and ten gem boxes.
static int32_t IceCreamFor(EventMissions::Mission mission) {
  using enum EventMissions::Mission;
  switch (mission) {
    case Campaign: return 40;
    case DailyQuest: return 50;
    case GoldChest: return 20;
    case DiamondChest: return 60;
  }
  return 0;
}

void EventMissions::Credit(Mission mission, int32_t times) {
  VuroCacheGame::UpdateIsInEvent(GameContext::EVENT_SUMMER_HOLIDAY_2019);
  if (!VuroCacheGame::IsInEvent(GameContext::EVENT_SUMMER_HOLIDAY_2019)) return;
  VuroCacheGame::AddEventMissionCollected(int32_t(mission), times * IceCreamFor(mission));
}
