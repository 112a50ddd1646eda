#pragma once
#include "game/net/records/player.h"

// The records of matches, tournaments and seasons.

// A reward of the tournament; its key is one of TormekMail's.
struct Item {
  int32_t key = 0;
  std::string item;
  int32_t value = 0;
  FIELDS(key, item, value)
};

// A row of the tournament's reward track.
struct MegaTournamentReward {
  int32_t win = 0;
  std::optional<Item> free, bonus;
  bool rewarded = false, bonusRewarded = false;
  FIELDS(win, free, bonus, rewarded, bonusRewarded)
};

// A player's state in the mega tournament.
struct MegaTournamentInfo {
  int64_t id = 0;
  std::string code;
  int32_t ticket = 0, maxTicket = 0, win = 0, lose = 0;
  bool unlocked = false;
  int32_t unlockBonusGem = 0, nextRewardIn = 0;
  int64_t gainDuration = 0, refillRemain = 0, startTimeRemain = 0, endTimeRemain = 0;
  std::vector<MegaTournamentReward> rewards;
  FIELDS(id, code, ticket, maxTicket, win, lose, unlocked, unlockBonusGem, nextRewardIn, gainDuration, refillRemain,
         startTimeRemain, endTimeRemain, rewards)
};

// An offer of tournament tickets for gems.
struct Ticket {
  int32_t ticket = 0, gem = 0;
  FIELDS(ticket, gem)
};

struct TournamentAchievementPvPWin {
  int32_t win = 0, maxWin = 0, current = 0;
  std::vector<int32_t> completed, rewards;
  FIELDS(win, maxWin, current, completed, rewards)
};

// A chest tier of the season of two against two.
struct PvP2vs2SeasonRewardData {
  std::string name;
  int32_t scoreWin = 0, scoreLose = 0, scoreReward = 0, gold = 0, gem = 0, wing = 0;
  FIELDS(name, scoreWin, scoreLose, scoreReward, gold, gem, wing)
};

// The season of two against two.
struct PvP2vs2TournamentInfo {
  int64_t id = 0;
  static constexpr int32_t START = 1, END = 0;
  int32_t state = END;
  int64_t startTimeRemain = 0, endTimeRemain = 0;
  std::string chestName;
  int32_t gold = 0, gem = 0, wingGeneral = 0;
  std::vector<PvP2vs2SeasonRewardData> rewards;
  FIELDS(id, START, END, state, startTimeRemain, endTimeRemain, chestName, gold, gem, wingGeneral, rewards)
};

namespace Mp::Pvp {

// One player's state and result in a room.
struct PlayerResult {
  static constexpr int32_t DIED = 1, OUT = 2, READY = 3, UNREADY = 4, EXIT = 5;
  int32_t state = 0;
  int32_t exp = 0, score = 0, scoreBonus = 0, wave = 0;
  static constexpr int32_t WIN = 1, LOSE = -1, DRAWN = 0;
  int32_t result = DRAWN;
  int32_t goldBet = 0;
  std::optional<PlayerLevel> playerLevel;  // after the match
  std::optional<MegaTournamentInfo> tournamentInfo;
  std::string datas, code, name;
  bool connected = true;
  int32_t spaceship = 0;
  std::string facebookId, appCenterId, country;
  int32_t vipPoint = 0, selectedShip = 0;
  std::vector<int32_t> listRankPlane;
  FIELDS(DIED, OUT, READY, UNREADY, EXIT, state, exp, score, scoreBonus, wave, WIN, LOSE, DRAWN, result, goldBet,
         playerLevel, tournamentInfo, datas, code, name, connected, spaceship, facebookId, appCenterId, country,
         vipPoint, selectedShip, listRankPlane)

  bool IsConnected() const { return connected; }
};

struct RoomInfo {
  static constexpr int32_t END = 2, START = 1, WAIT_FOR_READY = 0;
  std::string roomId;
  int32_t state = WAIT_FOR_READY;
  std::vector<PlayerResult> playerResults;
  int32_t map = 0;
  int64_t timeRemaining = 0;
  FIELDS(END, START, WAIT_FOR_READY, roomId, state, playerResults, map, timeRemaining)
};

}  // namespace Mp::Pvp
