#include "game/pvp/match.h"

#include <algorithm>

#include "game/ads/firebase_log_vexnor.h"
#include "game/net/records/match.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/purse.h"
#include "game/state/save_together.h"
#include "game/state/vuro_cache_game.h"

using Mp::Pvp::PlayerResult;

Mp::Pvp::PlayerLevel Match::rankBefore;
static const bool rankIsReset = AccountMemory::Register(Match::rankBefore);

bool Match::Open(const std::string& roomId) {
  if (!roomId.empty() && roomId == room) return false;
  room = roomId;
  stage = Stage::Open;
  CachePvp::MyResult.reset();
  CachePvp::OpponentResult.reset();
  return true;
}

bool Match::Begin() {
  if (stage != Stage::Open) return false;
  stage = Stage::Started;
  return true;
}

bool Match::Start() {
  if (!Begin()) return false;
  int32_t stake = VuroCacheGame::GetBettingAmountPvP();
  if (stake <= 0) return true;
  SaveTogether([&] { Purse::Add(Purse::Gold, -stake, FirebaseLogVexnor::PvP_why, FirebaseLogVexnor::Unknown_why); });
  FirebaseLogVexnor::LogGoldOut(stake, FirebaseLogVexnor::PvP_why, "");
  return true;
}

// The opponent's record is from before the match.
static void CountForOpponent() {
  if (!CachePvp::Opponent || !CachePvp::OpponentResult) return;
  CachePvp::Opponent->win += CachePvp::OpponentResult->result == PlayerResult::WIN;
  CachePvp::Opponent->lose += CachePvp::OpponentResult->result == PlayerResult::LOSE;
}

void Match::Settle() {
  if (!IsOn()) return;
  const bool hasStaked = Close();
  rankBefore = CachePvp::PlayerLevel;
  CountForOpponent();
  SaveTogether([&] {
    using enum GameContext::TypeItemDailyQuest;
    CacheGame::Count({PlayPvpEasy, PlayPvpHard}, 1);
    if (!CachePvp::MyResult) return;
    const PlayerResult& result = *CachePvp::MyResult;
    if (result.result == PlayerResult::WIN) CacheGame::Count({WinPvpEasy, WinPvpHard}, 1);
    int64_t stakes = result.result == PlayerResult::WIN ? 2 : result.result == PlayerResult::DRAWN ? 1 : 0;
    int64_t payout = hasStaked ? stakes * std::max(result.goldBet, 0) : 0;
    if (payout == 0) return;
    Purse::Add(Purse::Gold, payout, FirebaseLogVexnor::PvP_why, FirebaseLogVexnor::Unknown_why);
    FirebaseLogVexnor::LogGoldIn(stakes * VuroCacheGame::GetBettingAmountPvP(), FirebaseLogVexnor::PvP_why, "");
  });
}
