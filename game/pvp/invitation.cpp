#include "game/pvp/invitation.h"

#include "engine/object/scene.h"
#include "game/locale/script_localization.h"
#include "game/net/coop_messages.h"
#include "game/net/login.h"
#include "game/net/match_messages.h"
#include "game/net/pvp_util.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/button_invite_pvp.h"
#include "game/pvp/match.h"
#include "game/pvp/popup_pvp_invite.h"
#include "game/pvp/pvp_ui_manager.h"
#include "game/state/cache_game.h"
#include "game/state/pvp_data_helper.h"

namespace {

constexpr int32_t kAccept = CSPvPConfirm::ACCEPT, kDeny = CSPvPConfirm::DENIED;  // the same in all answers

// A refusal names the usual ship, whatever the match.
void AnswerOffer(const Invitation& offer, int32_t confirm) {
  const MatchKind::Type match = offer.row().match;
  const int32_t ship = confirm == kAccept ? MatchKind::Of(match).ship() : CacheGame::GetSpaceShipUserSelected();
  CSConfirmOpponentFindingNotify(confirm, offer.gold, offer.token, ship, match).Send();
}

void AnswerChallenge(const Invitation& challenge, int32_t confirm) {
  CSPvPConfirm(challenge.token, confirm, CacheGame::GetSpaceShipUserSelected(),
               PvPDataHelper::GetMyWaveCacheIndex(MatchKind::kDuel), PvPDataHelper::GetMyDataString(MatchKind::kDuel))
      .Send();
}

void AnswerRoom(const Invitation& room, int32_t confirm) {
  CSCoopPvPNotifyConfirm(room.token, confirm, room.gold, CacheGame::GetSpaceShipUserSelected(),
                         PvPDataHelper::GetMyWaveCacheIndex(MatchKind::kPair),
                         PvPDataHelper::GetMyDataString(MatchKind::kPair))
      .Send();
}

void AnswerTeammate(const Invitation& friendly, int32_t confirm) {
  CSCoopPvPConfirm(confirm, friendly.token, friendly.gold).Send();
}

using Terms = ScriptTerms;
constexpr Invitation::Row kRows[] = {
    {"invite", Terms::title_pvp_invitation, Terms::msg_pvp_invitation, MatchKind::kDuel, AnswerOffer},
    {"invite", Terms::title_pvp_invitation, Terms::msg_challenge_friend, MatchKind::kDuel, AnswerChallenge},
    {"invite_tournament", Terms::tournament, Terms::msg_challenge_tournament, MatchKind::kTournament, AnswerOffer},
    {"invite", Terms::title_2vs2_invitation, Terms::msg_2vs2_invitation, MatchKind::kPair, AnswerRoom},
    {"invite", Terms::title_pvp_invitation, Terms::invited_to_2vs2, MatchKind::kPair, AnswerTeammate},
};

}  // namespace

const Invitation::Row& Invitation::row() const { return kRows[kind]; }

// The search that runs ends first, and goes on after a refusal.
void Invitation::Accept() const {
  if (Ref<PvPUIManager> lobby = PvPUIManager::Instance()) lobby->PauseSearch();
  Match::Propose(row().match, gold, player.code);
  if (!player.code.empty()) PopupManager::Instance()->cachedPlayer = std::make_shared<const Mp::Pvp::Player>(player);
  row().answer(*this, kAccept);
}

void Invitation::Refuse() const { row().answer(*this, kDeny); }

bool Invitation::Withdraw(const std::function<bool(const Invitation&)>& test) {
  for (Ref<ButtonInvitePVP>& button : Scenes::FindAll<ButtonInvitePVP>()) {
    if (button && test(button->invitation())) button->object().SetActive(false);
  }
  bool wasOpen = false;
  for (const char* key : {"invite", "invite_tournament"}) {
    Ref<PopupPVPInvite> popup = PopupManager::Instance()->FindPopup<PopupPVPInvite>(key);
    if (!popup || !popup->isActive() || !test(popup->invitation())) continue;
    PopupManager::Instance()->Close(key);
    wasOpen = true;
  }
  return wasOpen;
}

static void WithdrawAll() {
  Login::OnAccountReplaced.Add([] { Invitation::Withdraw([](const Invitation&) { return true; }); });
}
AT_START(WithdrawAll)

void PvpUtil::HideInvitation(int32_t gold) {
  Invitation::Withdraw(
      [gold](const Invitation& each) { return each.kind != Invitation::TournamentOffer && each.gold > gold; });
}

// A duel with a friend is for honour only.
void ChallengePlayer(const std::string& code) {
  Match::Propose(MatchKind::kDuel, 0, code);
  CSPvPInvite{.code = code,
              .spaceship = CacheGame::GetSpaceShipUserSelected(),
              .waveCacheIndex = PvPDataHelper::GetMyWaveCacheIndex(MatchKind::kDuel),
              .waveCacheData = PvPDataHelper::GetMyDataString(MatchKind::kDuel)}
      .Send();
}
