#include "game/pvp/team_match.h"

#include <algorithm>

#include "game/frame/numbers.h"
#include "game/net/connect_manager.h"
#include "game/net/coop_messages.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/pvp/popup_find_2v2.h"
#include "game/pvp/pvp_ui_manager.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/purse.h"
#include "game/state/pvp_data_helper.h"
#include "game/state/save_together.h"
#include "game/state/vuro_cache_game.h"

std::shared_ptr<const CoopPvPRoomData> TeamMatch::result;
static const bool resultIsReset = AccountMemory::Register(TeamMatch::result);

namespace {

constexpr const char* kReason = "pvp2v2";  // of what the match does to the gold

int32_t CodeOf(const CoopPvPPlayerData& member) {
  return member.player ? ParseNumber<int32_t>(member.player->code).value_or(0) : 0;
}

// Two teams of two players with codes that datagrams can carry.
bool IsSound(const CoopPvPRoomData& room) {
  return room.teams.size() == 2 && std::ranges::all_of(room.teams, [](const CoopPvPTeamData& team) {
           return team.members.size() == 2 &&
                  std::ranges::all_of(team.members, [](const auto& each) { return CodeOf(each) > 0; });
         });
}

// Finds the player, the teammate and the opponents. Returns false if the player isn't in the room.
bool FindPlayers(const CoopPvPRoomData& room) {
  if (!IsSound(room)) return false;
  for (int32_t team = 0; team < 2; ++team) {
    for (int32_t place = 0; place < 2; ++place) {
      const auto& members = room.teams[size_t(team)].members;
      if (members[size_t(place)].player->code != CachePvp::Code()) continue;
      CachePvp::myTeamIndex = team;
      CachePvp::myIndex = place;
      CachePvp::myTeammateIndex = 1 - place;
      const CoopPvPPlayerData& mate = members[size_t(1 - place)];
      CachePvp::MyTeamate = *mate.player;
      CachePvp::MyTeammateCode = CodeOf(mate);
      const auto& others = room.teams[size_t(1 - team)].members;
      CachePvp::listPlayers2v2 = {*members[size_t(place)].player, *mate.player, *others[0].player, *others[1].player};
      CachePvp::dictionaryPlayers2v2.clear();
      for (const Mp::Pvp::Player& each : CachePvp::listPlayers2v2)
        CachePvp::dictionaryPlayers2v2[ParseNumber<int64_t>(each.code).value_or(0)] = each;
      return true;
    }
  }
  return false;
}

void AddGold(int64_t amount) {
  if (amount != 0) SaveTogether([&] { Purse::Add(Purse::Gold, amount, kReason, kReason); });
}

void Settle(const CoopPvPRoomData& room) {
  const int64_t stake = Match::Taken(TeamMatch::MySelf(room).goldBet);
  const int32_t outcome = TeamMatch::MyTeam(room).result;
  TeamMatch::result = std::make_shared<const CoopPvPRoomData>(room);
  if (!Match::Close()) return;
  if (outcome == CoopPvPTeamData::WIN) AddGold(2 * stake);
  if (outcome == CoopPvPTeamData::DRAWN) AddGold(stake);
}

}  // namespace

const CoopPvPTeamData& TeamMatch::MyTeam(const CoopPvPRoomData& room) {
  return room.teams.at(size_t(CachePvp::myTeamIndex));
}
const CoopPvPPlayerData& TeamMatch::MySelf(const CoopPvPRoomData& room) {
  return MyTeam(room).members.at(size_t(CachePvp::myIndex));
}

bool TeamMatch::IsReadyToLoad() {
  const auto& message = CachePvp::coopPvPRoomInfo;
  return message && message->data && message->data->state == CoopPvPRoomData::WAIT_FOR_READY &&
         Match::IsIn(message->data->id) && FindPlayers(*message->data);
}

void TeamMatch::Forget() {
  if (std::exchange(CachePvp::coopPvPRoomInfo, nullptr)) ConnectManager::StopCountDown();
}

// The room that fills for the player, as far as it is known.
static const CoopPvPRoomData* FillingRoom() {
  const auto& message = CachePvp::coopPvPRoomInfo;
  const bool fills = message && message->data && message->data->state <= CoopPvPRoomData::WAIT_FOR_READY;
  return fills ? &*message->data : nullptr;
}

void TeamMatch::Search() {
  CSCoopPvPMatching(VuroCacheGame::GetBettingAmountPvP2v2(), CacheGame::GetSpaceShipUserSelected()).Send();
}

void TeamMatch::LeaveSearch() {
  CSCoopPvPStopMatching{}.Send();
  const CoopPvPRoomData* room = FillingRoom();
  Match::Forfeit(room ? room->id : "");
}

// The server may put players from one room that fills into another. It names them once that is full.
bool TeamMatch::IsMeant(const CoopPvPRoomData& room) {
  using Room = CoopPvPRoomData;
  if (Match::IsOn()) return Match::IsPair() && Match::IsIn(room.id);
  if (room.state == Room::END) return Match::IsPair() && Match::CanBeRuled(room.id);
  if (LevelFlow::IsFighting() || !Match::IsAwaited() || Match::HasLeft(room.id)) return false;
  const Room* filling = FillingRoom();
  if (room.state == Room::DESTROY) return filling && filling->id == room.id;
  if (room.state == Room::START) return false;
  return !filling || filling->id == room.id || (room.state == Room::WAIT_FOR_READY && FindPlayers(room));
}

void TeamMatch::Take(CoopPvPRoomData room) {
  using Room = CoopPvPRoomData;
  const bool isPlayed = room.state == Room::START || room.state == Room::END;
  CachePvp::PlayTime = room.playTime;
  if ((isPlayed || room.state == Room::WAIT_FOR_READY) && !FindPlayers(room)) room.state = Room::DESTROY;
  switch (room.state) {
    case Room::WAIT_FOR_MATCHING: break;
    case Room::WAIT_FOR_READY:
      if (!Match::OpenPair(room.id)) return;
      PvPDataHelper::TakeAgreed(MatchKind::kPair, room.waveCacheIndex, room.waveCacheData);
      ConnectManager::StartCountDown();
      // It may come before the answer that leads to the search.
      if (Ref<PvPUIManager> lobby = PvPUIManager::Instance(); !lobby || !lobby->popupFind2v2->isActive())
        PopupManager::Instance()->GoTo2v2();
      break;
    case Room::START:
      if (!Match::Begin(MySelf(room).goldBet)) return;
      AddGold(-Match::Taken(MySelf(room).goldBet));
      ConnectManager::StopCountDown();
      break;
    case Room::END: Settle(room); break;
    case Room::DESTROY:
      ConnectManager::StopCountDown();
      Match::Forfeit();
      break;
    default: return;
  }
  OnRoom(room);
}
