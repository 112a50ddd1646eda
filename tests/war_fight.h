#pragma once
#include <optional>

#include "tests/scripted_server.h"

// A boss of the clan war.
struct WarBoss {
  int id;
  const char* scene;
  const char* name;   // of its template in bosses/
  int64_t hitPoints;  // two minutes' fire of the craft that its scene is made for
};
inline constexpr WarBoss kWarBosses[] = {
    {1, "LevelBoss4", "karkinos", 200'000},  {2, "LevelBoss5", "monarch", 760'000},
    {3, "LevelBoss7", "goliath", 2'600'000}, {4, "LevelBoss8", "seraph", 260'000},
    {5, "LevelBoss9", "lampyris", 540'000},  {6, "LevelBoss10", "cortex", 2'600'000},
};
// Null for any other scene.
const WarBoss* WarBossOf(const std::string& scene);

// The server's side of a fight: a war whose present boss has so much damage already, and an answer to each hit. Further
// hits on a boss that this fight has killed are answered with nothing. The game must have logged in.
class WarFight {
 public:
  WarFight(ScriptedServer& server, const WarBoss& boss, int64_t hitPoints, int64_t damage = 0);

  int64_t left;          // hit points of the boss
  int64_t credited = 0;  // damage of this fight
};

// Both, for a tool that opens the scene of a boss. Throws when the game doesn't log in.
struct WarLine {
  WarLine(Hand& hand, const WarBoss& boss);

  ScriptedServer server;
  std::optional<WarFight> fight;
};
