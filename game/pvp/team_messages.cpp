// The messages of two against two that drive its screens, and what its level tells the server.

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/ui/label.h"
#include "game/frame/mode_rules.h"
#include "game/levels/level_news.h"
#include "game/net/connect_manager.h"
#include "game/net/coop_messages.h"
#include "game/net/event_name.h"
#include "game/player/match_craft.h"
#include "game/popups/popup_manager.h"
#include "game/popups/toast.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/pvp/match_requests.h"
#include "game/pvp/team_match.h"
#include "game/state/cache_pvp.h"
#include "game/state/pvp_data_helper.h"

BIND_MESSAGE(SCCoopPvPMatching)
BIND_MESSAGE(SCCoopPvPRoomInfo)
BIND_MESSAGE(SCCoopPvPStopMatching)

void EnterRelay() {
  ConnectManager::HandShake();
  SendOwnRecord();
}

CSCoopPvPMatching::CSCoopPvPMatching(int32_t goldBet, int32_t spaceship)
    : goldBet(goldBet),
      spaceship(spaceship),
      waveCacheIndex(PvPDataHelper::GetMyWaveCacheIndex(MatchKind::kPair)),
      waveCacheData(PvPDataHelper::GetMyDataString(MatchKind::kPair)) {
  EnterRelay();
}

void SCCoopPvPMatching::OnData() {
  if (status != SUCCESS) return ShowRefusal(Label::Literal(message));
  if (PopupManager::CanGoToMatch()) PopupManager::Instance()->GoTo2v2();
}

// The next search may lead into the same room.
void SCCoopPvPStopMatching::OnData() {
  CachePvp::coopPvPRoomInfo = nullptr;
  Match::ForgetLeftRoom();
}

void SCCoopPvPRoomInfo::OnData() {
  if (data && !TeamMatch::IsMeant(*data)) return;
  CachePvp::coopPvPRoomInfo = std::make_shared<const SCCoopPvPRoomInfo>(*this);
  if (status == SUCCESS && data) TeamMatch::Take(*data);
  Messages::Send(EventName::PVP::CoopRoomInfo, *this);
}

static void ReportTeamMatches() {
  MatchCraft::OnReady.Add([] {
    if (!ModeRules::Now().isPair) return;
    CSCoopPvPPlayerReady{}.Send();
    ConnectManager::StopCountDown();
  });
  LevelNews::OnLeftMatch.Add([] {
    if (ModeRules::Now().isPair) CSCoopPvPPlayerOut{}.Send();
  });
}
AT_START(ReportTeamMatches)
