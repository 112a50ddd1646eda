#pragma once
#include "engine/object/behaviour.h"
#include "game/net/social_messages.h"

// What an answer about a friendship means. A request to somebody who had asked already makes both friends at once.
bool MadeFriends(const SCRequestFriend& reply);
bool WasDenied(const SCRequestFriend& reply);

// What the player is to another player, and the buttons that change it: they ask for friendship, follow and unfollow. A
// layout has those of the objects below that it wants, each under its name; one of each group shows.
class FriendshipButtons : public Behaviour {
 public:
  // Asks the server what this player is. Until it answers no button shows, and never for the player's own code.
  void ShowFor(const std::string& code);

  void ButtonAddFriend();
  void bRequestSent();  // a tap on what shows in its place says why
  void ButtonFollow();
  void ButtonUnfollow();

  void OnEnabled() override;

 private:
  enum Friendship { kUnknown, kStranger, kAsked, kFriend };
  enum Following { kUnclear, kNotFollowed, kFollowSent, kFollowed, kUnfollowSent };

  Routine Load();
  Routine AskForFriendship();
  Routine Send(CSFollow request, Following waiting);
  void OnFriendshipStatus(const SCFriendshipStatus& reply);
  void OnRequestFriend(const SCRequestFriend& reply);
  void OnFollowFriend(const SCFollow& reply);
  bool IsAbout(const std::string& code) const { return code == code_ || code.empty(); }
  void Set(Friendship friendship);
  void Set(Following following);
  void Redraw();

  std::string code_;
  Friendship friendship_ = kUnknown;
  Following following_ = kUnclear;
  Ref<SceneObject> buttonAddFriends, buttonAddFriendsDeactive, buttonFriend;
  Ref<SceneObject> buttonFollow, buttonFollowDeactive, buttonUnfollow, buttonUnfollowDeactive;

  FIELDS(buttonAddFriends, buttonAddFriendsDeactive, buttonFriend, buttonFollow, buttonFollowDeactive, buttonUnfollow,
         buttonUnfollowDeactive)
  OPERATIONS(ButtonAddFriend, bRequestSent, ButtonFollow, ButtonUnfollow)
};
