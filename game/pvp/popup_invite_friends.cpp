/*
 * Lets the player pick a friend or a clan member and invite them to a match. The chosen player is
 * read from CachePvp::Opponent: OnFrame enables the send button by it, and bSend passes its code
 * to Invite. That method is virtual, so the base popup sends a challenge and the 2v2 one a team
 * invitation with the ship and the stake.
 */
#include "game/pvp/popup_invite_friends.h"

#include "game/frame/sound_manager.h"
#include "game/net/clan_messages.h"
#include "game/net/coop_messages.h"
#include "game/popups/ask.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/pvp/invitation.h"
#include "game/pvp/match.h"
#include "game/social/friend_lists.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupInviteFriends)
COMPONENT(PopupInviteFriends2v2)

void PopupInviteFriends::OnEnabled() {
  // Empties the lists on each opening, so that ChooseTab asks for their data again.
  for (Ref<InviteList>& list : object().GetAll<InviteList>(true)) list->InitTableView({});
  ChooseTab(false);
}

void PopupInviteFriends::OnFrame() { send->SetEnabled(bool(CachePvp::Opponent)); }

void PopupInviteFriends::bFriends() {
  SoundManager::PlayClickButton();
  if (showsClan_) ChooseTab(false);
}

void PopupInviteFriends::bClan() {
  SoundManager::PlayClickButton();
  if (!showsClan_) ChooseTab(true);
}

// A list that has been filled since the popup opened isn't asked for again.
void PopupInviteFriends::ChooseTab(bool clan) {
  // Ends a load for the other tab, whose late reply could otherwise show its notice on this one.
  StopRoutines();
  showsClan_ = clan;
  lNoFriends->SetActive(false);
  gFriends->object().SetActive(!clan);
  // A layout without the clan tab has no gClan, and must not choose that tab, since the list is
  // dereferenced below.
  if (gClan) {
    gClan->object().SetActive(clan);
    // This notice also decides further down that no members are asked for.
    lNoClan->SetActive(clan && CachePvp::TypeMemberClan == CachePvp::HAS_NO_CLAN);
    sBtnFriends->SetPicture(clan ? TAB_DEACTIVE : TAB_ACTIVE);
    sBtnClan->SetPicture(clan ? TAB_ACTIVE : TAB_DEACTIVE);
  }
  InviteList& list = clan ? *gClan : *gFriends;
  list.ClearChoice();
  if (!list.originalData.empty()) return;
  if (!clan)
    Start(LoadFriendLists(fxloading, lNoFriends));
  else if (!lNoClan->active())
    Start(LoadClan());
}

// The list draws the members itself.
Routine PopupInviteFriends::LoadClan() {
  // Asks again after each login, even when an earlier reply was good. A missing or refused reply
  // leaves the notice as it was.
  for (;; co_await NextLogin()) {
    auto mark = ShowLoading(fxloading);
    auto reply = co_await Ask<SCClanMember>(CSClanMember{.clanId = CachePvp::PlayerClan.id});
    if (reply && !Refused(*reply)) lNoFriends->SetActive(reply->members.empty());
  }
}

void PopupInviteFriends::bSend() {
  SoundManager::PlayClickButton();
  // The button follows the choice only once a frame, so the choice is checked again.
  if (CachePvp::Opponent && Gates::Online()) Invite(CachePvp::Opponent->code);
}

void PopupInviteFriends::Invite(const std::string& code) { ChallengePlayer(code); }

void PopupInviteFriends2v2::Invite(const std::string& code) {
  Match::Await();
  CSCoopPvPInvite(code, CacheGame::GetSpaceShipUserSelected(), VuroCacheGame::GetBettingAmountPvP2v2()).Send();
}

void PopupInviteFriends::bBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideInviteFriendsPopup();
}

void PopupInviteFriends2v2::bBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideInviteFriends2v2Popup();
}
