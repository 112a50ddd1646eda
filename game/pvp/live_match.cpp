#include "game/pvp/live_match.h"

#include <algorithm>

#include "game/net/records/coop.h"
#include "game/net/records/match.h"
#include "game/social/profile_card.h"
#include "game/state/cache_pvp.h"

using Mp::Pvp::PlayerResult;
using Mp::Pvp::RoomInfo;

namespace {

LiveMatch::Pilot PilotOf(const PlayerResult& result) {
  const Mp::Pvp::Player player{.code = result.code,
                               .name = result.name,
                               .country = result.country,
                               .facebookId = result.facebookId,
                               .playerLevel = result.playerLevel,
                               .vip = result.vipPoint};
  const int32_t ship = result.listRankPlane.empty() ? result.spaceship : result.selectedShip;
  return {player, ProfileCard::PictureOfShip(ship, result.listRankPlane)};
}

LiveMatch::Pilot PilotOf(const Mp::Pvp::Player& player) {
  const PlayerProfileData data = ProfileCard::SnapshotOf(player);
  const int32_t ship = data.listRankPlane.empty() ? data.selectedShip : CachePvp::HighestShip(data);
  LiveMatch::Pilot pilot{player, ProfileCard::PictureOfShip(ship, data.listRankPlane)};
  pilot.player.data.clear();
  return pilot;
}

}  // namespace

// ---- two players

LiveMatch::LiveMatch(const RoomInfo& room) : id(room.roomId) {
  const size_t players = std::min(room.playerResults.size(), sides.size());
  for (size_t i = 0; i < players; ++i) sides[i].pilots[0] = PilotOf(room.playerResults[i]);
  Update(room);
  // At first the scores show without their bonus.
  for (size_t i = 0; i < players; ++i) sides[i].score = room.playerResults[i].score;
}

void LiveMatch::Update(const RoomInfo& room) {
  isOver = room.state == RoomInfo::END;
  isDraw = false;
  secondsLeft = room.timeRemaining;
  for (Side& side : sides) side.hasWon = side.pilots[0].hasLeft = false;
  for (const PlayerResult& result : room.playerResults) UpdatePlayer(result);
}

void LiveMatch::UpdatePlayer(const PlayerResult& result) {
  for (Side& side : sides) {
    if (side.pilots[0].player.code != result.code) continue;
    side.score = int64_t(result.score) + result.scoreBonus;
    if (!isOver) continue;
    side.hasWon = result.result == PlayerResult::WIN;
    side.pilots[0].hasLeft = result.result == PlayerResult::LOSE && result.state == PlayerResult::OUT;
    isDraw = result.result == PlayerResult::DRAWN && (isDraw || &side == &sides[0]);
  }
}

// ---- two teams

LiveMatch::LiveMatch(const CoopPvPRoomData& room) : id(room.id) {
  for (size_t t = 0; t < std::min(room.teams.size(), sides.size()); ++t) {
    const auto& members = room.teams[t].members;
    for (size_t i = 0; i < std::min(members.size(), sides[t].pilots.size()); ++i)
      if (members[i].player) sides[t].pilots[i] = PilotOf(*members[i].player);
  }
  Update(room);
}

void LiveMatch::Update(const CoopPvPRoomData& room) {
  isOver = room.state == CoopPvPRoomData::END;
  secondsLeft = room.remainTime;
  for (size_t t = 0; t < std::min(room.teams.size(), sides.size()); ++t) {
    const CoopPvPTeamData& team = room.teams[t];
    sides[t].score = team.score;
    sides[t].hasWon = isOver && team.result == CoopPvPTeamData::WIN && !(t && sides[0].hasWon);
    for (size_t i = 0; i < std::min(team.members.size(), sides[t].pilots.size()); ++i)
      sides[t].pilots[i].hasLeft = team.members[i].state == CoopPvPPlayerData::STATE_OUT;
  }
  isDraw = isOver && !sides[0].hasWon && !sides[1].hasWon;
}
