#include "game/net/match_messages.h"

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/state/cache_pvp.h"

RELAY_MESSAGE(SCPvPSessionRewardedInfo, EventName::PVP::SessionRewardedInfo)
BIND_MESSAGE(SCCanPlayPVP)

void SCCanPlayPVP::OnData() {
  if (status != SUCCESS) return;
  CachePvp::timeEndSession = timeEndSession;
  Messages::Send(EventName::PopupExtra::GoToPVP);
}

#define LOG_MESSAGE(Message)                      \
  void Message::OnData() { Log::Info(#Message); } \
  BIND_MESSAGE(Message)

LOG_MESSAGE(SCCancelFindOpponent)
LOG_MESSAGE(SCPlayerReady)
LOG_MESSAGE(SCPlayerExit)
LOG_MESSAGE(SCPlayerWin)
LOG_MESSAGE(SCNetworkProblem)
LOG_MESSAGE(SCReplay)
LOG_MESSAGE(SCCreateRoom)
LOG_MESSAGE(SCJoinRoom)
LOG_MESSAGE(SCLeaveRoom)

#undef LOG_MESSAGE
