#pragma once
#include "game/net/message.h"

// The claims of a season's reward, one against one and two against two. The replies are posted on the event bus
// whatever their status, under EventName::PVP.

struct CSPvPSessionRewardedClaim : CSMessage {
  CLIENT_ORDER("pvp_session_rewarded_claim", SCPvPSessionRewardedClaim)
};
struct SCPvPSessionRewardedClaim : SCMessage {
  SERVER_MESSAGE("pvp_session_rewarded_claim")
};

struct CSCoopPvPSeasonRewardedClaim : CSMessage {
  CLIENT_ORDER("coop_pvp_season_rewarded_claim", SCCoopPvPSeasonRewardedClaim)
};
struct SCCoopPvPSeasonRewardedClaim : SCMessage {
  SERVER_MESSAGE("coop_pvp_season_rewarded_claim")
};
