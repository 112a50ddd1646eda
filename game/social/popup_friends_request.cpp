/*
 * Runs the friends popup, its panel for finding a player, and the popup of followed players.
 * Routines ask the server, and the loaded rows reach their lists by messages rather than direct
 * calls. The loading loops here start over after the next login and don't end by themselves, so
 * whatever starts something new in the friends popup or the find panel first stops the routines
 * still running.
 */
#include "game/social/popup_friends_request.h"

#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/social/ask_for_player.h"
#include "game/state/cache_pvp.h"

COMPONENT(FindFriendPanel)
COMPONENT(PopupFriendsRequest)
COMPONENT(PopupFollow)

void PopupManager::ShowFollowPopup() { Open<PopupFollow>("follow")->ShowFollow(); }

// ---- finding a player

void FindFriendPanel::OnEnabled() {
  inputFindMember->SetValue("");
  OnChangeInputInviteMember();
}

void FindFriendPanel::OnChangeInputInviteMember() {
  constexpr float kWithoutPlayer = 404;
  // Ends a search still under way, so that its answer can't bring up a player for a code that has
  // since changed. The steps below then undo what Find and ShowFound did to the panel.
  StopRoutines();
  sBackgroundInviteMember->SetHeight(kWithoutPlayer);
  itemInviteMember->object().SetActive(false);
  relation->object().SetActive(false);
  buttonFindInviteMember->SetActive(true);
  buttonFindInviteMemberDeactive->SetActive(false);
}

void FindFriendPanel::bFindMemberInvite() {
  SoundManager::PlayClickButton();
  inputFindMember->Select(false);
  // Clears the last result first. With an empty code it stays that way, and the server isn't
  // asked.
  OnChangeInputInviteMember();
  if (inputFindMember->value().empty()) return ShowRefusal(ScriptLocalization::msg_code_invalid());
  Start(Find(inputFindMember->value()));
}

// The code is taken by value, as a reference could dangle while the routine waits.
Routine FindFriendPanel::Find(std::string code) {
  buttonFindInviteMember->SetActive(false);
  buttonFindInviteMemberDeactive->SetActive(true);
  auto reply = co_await AskForPlayer(code);
  buttonFindInviteMemberDeactive->SetActive(false);
  // A player who is found leaves both find buttons hidden. SUCCESS without a player means that
  // nobody has this code. With no reply at all the button comes back but no message is shown from
  // here.
  if (reply && reply->status == SCMessage::SUCCESS && reply->player) {
    ShowFound(*reply->player);
    co_return;
  }
  buttonFindInviteMember->SetActive(true);
  if (reply)
    ShowRefusal(reply->status == SCMessage::SUCCESS ? ScriptLocalization::msg_player_not_exist()
                                                    : ScriptLocalization::error());
}

// The find button comes back when the code is changed.
void FindFriendPanel::ShowFound(const Mp::Pvp::Player& player) {
  constexpr float kWithPlayer = 560;
  sBackgroundInviteMember->SetHeight(kWithPlayer);
  itemInviteMember->object().SetActive(true);
  itemInviteMember->SetData(player);
  relation->object().SetActive(true);
  relation->ShowFor(player.code);
}

// ---- friends and requests

void PopupFriendsRequest::OnEnabled() {
  gInvite->SetActive(false);
  // Shows the count already known; the listener below then follows its updates while the popup is
  // enabled.
  ShowBadge();
  Messages::Listen(EventName::LoadProfile::LoadFriendshipStats, WhileEnabled(this), &PopupFriendsRequest::ShowBadge);
  Messages::Listen(EventName::LoadProfile::LoadFriendRequest, WhileEnabled(this),
                   &PopupFriendsRequest::OnLoadFriendRequest);
  ChooseTab(false);
}

void PopupFriendsRequest::ShowBadge() {
  int32_t waiting = CachePvp::FriendshipStats.numRequested;
  backgroundValueRequest->SetActive(waiting > 0);
  labelBackgroundValueRequest->SetText(std::to_string(waiting));
}

void PopupFriendsRequest::bFriends() {
  SoundManager::PlayClickButton();
  // A tap on the tab that is already open only clicks and doesn't load again.
  if (showsRequests_) ChooseTab(false);
}

void PopupFriendsRequest::bClan() {
  SoundManager::PlayClickButton();
  if (!showsRequests_) ChooseTab(true);
}

void PopupFriendsRequest::bSend() {
  SoundManager::PlayClickButton();
  gInvite->SetActive(true);
}

void PopupFriendsRequest::ChooseTab(bool requests) {
  // Must come before Start, or it would stop the new routine as well. It keeps the other tab's
  // loading from going on behind this one.
  StopRoutines();
  showsRequests_ = requests;
  gFriends->SetActive(!requests);
  gClan->SetActive(requests);
  sBtnFriends->SetPicture(requests ? TAB_DEACTIVE : TAB_ACTIVE);
  sBtnClan->SetPicture(requests ? TAB_ACTIVE : TAB_DEACTIVE);
  lNoFriends->SetActive(false);
  lNoClan->SetActive(false);
  // The lists of both tabs are emptied, so that old rows don't show up when a tab comes back.
  for (Ref<RelationList>& list : object().GetAll<RelationList>(true)) list->Blank();
  Start(requests ? LoadRequests() : LoadFriendLists(fxloading, lNoFriends));
}

Routine PopupFriendsRequest::LoadRequests() {
  // Takes no rows from the reply: OnLoadFriendRequest draws them when the message comes, and here
  // only a refusal is dealt with.
  for (;; co_await NextLogin()) {
    gClan->Get<RelationList>()->Blank();
    auto mark = ShowLoading(fxloading);
    auto reply = co_await Ask<SCMyRequests>(CSMyRequests{});
    if (reply) Refused(*reply);
  }
}

void PopupFriendsRequest::OnLoadFriendRequest(const SCMyRequests& reply) {
  // An answer may come after the change to the friends tab, where it must not turn on the note
  // about missing requests.
  if (!showsRequests_ || reply.status != SCMessage::SUCCESS) return;
  lNoClan->SetActive(reply.players.empty());
  if (reply.players.empty()) return gClan->Get<RelationList>()->Blank();
  Messages::Send(EventName::LoadProfile::LoadedFriendRequest, reply.players);
}

void PopupFriendsRequest::bBack() {
  SoundManager::PlayClickButton();
  // Goes back one step at a time, the panel before the popup. The back key comes this way too,
  // through OnBack.
  if (gInvite->active())
    gInvite->SetActive(false);
  else
    PopupManager::Instance()->HideFriendsRequest();
}

// ---- follows

Routine PopupFollow::Load() {
  // Good answers reach the wait for the next login at the end of a pass, failed and refused ones
  // through continue. The loading mark is gone by then, as its scope is the single pass.
  for (;; co_await NextLogin()) {
    list->Blank();
    lNoFollow->SetActive(false);
    auto mark = ShowLoading(loading);
    auto reply = co_await Ask<SCMyFollow>(CSMyFollows{});
    if (!reply || Refused(*reply)) continue;
    lNoFollow->SetActive(reply->players.empty());
    // An empty answer needs no message, since the list was blanked at the start of the pass.
    if (!reply->players.empty()) Messages::Send(EventName::LoadProfile::LoadedFollow, reply->players);
  }
}

void PopupFollow::OnClickClosePopup() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideFollowPopup();
}
