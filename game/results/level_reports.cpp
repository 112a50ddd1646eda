// Passes on to the server what a level has to tell it.

#include "game/levels/level_news.h"
#include "game/net/clan_war_messages.h"
#include "game/net/report_messages.h"
#include "game/state/cache_pvp.h"

static void ReportLevels() {
  LevelNews::OnOpened.Add([] {
    if (CachePvp::isConnectServer) CSSceneLoaded{.sceneIndex = CSSceneLoaded::SCENE_GAMEPLAY}.Send();
  });
  LevelNews::OnDiedAtBoss.Add([] {
    if (CachePvp::clanWarStartKillBoss) CSClanWarPlayerDiedWhenKillBoss{}.Send();
  });
  LevelNews::OnEnded.Add([](const LevelNews::End& end) {
    CachePvp::LogEndLevel(end.level, end.won, end.seconds, end.difficulty, end.stars);
  });
}
AT_START(ReportLevels)
