#pragma once
#include "game/lists/record_list.h"
#include "game/net/records/player.h"

// The lists of players to whom the player has a relation. A row shows the object of `states` whose place is the state
// that the list remembers for its player, such as the buttons to accept and deny, or the answer that was given.

class RelationRow : public RowOf<Mp::Pvp::Player> {
 public:
  void SetData(const Mp::Pvp::Player& player) override;

 protected:
  // Sends a request about the player. The row is in the state `waiting` until the answer, and then in `done`, or again
  // in its present state if there is none or a refusal. The list does this, so the row may be gone by then.
  template <class Request>
  void Change(const Request& request, int waiting, int done);

  int firstState = 0;
  std::vector<Ref<SceneObject>> states;

  FIELDS(firstState, states)
};

class RelationList : public ListOf<Mp::Pvp::Player> {
 protected:
  void OnClick(const Mp::Pvp::Player& player) override;
  // The server has told the relation to a player, whichever screen had asked, and however late.
  void Learn(const std::string& code, int state);
};

// Asks for the player's friends, also after each later log-in. The lists that are open draw them; `none` shows while
// there aren't any. The server also tells when that changes.
Routine LoadFriendLists(Ref<SceneObject> loading, Ref<SceneObject> none);

// ---- the player's friends

class InfiniteListFriends : public RelationList {
 public:
  void OnEnabled() override;
};

class InfiniteItemFriends : public RelationRow {
 public:
  enum { kUsual, kConfirming, kRemoved, kWaiting };
  void bUnfriend() { Choose(kConfirming); }
  void bAccept();
  void bDeny() { Choose(kUsual); }
  OPERATIONS(bUnfriend, bAccept, bDeny)

 private:
  void Choose(int state);
};

// ---- those who want to be friends

class InfiniteListPopulatorFriendRequest : public RelationList {
 public:
  void OnEnabled() override;
};

class ItemFriendsRequest : public RelationRow {
 public:
  enum { kPending, kAccepted, kDenied, kWaiting };
  void PressButtonAccept();
  void PressButtonDeny();
  OPERATIONS(PressButtonAccept, PressButtonDeny)
};

// ---- those whom the player follows

class InfiniteListPopulatorFollow : public RelationList {
 public:
  void OnCreated() override;
};

class ItemFollow : public RelationRow {
 public:
  enum { kNotFollowed, kFollowSent, kFollowed, kUnfollowSent };
  void PressButtonAccept();
  void PressButtonDeny();
  OPERATIONS(PressButtonAccept, PressButtonDeny)
};
