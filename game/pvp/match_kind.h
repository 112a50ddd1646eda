#pragma once
#include "game/frame/game_context.h"
#include "game/levels/waves/match_cache.h"

namespace Mp::Pvp {
struct PlayerLevel;
}

// A kind of online match. CachePvp::typePVP is the number of its row; any other number means the tournament.
struct MatchKind {
  enum Type : int32_t { kDuel, kTournament, kPair };

  const char* scene;  // of its level
  GameContext::ModeGamePlay mode;
  const char* lobby;                      // the scene to which its players return
  const char* caches;                     // the rows of its wave caches
  int32_t (*ship)();                      // the ship that the player enters with
  const Mp::Pvp::PlayerLevel* (*rank)();  // the player's rank that chooses among the caches; none: the first one
  bool lendsShips;                        // everybody flies a ship of the top rank

  static const MatchKind& Of(int32_t type);
  static const MatchKind& Now();

  // The wave cache with this number. The number may come from another player; one that doesn't exist means the first.
  const MatchCache& Cache(int32_t index) const;
};
