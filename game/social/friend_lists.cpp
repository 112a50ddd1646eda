#include "game/social/friend_lists.h"

#include "game/frame/sound_manager.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/social/friendship.h"
#include "game/social/player_card.h"

COMPONENT(InfiniteListFriends)
COMPONENT(InfiniteItemFriends)
COMPONENT(InfiniteListPopulatorFriendRequest)
COMPONENT(ItemFriendsRequest)
COMPONENT(InfiniteListPopulatorFollow)
COMPONENT(ItemFollow)

namespace {

template <class Request>
Routine ChangeRelation(Ref<PooledList> list, Request request, int before, int waiting, int done) {
  list->SetState(request.code, waiting);
  Decision decision = co_await Order(request, {}, kSilent);
  if (list->State(request.code) == waiting) list->SetState(request.code, decision == Decision::Yes ? done : before);
}

}  // namespace

void RelationList::OnClick(const Mp::Pvp::Player& player) { PopupManager::Instance()->ShowProfilePopupOnTop(player); }

void RelationList::Learn(const std::string& code, int state) {
  if (Find(code) != originalData.end()) SetState(code, state);
}

void RelationRow::SetData(const Mp::Pvp::Player& player) {
  Get<PlayerCard>()->Show(player);
  for (size_t i = 0; i < states.size(); ++i) states[i]->SetActive(int(i) == state(firstState));
}

template <class Request>
void RelationRow::Change(const Request& request, int waiting, int done) {
  SoundManager::PlayClickButton();
  listPopulator->Start(ChangeRelation(listPopulator, request, state(firstState), waiting, done));
}

Routine LoadFriendLists(Ref<SceneObject> loading, Ref<SceneObject> none) {
  Living listening;
  Messages::Listen(EventName::LoadProfile::LoadedListFriends, &listening, [none](const SCMyFriends& reply) {
    if (reply.status == SCMessage::SUCCESS) none->SetActive(reply.total == 0);
  });
  for (;; co_await NextLogin()) {
    auto mark = ShowLoading(loading);
    auto reply = co_await Ask<SCMyFriends>(CSMyFriends{});
    if (reply) Refused(*reply);
  }
}

// ---- friends

void InfiniteListFriends::OnEnabled() {
  Messages::Listen(EventName::LoadProfile::LoadedListFriends, WhileEnabled(this), [this](const SCMyFriends& reply) {
    if (reply.status == SCMessage::SUCCESS) InitTableView(reply.players);
  });
  Messages::Listen(EventName::LoadProfile::Unfriend, WhileEnabled(this), [this](const SCUnFriend& reply) {
    if (reply.status == SCMessage::SUCCESS) Learn(reply.code, InfiniteItemFriends::kRemoved);
  });
}

void InfiniteItemFriends::Choose(int state) {
  SoundManager::PlayClickButton();
  SetState(state);
}

void InfiniteItemFriends::bAccept() { Change(CSUnFriend{.code = record().code}, kWaiting, kRemoved); }

// ---- requests

void InfiniteListPopulatorFriendRequest::OnEnabled() {
  Messages::Listen(EventName::LoadProfile::LoadedFriendRequest, WhileEnabled(this),
                   [this](const std::vector<Mp::Pvp::Player>& players) { InitTableView(players); });
  Messages::Listen(EventName::LoadProfile::RequestFriend, WhileEnabled(this), [this](const SCRequestFriend& reply) {
    if (MadeFriends(reply)) Learn(reply.code, ItemFriendsRequest::kAccepted);
    if (WasDenied(reply)) Learn(reply.code, ItemFriendsRequest::kDenied);
  });
}

void ItemFriendsRequest::PressButtonAccept() {
  Change(CSRequestFriend{.type = CSRequestFriend::ACCEPT, .code = record().code}, kWaiting, kAccepted);
}

void ItemFriendsRequest::PressButtonDeny() {
  Change(CSRequestFriend{.type = CSRequestFriend::REJECT, .code = record().code}, kWaiting, kDenied);
}

// ---- follows

void InfiniteListPopulatorFollow::OnCreated() {
  RelationList::OnCreated();
  Messages::Listen(EventName::LoadProfile::LoadedFollow, this,
                   [this](const std::vector<Mp::Pvp::Player>& players) { InitTableView(players); });
  Messages::Listen(EventName::LoadProfile::FollowFriend, this, [this](const SCFollow& reply) {
    if (reply.status != SCMessage::SUCCESS) return;
    Learn(reply.code, reply.type == CSFollow::FOLLOW ? ItemFollow::kFollowed : ItemFollow::kNotFollowed);
  });
}

void ItemFollow::PressButtonAccept() {
  Change(CSFollow{.type = CSFollow::FOLLOW, .code = record().code}, kFollowSent, kFollowed);
}

void ItemFollow::PressButtonDeny() {
  Change(CSFollow{.type = CSFollow::UNFOLLOW, .code = record().code}, kUnfollowSent, kNotFollowed);
}
