#pragma once
#include "engine/ui/sprite.h"
#include "engine/ui/text_input.h"
#include "game/clans/member_cards.h"
#include "game/popups/back_key.h"
#include "game/social/friend_lists.h"
#include "game/social/friendship.h"

// Looks up a player by their code and offers to ask for their friendship. A panel within the friends popup.
class FindFriendPanel : public Behaviour {
 public:
  void OnChangeInputInviteMember();
  void bFindMemberInvite();

  void OnEnabled() override;

 private:
  Routine Find(std::string code);
  void ShowFound(const Mp::Pvp::Player& player);

  Ref<UISprite> sBackgroundInviteMember;  // grows for the player who was found
  Ref<ItemFindMemberClan> itemInviteMember;
  Ref<SceneObject> buttonFindInviteMember, buttonFindInviteMemberDeactive;
  Ref<TextInput> inputFindMember;
  Ref<FriendshipButtons> relation;

  FIELDS(sBackgroundInviteMember, itemInviteMember, buttonFindInviteMember, buttonFindInviteMemberDeactive,
         inputFindMember, relation)
  OPERATIONS(OnChangeInputInviteMember, bFindMemberInvite)
};

// The player's friends, and those who want to be friends.
class PopupFriendsRequest : public Behaviour, public AnswersBack {
 public:
  static constexpr const char *TAB_ACTIVE = "2vs2_list_tab_1", *TAB_DEACTIVE = "2vs2_list_tab_0";

  void bFriends();
  void bClan();  // the requests
  void bSend();  // opens the find panel
  void bBack();  // closes the find panel, or else the popup

  bool OnBack() override { return bBack(), true; }
  void OnEnabled() override;

 private:
  void ChooseTab(bool requests);
  Routine LoadRequests();
  void OnLoadFriendRequest(const SCMyRequests& reply);
  void ShowBadge();

  Ref<SceneObject> gFriends, gClan, gInvite;  // the two tabs and the find panel
  Ref<UISprite> sBtnFriends, sBtnClan;
  Ref<SceneObject> fxloading, lNoFriends, lNoClan;
  Ref<SceneObject> backgroundValueRequest;
  Ref<Label> labelBackgroundValueRequest;
  bool showsRequests_ = false;

  FIELDS(gFriends, gClan, gInvite, sBtnFriends, sBtnClan, fxloading, lNoFriends, lNoClan, backgroundValueRequest,
         labelBackgroundValueRequest)
  OPERATIONS(bFriends, bClan, bSend, bBack)
};

// The players whom the player follows.
class PopupFollow : public Behaviour {
 public:
  void ShowFollow() { Start(Load()); }
  void OnClickClosePopup();

 private:
  Routine Load();

  Ref<SceneObject> loading, lNoFollow;
  Ref<InfiniteListPopulatorFollow> list;

  FIELDS(loading, lNoFollow, list)
  OPERATIONS(OnClickClosePopup)
};
