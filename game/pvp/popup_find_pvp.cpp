/*
 * Drives a search for one opponent from the request to the loading of the level. Search sends the
 * request, SCFindOpponentCallback turns the reply into a countdown, a refusal or the button to
 * search again, and StartLoadingGameScene takes over when a room is open. From then on
 * isWaitForReady makes search replies and the back button do nothing. A room that opened earlier
 * is kept in CachePvp::waitForReady and comes in through JoinKeptRoom.
 */
#include "game/pvp/popup_find_pvp.h"

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/connect_manager.h"
#include "game/net/event_name.h"
#include "game/net/match_messages.h"
#include "game/net/pvp_util.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/pvp/match.h"
#include "game/pvp/match_kind.h"
#include "game/pvp/match_search.h"
#include "game/pvp/popup_main_pvp.h"
#include "game/pvp/pvp_ui_manager.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupFindPvP)

namespace {

// "+20", "0" or "-12".
std::string Rating(const std::string& outcome, int32_t points) {
  // to_string writes the minus itself, so only the plus is added by hand.
  return outcome + ": " + (points > 0 ? "+" : "") + std::to_string(points);
}

}  // namespace

// ---- the search

void PopupFindPvP::OnEnabled() {
  PopupManager& popups = *PopupManager::Instance();
  popups.HideInviteFriendsPopup();
  Messages::Listen(EventName::ChangeProperties::DisconnectFromServer, WhileEnabled(this), [this] { Leave("Home"); });
  // The exchange stands before hasRoom so that goToPVP is cleared even when a room is kept; the
  // other way round, the short circuit would leave it set for the next opening. A kept room counts
  // as arranged, so no new search is sent for it.
  const bool hasRoom = bool(CachePvp::waitForReady), isArranged = std::exchange(popups.goToPVP, false) || hasRoom;
  // The flag is cleared whether or not a room is kept, but only a kept room makes the panel leave.
  if (std::exchange(CachePvp::isRoomDestroyed, false) && hasRoom)
    return StopLoadingGameScene(CachePvp::waitForReady->roomId);
  // Only an arranged match is turned away here. A plain search makes its own check in Search,
  // which stays on the panel and lets the player try again.
  if (isArranged && !NetManager::IsOnline()) return Leave("Home", ScriptLocalization::notifi_pvp_disconnect_server());
  SetWaitForReady(false);
  ShowPlayers();
  // Has to follow SetWaitForReady(false), or that reset could open the way back while the room is
  // being joined.
  if (hasRoom) Start(JoinKeptRoom());
  if (!isArranged)
    Search();
  else if (popups.cachedPlayer)
    ShowOpponent(*popups.cachedPlayer);
  PvpUtil::SendUpdatePlayer("");
}

void PopupFindPvP::ShowPlayers() {
  lConnectStatus->SetText(ScriptLocalization::msg_pvp_connect_to_server());
  lConnectSeconds->object().SetActive(false);
  for (const Ref<Label>& line : {lElo, lEloWin, lEloDraw, lEloLose}) line->SetText("");
  opponent->ShowUnknown();
  versus->SetActive(false);
  btnRefind->SetActive(false);
}

void PopupFindPvP::ShowOpponent(const Mp::Pvp::Player& found) {
  // Kept outside the panel too, since other panels read the opponent from CachePvp.
  CachePvp::Opponent = found;
  opponent->Show(found);
  btnRefind->SetActive(false);
}

void PopupFindPvP::Search() {
  const MatchKind& kind = MatchKind::Now();
  if (!Gates::Online()) return ShowNotFound();
  Match::Await();
  // A tournament gets a stake of 0, chosen before the message below reads the betting amount.
  if (kind.mode == GameContext::ModeGamePlay::Tournament) Match::Choose(CachePvp::typePVP, 0);
  CSFindOpponent(VuroCacheGame::GetBettingAmountPvP(), kind.ship(), CachePvp::typePVP).Send();
}

void PopupFindPvP::StopSearch() {
  CSCancelFindOpponent{.type = CachePvp::typePVP}.Send();
  coFindingCountdown.Stop();
  lConnectStatus->SetText(ScriptLocalization::msg_pvp_connect_to_server());
  lConnectSeconds->object().SetActive(false);
  btnRefind->SetActive(false);
}

void PopupFindPvP::SCFindOpponentCallback(int32_t findState, int32_t timeout, const std::string& message) {
  // A late reply mustn't bring back the search texts or the button to search again over a room
  // that is being joined.
  if (isWaitForReady) return;
  switch (findState) {
    case SCFindOpponent::SUCCESS: return;  // the room follows
    case SCFindOpponent::ERROR: PopupManager::Instance()->ShowToast("Server is busy now!"); return ShowNotFound();
    case SCFindOpponent::TIMEOUT: return ShowNotFound();
    case SCFindOpponent::WAITING:
      lConnectStatus->SetText(ScriptLocalization::msg_pvp_finding_opponents());
      // A repeated waiting reply starts again from its own timeout. Without the stop, two routines
      // would write to the same label.
      coFindingCountdown.Stop();
      coFindingCountdown = Start(CountDown(timeout));
      return;
    default: ShowRefusal(Label::Literal(message));
  }
}

