#include "game/net/tournament_messages.h"

#include "engine/object/messages.h"
#include "game/net/event_name.h"

RELAY_MESSAGE(SCMegaTournament, EventName::Tournament::MegaTournament)
RELAY_MESSAGE(SCLiveScoreJoin, EventName::LiveScore::LoadListRoom)
RELAY_MESSAGE(SCLiveScore, EventName::LiveScore::LoadedRoomInfo)
