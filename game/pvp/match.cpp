#include "game/pvp/match.h"

#include <algorithm>

#include "game/ads/firebase_log_vexnor.h"
#include "game/net/login.h"
#include "game/net/records/match.h"
#include "game/pvp/match_kind.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/purse.h"
#include "game/state/save_together.h"
#include "game/state/vuro_cache_game.h"

using Mp::Pvp::PlayerResult;

Mp::Pvp::PlayerLevel Match::rankBefore;
static const bool rankIsReset = AccountMemory::Register(Match::rankBefore);

// ---- the next one

void Match::Choose(int32_t kind, std::optional<int32_t> stake) {
  if (IsOn()) return;
  CachePvp::typePVP = kind;
  if (stake) VuroCacheGame::SetBettingAmountPvP(*stake);
}

void Match::Propose(int32_t kind, int32_t stake, const std::string& other) {
  Await();
  proposed = {kind, stake, other};
}

void Match::Agree() {
  if (auto agreed = std::exchange(proposed, {})) Choose(agreed->kind, agreed->stake);
}

bool Match::HasProposedTo(const std::string& other) {
  return proposed && (other.empty() || proposed->other.empty() || other == proposed->other);
}

void Match::Await() {
  isAwaited = true;
  Withdraw();
}

// ---- its room

// It may be the room of a search that the player has left for an invitation, or for two against two.
bool Match::OpenDuel(const std::string& roomId, const std::string& opponent) {
  if (!CanOpen(roomId)) return false;
  if (HasProposedTo(opponent) && proposed->kind != MatchKind::kPair) Agree();
  Open(roomId, CachePvp::typePVP == MatchKind::kPair ? int32_t(MatchKind::kDuel) : CachePvp::typePVP);
  return true;
}

bool Match::OpenPair(const std::string& roomId) {
  if (!CanOpen(roomId)) return false;
  Open(roomId, MatchKind::kPair);
  return true;
}

void Match::Open(const std::string& roomId, int32_t kind) {
  Withdraw();
  CachePvp::typePVP = kind;
  isPair = kind == MatchKind::kPair;
  room = roomId;
  stage = Stage::Open;
  stake_ = VuroCacheGame::GetBettingAmountPvP();
  taken = 0;
  CachePvp::isRoomDestroyed = false;  // that was an earlier one
  CachePvp::MyResult.reset();
  CachePvp::OpponentResult.reset();
}

bool Match::Begin(int64_t stake) {
  if (stage != Stage::Open) return false;
  stage = Stage::Started;
  taken = std::clamp<int64_t>(stake, 0, Purse::Total(Purse::Gold));
  return true;
}

bool Match::Start() {
  if (!Begin(stake_)) return false;
  if (stake_ <= 0) return true;
  SaveTogether([] { Purse::Add(Purse::Gold, -stake_, FirebaseLogVexnor::PvP_why, FirebaseLogVexnor::Unknown_why); });
  FirebaseLogVexnor::LogGoldOut(stake_, FirebaseLogVexnor::PvP_why, "");
  return true;
}

bool Match::Close() {
  const bool hadBegun = stage == Stage::Started || stage == Stage::Overdue;
  if (CanBeRuled("")) stage = Stage::Ruled;
  isAwaited = false;
  return hadBegun;
}

void Match::Forfeit() {
  if (IsOn()) stage = Stage::Left;
  isAwaited = false;
}

void Match::Forfeit(const std::string& roomId) {
  leftRoom = roomId;
  leftLogin = Login::count;
  isAwaited = false;
}

void Match::ForgetLeftRoom() { leftRoom.clear(); }

void Match::StopWaitingForRuling() {
  if (stage != Stage::Started) return;
  stage = Stage::Overdue;
  isAwaited = false;
}

// A lost line has ended every search.
bool Match::CanBeRuled(const std::string& roomId) {
  const bool isSearching = isAwaited && CachePvp::isConnectServer;
  return (IsOn() || (stage == Stage::Overdue && !isSearching)) && IsNamed(roomId);
}

bool Match::HasLeft(const std::string& roomId) {
  const bool hasLeftMatch = stage == Stage::Left || stage == Stage::Overdue;
  const bool hasLeftSearch = leftLogin == Login::count;
  return !roomId.empty() && ((hasLeftSearch && roomId == leftRoom) || (hasLeftMatch && roomId == room));
}

// The opponent's record is from before the match.
static void CountForOpponent() {
  if (!CachePvp::Opponent || !CachePvp::OpponentResult) return;
  CachePvp::Opponent->win += CachePvp::OpponentResult->result == PlayerResult::WIN;
  CachePvp::Opponent->lose += CachePvp::OpponentResult->result == PlayerResult::LOSE;
}

void Match::Settle() {
  if (!CanBeRuled("")) return;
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
    int64_t payout = hasStaked ? stakes * Taken(result.goldBet) : 0;
    if (payout == 0) return;
    Purse::Add(Purse::Gold, payout, FirebaseLogVexnor::PvP_why, FirebaseLogVexnor::Unknown_why);
    FirebaseLogVexnor::LogGoldIn(stakes * stake_, FirebaseLogVexnor::PvP_why, "");
  });
}