// The server ends the search.
Routine PopupFindPvP::CountDown(int32_t timeout) {
  lConnectSeconds->object().SetActive(true);
  // A timeout of 3 shows 3, 2 and 1, and the 1 then stays on screen. Running out changes nothing
  // else here; that is left to a later reply.
  for (int32_t left = timeout; left > 0; --left) {
    lConnectSeconds->SetText(std::to_string(left));
    co_await RealSeconds(1);
  }
}

void PopupFindPvP::ShowNotFound() {
  coFindingCountdown.Stop();
  lConnectStatus->SetText(ScriptLocalization::msg_pvp_no_opponents());
  lConnectSeconds->object().SetActive(false);
  btnRefind->SetActive(true);
}

void PopupFindPvP::OnClickBtnRefind() {
  SoundManager::PlayClickButton();
  btnRefind->SetActive(false);
  Search();
}

void PopupFindPvP::OnClickBtnBack() {
  if (isWaitForReady) return;
  SoundManager::PlayClickButton();
  StopSearch();
  // Other types load the home scene. A duel search stays in this one, so it gives up the match,
  // drops the listeners and brings the main panel back by hand.
  if (CachePvp::typePVP != MatchKind::kDuel) return Leave("Home");
  Match::Forfeit();
  ConnectManager::RemoveListen();
  PopupManagerPelar::Instance()->ShowPanelBtnVideoTop();
  PopupManagerPelar::Instance()->ShowPanelCoinGem();
  PvPUIManager::Instance()->ShowMain();
}

// ---- the room

void PopupFindPvP::SetWaitForReady(bool waits) {
  isWaitForReady = waits;
  btnBack->SetActive(!waits);
}

// A room that opened while this panel was closed.
Routine PopupFindPvP::JoinKeptRoom() {
  SetWaitForReady(true);
  co_await RealSeconds(1);
  // Taken only after the wait, so that a room cleared during that second is noticed and not
  // joined. The exchange also keeps it from being joined twice.
  const auto room = std::exchange(CachePvp::waitForReady, nullptr);
  if (!room) co_return StopLoadingGameScene("");  // another account plays now
  StartLoadingGameScene(room->map, room->delayTime, room->players, room->roomId, CachePvp::typePVP);
}

// The opponent is the player whose code differs from this account's, the last one if there are
// several. A list without such a player is treated like a closed room.
void PopupFindPvP::StartLoadingGameScene(int32_t map, int32_t, const std::vector<Mp::Pvp::Player>& players,
                                         const std::string& roomId, int32_t type) {
  const Mp::Pvp::Player* found = nullptr;
  for (const Mp::Pvp::Player& each : players) {
    if (each.code != CachePvp::Code()) found = &each;
  }
  if (!found) return StopLoadingGameScene(roomId);
  SetWaitForReady(true);
  ShowOpponent(*found);
  coFindingCountdown.Stop();
  lConnectSeconds->object().SetActive(false);
  lConnectStatus->SetText("");
  versus->SetActive(true);
  SoundManager::PlayEffect("craft_reveal");
  ConnectManager::AddListen();
  // A second call replaces a load or a pending leave from the first, so that the two don't run
  // side by side.
  coLoading.Stop();
  // A tournament goes on with any map, a duel only from map 1 up. A duel with map 0, or a room of
  // another type, shows the players and is left after the wait.
  if (type != MatchKind::kTournament && (type != MatchKind::kDuel || map < 1))
    return void(coLoading = Start(LeaveUnplayable()));
  ShowRatings();
  coLoading = Start(LoadMatch(lConnectStatus));
}

// The server should close such a room.
Routine PopupFindPvP::LeaveUnplayable() {
  // If the room is closed during this wait, Leave stops the routine and CSPlayerOut isn't sent
  // from here.
  co_await RealSeconds(kLongestWaitForMatch);
  CSPlayerOut{}.Send();
  StopLoadingGameScene("");
}

// The points come from CachePvp and not from the room, so they have to be stored there before the
// room starts.
void PopupFindPvP::ShowRatings() {
  lElo->SetText(ScriptLocalization::elo_key());
  lEloWin->SetText(Rating(ScriptLocalization::win(), CachePvp::eloWin));
  lEloDraw->SetText(Rating(ScriptLocalization::draw(), CachePvp::eloDraw));
  lEloLose->SetText(Rating(ScriptLocalization::lose(), CachePvp::eloLose));
}

// ---- leaving before the match

void PopupFindPvP::Leave(const char* scene, const std::string& toast) {
  // Stops the countdown, the joining and the loading before the scene changes. JoinKeptRoom and
  // LeaveUnplayable get here from inside such a routine, so the call has to stay their last step.
  StopRoutines();
  LeaveSearch(scene, toast);
}

void PopupFindPvP::StopLoadingGameScene(const std::string&) {
  Leave("Home", ScriptLocalization::notifi_pvp_room_destroyed());
}
void PopupFindPvP::OnEndGame() { Leave("PVPEndGame"); }
void PopupFindPvP::OpponentOut() { Leave(MatchKind::Now().lobby, ScriptLocalization::opponent_disconnect()); }
