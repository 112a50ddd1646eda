#include "game/net/reward_messages.h"

#include "engine/object/messages.h"
#include "game/net/event_name.h"

RELAY_MESSAGE(SCPvPSessionRewardedClaim, EventName::PVP::SessionRewardedClaim)
RELAY_MESSAGE(SCCoopPvPSeasonRewardedClaim, EventName::PVP::CoopPvPSeasonRewardedClaim)
