/*
 * Describes a match as nested records: the room lists its players directly at first and later by
 * team, and each player's entry joins the optional server record to the state, score and stake of
 * this match.
 */
#pragma once
#include "game/net/records/player.h"

// The records of a room of two against two.

struct CoopPvPPlayerData {
  static constexpr int32_t STATE_WAITING = 1, STATE_LOADING = 2, STATE_READY = 3, STATE_OUT = 4, STATE_END = 5;
  // Starts at 0, which is none of the states above, so an entry whose state was never set can be
  // told from a waiting one.
  int32_t state = 0;
  int32_t score = 0, scoreBonus = 0;
  int32_t seasonScoreRewards = 0;  // what the match adds to the season's score
  int32_t goldBet = 0, spaceship = 0;
  int32_t waveCacheIndex = 1;
  std::string waveCacheData;
  // May be empty, so test it before reading the name or record.
  std::optional<Mp::Pvp::Player> player;
  FIELDS(STATE_WAITING, STATE_LOADING, STATE_READY, STATE_OUT, STATE_END, state, score, scoreBonus, seasonScoreRewards,
         goldBet, spaceship, waveCacheIndex, waveCacheData, player)
};

struct CoopPvPTeamData {
  int32_t index = 0;
  std::vector<CoopPvPPlayerData> members;
  int32_t score = 0;
  static constexpr int32_t WIN = 1, LOSE = -1, DRAWN = 0;
  // Since DRAWN is 0 and the default, a team without a result yet reads as a draw; check the
  // room's state first.
  int32_t result = DRAWN;
  FIELDS(index, members, score, WIN, LOSE, DRAWN, result)
};

struct CoopPvPRoomData {
  static constexpr int32_t MAX_MEMBER = 4;
  std::string id;
  static constexpr int32_t WAIT_FOR_MATCHING = 0, WAIT_FOR_READY = 1, START = 2, END = 3, DESTROY = 4;
  int32_t state = WAIT_FOR_MATCHING;
  int32_t playTime = 0;                    // seconds
  int64_t remainTime = 0;                  // only for the server
  std::vector<CoopPvPPlayerData> players;  // while matching
  std::vector<CoopPvPTeamData> teams;      // once the room is full
  int32_t waveCacheIndex = 0;
  std::string waveCacheData;
  FIELDS(MAX_MEMBER, id, WAIT_FOR_MATCHING, WAIT_FOR_READY, START, END, DESTROY, state, playTime, remainTime, players,
         teams, waveCacheIndex, waveCacheData)
};
