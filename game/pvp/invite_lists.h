#pragma once
#include "game/lists/record_list.h"
#include "game/net/records/player.h"

// Players who can be invited to a match. A tap chooses one as CachePvp::Opponent, whose row is marked.
class InviteList : public ListOf<Mp::Pvp::Player> {
 public:
  // Nobody is chosen any more.
  void ClearChoice();

 protected:
  void OnClick(const Mp::Pvp::Player& player) override;
};

// The player's friends.
class InfiniteListInviteFriends : public InviteList {
 public:
  void OnEnabled() override;
};
using InfiniteListInviteFriends2v2 = InfiniteListInviteFriends;

// The members of the player's clan.
class InfiniteListInviteClan2v2 : public InviteList {
 public:
  void OnEnabled() override;
};

// The row of all of them.
class InfiniteItemInviteFriends : public RowOf<Mp::Pvp::Player> {
 public:
  void SetData(const Mp::Pvp::Player& player) override;

 private:
  Ref<SceneObject> sBigFrame;  // the mark
  FIELDS(sBigFrame)
};
using InfiniteItemInviteFriends2v2 = InfiniteItemInviteFriends;
using InfiniteItemInviteClan2v2 = InfiniteItemInviteFriends;
