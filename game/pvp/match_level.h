#pragma once
#include "game/levels/waves/level_manager.h"

// Builds the level of a match when its scene starts: a level manager, the wave cache on which the players have agreed,
// and its sky. The level begins with an empty wave, which lasts until the server starts the match.
class MatchLevel : public Behaviour {
 public:
  Ref<LevelManager> levelManager;

  void OnCreated() override;

 protected:
  explicit MatchLevel(int32_t type) : type_(type) {}

 private:
  int32_t type_;  // the kind of match, as CachePvp::typePVP
};

class PvPLevelManager : public MatchLevel {
 public:
  PvPLevelManager();
};
class TournamentLevelManager : public MatchLevel {
 public:
  TournamentLevelManager();
};
class PVP2v2LevelManager : public MatchLevel {
 public:
  PVP2v2LevelManager();
};
