/*
 * Runs the waiting screen of a team search, from the first second counted to the loading of the
 * match. OnEnabled subscribes to room messages and then reads the cached room, so a state that
 * came earlier is caught up with. Both paths end in LoadScene2v2 once the room is ready.
 */
#include "game/pvp/popup_find_2v2.h"

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/coop_messages.h"
#include "game/net/event_name.h"
#include "game/net/net_manager.h"
#include "game/net/pvp_util.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/match_search.h"
#include "game/pvp/team_match.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupFind2v2)

void PopupFind2v2::OnEnabled() {
  PopupManager::Instance()->HideInviteFriendsPopup();
  if (!NetManager::IsOnline()) return Leave(ScriptLocalization::notifi_pvp_disconnect_server());
  Messages::Listen(EventName::ChangeProperties::DisconnectFromServer, WhileEnabled(this), [this] { Leave(); });
  TeamMatch::OnRoom.Add(WhileEnabled(this), &PopupFind2v2::OnRoom);
  btnBack->SetActive(true);
  versus->SetActive(false);
  players[0]->ShowSelf();
  lConnectStatus->SetText(ScriptLocalization::msg_pvp_finding_opponents());
  Start(CountUp());
  // The room's first messages may have come while this scene was loading.
  const auto& room = CachePvp::coopPvPRoomInfo;
  ShowFound(room && room->data ? room->data->players.size() : 0);
  // Comes after ShowFound, which would otherwise put the cards of known players back to merely
  // found.
  if (TeamMatch::IsReadyToLoad()) LoadScene2v2();
  PvpUtil::SendUpdatePlayer("");
}

Routine PopupFind2v2::CountUp() {
  lConnectSeconds->object().SetActive(true);
  for (int32_t seconds = 0;; ++seconds) {
    lConnectSeconds->SetText(std::to_string(seconds));
    co_await RealSeconds(1);
  }
}

// The server doesn't name them before the room is full.
void PopupFind2v2::ShowFound(size_t count) {
  // Place 0 is the player's own and is skipped. With a count of 3, places 1 and 2 show as found
  // and place 3 as free.
  for (size_t i = 1; i < players.size(); ++i) i < count ? players[i]->ShowFound() : players[i]->ShowFree();
}

void PopupFind2v2::OnRoom(const CoopPvPRoomData& room) {
  switch (room.state) {
    case CoopPvPRoomData::WAIT_FOR_MATCHING: return ShowFound(room.players.size());
    case CoopPvPRoomData::WAIT_FOR_READY: return LoadScene2v2();
    case CoopPvPRoomData::END: return LeaveSearch("PVPEndGame");
    case CoopPvPRoomData::DESTROY: return Leave(ScriptLocalization::notifi_pvp_room_destroyed());
  }
}

void PopupFind2v2::LoadScene2v2() {
  // Ends CountUp, which has no end of its own. LoadMatch is started further down, so this doesn't
  // stop it.
  StopRoutines();
  btnBack->SetActive(false);
  // The list needs an entry for each card but the first, since at throws on a missing one.
  for (size_t i = 1; i < players.size(); ++i) players[i]->ShowPlayer(CachePvp::listPlayers2v2.at(i));
  lConnectStatus->SetText("");
  lConnectSeconds->object().SetActive(false);
  versus->SetActive(true);
  SoundManager::PlayEffect("craft_reveal");
  Start(LoadMatch(lConnectStatus));
}

void PopupFind2v2::OnClickBtnBack() {
  // The button is hidden once the match is loading, and a press that still arrives is ignored.
  if (!btnBack->active()) return;
  SoundManager::PlayClickButton();
  TeamMatch::LeaveSearch();
  Leave();
}

void PopupFind2v2::Leave(const std::string& toast) {
  StopRoutines();
  LeaveSearch("Home", toast);
}
