#include "game/net/coop_messages.h"

#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/state/cache_pvp.h"

RELAY_MESSAGE(SCCoopPvPPlayerDied, EventName::PVP::SCCoopPvPDied)
RELAY_MESSAGE(SCCoopPvPPlayerOut, EventName::PVP::SCCoopPvPOut)
RELAY_MESSAGE(SCCoopPvPRematch, EventName::PVP::SCCoopPvPRematch)
RELAY_MESSAGE(SCCoopPvPSeasonRewardedInfo, EventName::PVP::CoopPvPSeasonRewardedInfo)
BIND_MESSAGE(SCCoopPvPPlayerReady)
BIND_MESSAGE(SCCoopPvPEnemyDie)
BIND_MESSAGE(SCCoopPvPTournamentInfo)

void SCCoopPvPPlayerReady::OnData() {}

void SCCoopPvPEnemyDie::OnData() {
  if (status == SUCCESS) Messages::Send(EventName::PVP::CoopPvPEnemyDie, id);
}

void SCCoopPvPTournamentInfo::OnData() {
  CachePvp::coopPvPTournamentInfo = std::make_shared<const SCCoopPvPTournamentInfo>(*this);
  Messages::Send(EventName::PVP::CoopPvPTournamentInfo, *this);
}
