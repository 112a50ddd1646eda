#include "game/net/steering_messages.h"

#include <algorithm>
#include <cfloat>

#include "engine/device/log.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/state/cache_game.h"

// "force_update" is in server_profile.cpp; the messages that open popups are beside those.
BIND_MESSAGE(SCLevelModify)
BIND_MESSAGE(SCLogAnalytics)
BIND_MESSAGE(SCFcmTopic)

void SCLevelModify::OnData() {
  CacheGame::SetValueLevelModifiServer(level, float(std::clamp<double>(coeff, -FLT_MAX, FLT_MAX)));
}

void SCLogAnalytics::OnData() { FirebaseLogVexnor::LogOtherEvent(keyLog); }

void SCFcmTopic::OnData() { Log::Info(ToString()); }
