#include "game/social/friendship.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/gates.h"
#include "game/popups/order.h"
#include "game/state/cache_pvp.h"

COMPONENT(FriendshipButtons)
BIND_MESSAGE(SCRequestFriend)
BIND_MESSAGE(SCUnFriend)
BIND_MESSAGE(SCFollow)

bool MadeFriends(const SCRequestFriend& reply) {
  return reply.status == SCRequestFriend::BE_FRIEND ||
         (reply.status == SCMessage::SUCCESS && reply.type == CSRequestFriend::ACCEPT);
}

bool WasDenied(const SCRequestFriend& reply) {
  return reply.status == SCMessage::SUCCESS && reply.type == CSRequestFriend::REJECT;
}

// ---- The server's answers keep the player's own counts, and are told by a toast, whichever screen has asked.

namespace {

void Count(int32_t FriendshipStats::*what, int32_t change) {
  int32_t& count = CachePvp::FriendshipStats.*what;
  count = int32_t(std::clamp<int64_t>(int64_t(count) + change, 0, INT32_MAX));
}

}  // namespace

void SCRequestFriend::OnData() {
  if (MadeFriends(*this)) Count(&FriendshipStats::numFriend, 1);
  if (MadeFriends(*this) || WasDenied(*this)) Count(&FriendshipStats::numRequested, -1);
  if (MadeFriends(*this))
    ShowSuccess(ScriptLocalization::success());
  else if (!Refused(*this) && !WasDenied(*this))
    ShowSuccess(ScriptLocalization::request_sent());
  Messages::Send(EventName::LoadProfile::RequestFriend, *this);
  Messages::Send(EventName::LoadProfile::LoadFriendshipStats);
}

void SCUnFriend::OnData() {
  if (!Refused(*this, {}, kShortToast)) {
    Count(&FriendshipStats::numFriend, -1);
    ShowSuccess(ScriptLocalization::success(), kShortToast);
  }
  Messages::Send(EventName::LoadProfile::Unfriend, *this);
  Messages::Send(EventName::LoadProfile::LoadFriendshipStats);
}

void SCFollow::OnData() {
  if (status == SUCCESS) Count(&FriendshipStats::numFollow, type == CSFollow::FOLLOW ? 1 : -1);
  Messages::Send(EventName::LoadProfile::FollowFriend, *this);
  Messages::Send(EventName::LoadProfile::LoadFriendshipStats);
}

// ---- the buttons

void FriendshipButtons::OnEnabled() {
  Messages::Listen(EventName::LoadProfile::LoadFriendshipStatus, WhileEnabled(this),
                   &FriendshipButtons::OnFriendshipStatus);
  Messages::Listen(EventName::LoadProfile::RequestFriend, WhileEnabled(this), &FriendshipButtons::OnRequestFriend);
  Messages::Listen(EventName::LoadProfile::FollowFriend, WhileEnabled(this), &FriendshipButtons::OnFollowFriend);
  Messages::Listen(EventName::LoadProfile::Unfriend, WhileEnabled(this), [this](const SCUnFriend& reply) {
    if (reply.status == SCMessage::SUCCESS && reply.code == code_) Set(kStranger);
  });
}

void FriendshipButtons::ShowFor(const std::string& code) {
  StopRoutines();
  code_ = code;
  friendship_ = kUnknown;
  following_ = kUnclear;
  Redraw();
  if (!code.empty() && code != CachePvp::Code()) Start(Load());
}

Routine FriendshipButtons::Load() {
  for (;; co_await NextLogin()) {
    auto isMine = [code = code_](const SCFriendshipStatus& reply) {
      return reply.friendshipStatus && reply.friendshipStatus->code == code;
    };
    co_await Ask<SCFriendshipStatus>(CSFriendshipStatus{.code = code_}, isMine).OrTell("");
  }
}

// The server also tells this when the other player has answered.
void FriendshipButtons::OnFriendshipStatus(const SCFriendshipStatus& reply) {
  if (reply.status != SCMessage::SUCCESS || !reply.friendshipStatus) return;
  const FriendshipStatus& status = *reply.friendshipStatus;
  if (code_.empty() || status.code != code_) return;
  Set(status.isFriend ? kFriend : status.isRequesting ? kAsked : kStranger);
  Set(status.isFollowing ? kFollowed : kNotFollowed);
}

void FriendshipButtons::ButtonAddFriend() {
  SoundManager::PlayClickButton();
  if (Gates::Named("")) Start(AskForFriendship());
}

Routine FriendshipButtons::AskForFriendship() {
  Set(kAsked);
  if (co_await Order(CSRequestFriend{.code = code_}, {}, kSilent) == Decision::None) Set(kStranger);
}

void FriendshipButtons::bRequestSent() {
  SoundManager::PlayClickButton();
  ShowSuccess(friendship_ == kFriend ? ScriptLocalization::title_is_friend() : ScriptLocalization::request_sent());
}

void FriendshipButtons::OnRequestFriend(const SCRequestFriend& reply) {
  if (!IsAbout(reply.code)) return;
  if (MadeFriends(reply)) return Set(kFriend);
  if (reply.status != SCMessage::SUCCESS) return Set(friendship_ == kAsked ? kStranger : friendship_);
  if (reply.type == CSRequestFriend::REQUEST) Set(kAsked);
}

void FriendshipButtons::ButtonFollow() {
  SoundManager::PlayClickButton();
  if (Gates::Named("")) Start(Send(CSFollow{.type = CSFollow::FOLLOW, .code = code_}, kFollowSent));
}

void FriendshipButtons::ButtonUnfollow() {
  SoundManager::PlayClickButton();
  Start(Send(CSFollow{.type = CSFollow::UNFOLLOW, .code = code_}, kUnfollowSent));
}

Routine FriendshipButtons::Send(CSFollow request, Following waiting) {
  Following before = following_;
  Set(waiting);
  Decision decision = co_await Order(request, {}, kSilent);
  if (following_ != waiting) co_return;
  Set(decision != Decision::Yes ? before : waiting == kFollowSent ? kFollowed : kNotFollowed);
}

void FriendshipButtons::OnFollowFriend(const SCFollow& reply) {
  if (reply.status == SCMessage::SUCCESS && reply.code == code_)
    Set(reply.type == CSFollow::FOLLOW ? kFollowed : kNotFollowed);
}

void FriendshipButtons::Set(Friendship friendship) {
  friendship_ = friendship;
  Redraw();
}

void FriendshipButtons::Set(Following following) {
  following_ = following;
  Redraw();
}

void FriendshipButtons::Redraw() {
  const std::pair<Ref<SceneObject>&, bool> kShown[] = {{buttonAddFriends, friendship_ == kStranger},
                                                       {buttonAddFriendsDeactive, friendship_ == kAsked},
                                                       {buttonFriend, friendship_ == kFriend},
                                                       {buttonFollow, following_ == kNotFollowed},
                                                       {buttonFollowDeactive, following_ == kFollowSent},
                                                       {buttonUnfollow, following_ == kFollowed},
                                                       {buttonUnfollowDeactive, following_ == kUnfollowSent}};
  for (const auto& [button, shown] : kShown) {
    if (button) button->SetActive(shown);
  }
}
