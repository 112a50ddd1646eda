// The messages that bring invitations, and the answers to them.

#include <algorithm>

#include "engine/device/log.h"
#include "game/locale/script_localization.h"
#include "game/net/coop_messages.h"
#include "game/net/match_messages.h"
#include "game/popups/ask.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/button_invite_pvp.h"
#include "game/pvp/match.h"
#include "game/pvp/match_requests.h"
#include "game/pvp/pvp_ui_manager.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/pvp_data_helper.h"

BIND_MESSAGE(SCOpponentWaitingNotify)
BIND_MESSAGE(SCConfirmOpponentFidingNotify)
BIND_MESSAGE(SCPvPInvite)
BIND_MESSAGE(SCPvPConfirm)
BIND_MESSAGE(SCCoopPvPNotify)
BIND_MESSAGE(SCCoopPvPNotifyConfirm)
BIND_MESSAGE(SCCoopPvPInvite)
BIND_MESSAGE(SCCoopPvPConfirm)

namespace {

void TellBusy() { PopupManager::Instance()->ShowToast(ScriptLocalization::msg_invite_user_busy()); }

// A message that names no offer ends the one that there is.
bool EndOffer(Invitation::Kind kind, const std::string& token) {
  return Invitation::Withdraw(
      [&](const Invitation& each) { return each.kind == kind && (token.empty() || each.token == token); });
}

// An offer to everybody floats as a button until the server takes it back.
void TakeOffer(const Invitation& offer, int32_t flag) {
  if (flag == SCOpponentWaitingNotify::FLAG_ON) ButtonInvitePVP::Show(offer);
  if (flag != SCOpponentWaitingNotify::FLAG_OFF || !EndOffer(offer.kind, offer.token)) return;
  if (offer.kind != Invitation::RoomOffer) ShowRefusal(ScriptLocalization::have_been_outrun(), kShortToast);
}

void JoinTeam() {
  if (LevelFlow::IsFighting() || Match::IsOn()) return;
  Match::Agree();
  PopupManager::Instance()->GoTo2v2();
}

// ---- invitations of friends

// The codes are the same for a challenge and for a place in a team.
constexpr Refusal kRefusals[] = {{SCPvPInvite::OFFLINE, ScriptTerms::msg_invite_user_offline},
                                 {SCPvPInvite::BUSY, ScriptTerms::msg_invite_user_busy},
                                 {SCPvPInvite::PVP_MAINTAIN, ScriptTerms::msg_invite_server_maintain},
                                 {SCPvPInvite::DUPLICATE, ScriptTerms::msg_invite_duplicate_invite},
                                 {SCPvPInvite::TIMEOUT, ScriptTerms::msg_invite_timeout}};

// An accepted invitation has come to nothing, unless the answer names another player.
void GoOnSearching(const std::string& other = "") {
  if (!other.empty() && !Match::HasProposedTo(other)) return;
  Match::Withdraw();
  if (Ref<PvPUIManager> lobby = PvPUIManager::Instance()) lobby->ResumeSearch();
}

// The match with a friend won't take place, whoever of the two has asked.
void GiveUp(Invitation::Kind kind, const std::optional<Mp::Pvp::Player>& friendly) {
  const std::string code = friendly ? friendly->code : "";
  TellBusy();
  GoOnSearching(code);
  EndOffer(kind, code);
}

// One invitation at a time, and none during a fight.
bool CanBeInvited() { return PopupManager::CanGoToMatch() && !PopupManager::Instance()->IsInvitePopupActive(); }

// Both sides get the same message: the inviter hears how it stands, the friend gets the invitation.
template <class Message>
void TakeInvitation(const Message& message, Invitation::Kind kind, int32_t gold) {
  if (message.status == Message::INVITING)
    return ShowSuccess(ScriptLocalization::msg_you_have_invited_to_friend(), kShortToast);
  if (std::ranges::count(kRefusals, message.status, &Refusal::status)) Refused(message, kRefusals);
  if (message.status != Message::INVITED) return;
  if (message.player && CanBeInvited() && CachePvp::GetGold() >= gold)
    PopupManager::Instance()->ShowInvitePopup({kind, message.player->code, *message.player, gold});
}

}  // namespace

// ---- a player who searches

void SCOpponentWaitingNotify::OnData() {
  Log::Info("SCOpponentWaitingNotify");
  if (status != SUCCESS || (flag == FLAG_ON && !player)) return;
  PopupManager& popups = *PopupManager::Instance();
  const Mp::Pvp::Player rival = player.value_or(Mp::Pvp::Player());
  if (type == TYPE_MEGA) popups.ShowInviteButtonTournament(token, rival, flag, gold);
  if (type == TYPE_PVP && (flag == FLAG_OFF || CachePvp::GetGold() >= gold))
    popups.ShowInviteButton(token, rival, flag, gold);
}

void PopupManager::ShowInviteButton(const std::string& token, const Mp::Pvp::Player& player, int32_t flag,
                                    int32_t gold) {
  TakeOffer({Invitation::StakeOffer, token, player, gold}, flag);
}

