/*
 * Shows an invitation the player has received and passes on the answer. ShowInvitePopup opens the
 * popup named by the invitation's row, and SetInformation keeps the invitation for the buttons to
 * accept or refuse. Close finds the popup by the same row, so SetInformation has to run before any
 * button is used.
 */
#include "game/pvp/popup_pvp_invite.h"

#include "engine/locale/texts.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/match_messages.h"
#include "game/popups/ask.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/match.h"

COMPONENT(PopupPVPInvite)

void PopupManager::ShowInvitePopup(const Invitation& invitation) {
  SoundManager::PlayShowPopup();
  Open<PopupPVPInvite>(invitation.row().popup)->SetInformation(invitation);
}

void PopupManager::ShowInvitePopupTournament(const std::string& token, const Mp::Pvp::Player& player, int32_t gold) {
  ShowInvitePopup({Invitation::TournamentOffer, token, player, gold});
}

void PopupPVPInvite::SetInformation(const Invitation& invitation) {
  invitation_ = invitation;
  const bool isRoom = invitation.kind == Invitation::RoomOffer;
  g1vs1->SetActive(!isRoom);
  g2vs2->SetActive(isRoom);
  lTitle->SetTerm(invitation.row().title);
  const std::string gold = std::to_string(invitation.gold);
  // The gold goes in under two names, plain for betting_gold and coloured for number, since each
  // row brings its own message.
  const std::string message = Filled(Texts::Get(invitation.row().message), "betting_gold", gold);
  lMessage->SetText(Filled(message, "number", "[e1ac34]" + gold + "[-]"));
  const bool isTeammate = invitation.kind == Invitation::Teammate;
  // Cleared for the other kinds, which would otherwise show the layout's text.
  lBetting->SetText(isTeammate ? Filled(ScriptLocalization::title_betting(), "gold", gold) : "");
  isRoom ? ShowRoom() : ShowPlayer();
}

void PopupPVPInvite::ShowRoom() {
  // With 2 players, the status begins with 2 and the first two avatars are drawn as in, the rest
  // as out.
  const size_t count = invitation_.players.size();
  lStatus2v2->SetText(ScriptLocalization::player() + ": " + std::to_string(count) + "/" +
                      std::to_string(CoopPvPRoomData::MAX_MEMBER));
  for (size_t i = 0; i < listSpritePlayer2v2.size(); ++i)
    listSpritePlayer2v2[i]->SetPicture(i < count ? AVATAR_IN : AVATAR_OUT);
}

// The medals are those of duels, which say nothing of a partner.
void PopupPVPInvite::ShowPlayer() {
  card->Show(invitation_.player);
  // The parts are looked up by name below the card, so a layout that renames one has to be matched
  // here.
  for (const char* part : {"sMedalRank", "lMedalRank", "medalRow"})
    card->object().FindBelow(part)->SetActive(invitation_.kind != Invitation::Teammate);
}

void PopupPVPInvite::ButtonGo() {
  if (Match::IsOn()) return ButtonClose();  // one has begun behind the popup
  SoundManager::PlayClickButton();
  // The wait for a challenge starts before Accept, so that an answer to it can't slip by. Other
  // kinds have no answer to wait for and close at once.
  if (invitation_.kind == Invitation::Challenge)
    Start(AwaitAnswer());
  else
    Close();
  invitation_.Accept();
}

// A challenge stays open until the server has answered.
Routine PopupPVPInvite::AwaitAnswer() {
  auto loading = ShowLoading();
  co_await Answer<SCPvPConfirm>();
  Close();
}

void PopupPVPInvite::ButtonClose() {
  SoundManager::PlayClickButton();
  Close();
  invitation_.Refuse();
}

// The result is true even when closesOnBack keeps the popup open, so the caller can't tell the two
// cases apart.
bool PopupPVPInvite::OnBack() {
  if (closesOnBack) ButtonClose();
  return true;
}

void PopupPVPInvite::Close() { PopupManager::Instance()->Close(invitation_.row().popup); }