void PopupManager::ShowInviteButtonTournament(const std::string& token, const Mp::Pvp::Player& player, int32_t flag,
                                              int32_t gold) {
  TakeOffer({Invitation::TournamentOffer, token, player, gold}, flag);
}

CSConfirmOpponentFindingNotify::CSConfirmOpponentFindingNotify(int32_t confirm, int32_t gold, std::string token,
                                                               int32_t spaceship, int32_t type)
    : confirm(confirm),
      gold(gold),
      token(std::move(token)),
      spaceship(spaceship),
      waveCacheIndex(PvPDataHelper::GetMyWaveCacheIndex(MatchKind::kDuel)),
      waveCacheData(PvPDataHelper::GetMyDataString(MatchKind::kDuel)),
      type(type) {
  if (confirm == ACCEPT) SendOwnRecord();
}

// After a success the room follows.
void SCConfirmOpponentFidingNotify::OnData() {
  if (status == SUCCESS || status == ACCEPT_SUCESS) return Match::Agree();
  if (status == RIVAL_BUSY || status == TIMEOUT) TellBusy();
  if (status != DENIED_SUCCESS) GoOnSearching();
}

// ---- a friend's challenge

void SCPvPInvite::OnData() { TakeInvitation(*this, Invitation::Challenge, 0); }

CSPvPConfirm::CSPvPConfirm(std::string code, int32_t confirm, int32_t spaceship, int32_t waveCacheIndex,
                           std::string waveCacheData)
    : confirm(confirm),
      code(std::move(code)),
      spaceship(spaceship),
      waveCacheIndex(waveCacheIndex),
      waveCacheData(std::move(waveCacheData)) {
  if (confirm == ACCEPT) SendOwnRecord();
}

void SCPvPConfirm::OnData() {
  if (status != SUCCESS) return GiveUp(Invitation::Challenge, player);
  if (LevelFlow::IsFighting() || Match::IsOn()) return;
  Match::Withdraw();
  Match::Choose(MatchKind::kDuel, 0);
  if (player) PopupManager::Instance()->cachedPlayer = std::make_shared<const Mp::Pvp::Player>(*player);
  PopupManager::Instance()->GoToPVP();
}

// ---- a room of two against two that has free seats

void SCCoopPvPNotify::OnData() {
  Log::Info("SCCoopPvPNotify");
  if (status == SUCCESS && (flag == FLAG_OFF || CachePvp::GetGold() >= gold))
    PopupManager::Instance()->ShowInviteButton2v2(roomId, players, flag, gold);
}

void PopupManager::ShowInviteButton2v2(const std::string& roomId, const std::vector<CoopPvPPlayerData>& players,
                                       int32_t flag, int32_t gold) {
  TakeOffer({Invitation::RoomOffer, roomId, {}, gold, players}, flag);
}

CSCoopPvPNotifyConfirm::CSCoopPvPNotifyConfirm(std::string roomId, int32_t confirm, int32_t gold, int32_t spaceship,
                                               int32_t waveCacheIndex, std::string waveCacheData)
    : roomId(std::move(roomId)),
      confirm(confirm),
      gold(gold),
      spaceship(spaceship),
      waveCacheIndex(waveCacheIndex),
      waveCacheData(std::move(waveCacheData)) {
  if (confirm == ACCEPT) EnterRelay();
}

void SCCoopPvPNotifyConfirm::OnData() {
  if (status == ROOM_NOT_EXIST) ShowRefusal(ScriptLocalization::notifi_pvp_room_destroyed(), kShortToast);
  if (status == SUCCESS && confirm == CSCoopPvPNotifyConfirm::ACCEPT) return JoinTeam();
  if (status != SUCCESS && status != DENIED_SUCCESS) GoOnSearching();
}

// ---- a friend who wants a partner

CSCoopPvPInvite::CSCoopPvPInvite(std::string code, int32_t spaceship, int32_t gold)
    : code(std::move(code)),
      spaceship(spaceship),
      waveCacheIndex(PvPDataHelper::GetMyWaveCacheIndex(MatchKind::kPair)),
      waveCacheData(PvPDataHelper::GetMyDataString(MatchKind::kPair)),
      goldBet(gold) {}

// Nobody tells the friend that the time is up; the invitation just goes.
void SCCoopPvPInvite::OnData() {
  if (status != TIMEOUT) return TakeInvitation(*this, Invitation::Teammate, goldBet);
  EndOffer(Invitation::Teammate, player ? player->code : "");
}

CSCoopPvPConfirm::CSCoopPvPConfirm(int32_t confirm, std::string code, int32_t gold)
    : code(std::move(code)),
      confirm(confirm),
      goldBet(gold),
      spaceship(CacheGame::GetSpaceShipUserSelected()),
      waveCacheIndex(PvPDataHelper::GetMyWaveCacheIndex(MatchKind::kPair)),
      waveCacheData(PvPDataHelper::GetMyDataString(MatchKind::kPair)) {
  if (confirm == ACCEPT) EnterRelay();
}

void SCCoopPvPConfirm::OnData() {
  if (status == SUCCESS) return JoinTeam();
  if (status == OFFLINE || status == BUSY || status == TIMEOUT) return GiveUp(Invitation::Teammate, player);
  GoOnSearching(player ? player->code : "");
}
