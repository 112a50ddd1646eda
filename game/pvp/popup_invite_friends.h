#pragma once
#include "engine/ui/button.h"
#include "engine/ui/sprite.h"
#include "game/pvp/invite_lists.h"

// Lets the player choose a friend and challenge them. A layout may have a second tab for the members of the clan.
class PopupInviteFriends : public Behaviour {
 public:
  static constexpr const char *TAB_ACTIVE = "2vs2_list_tab_1", *TAB_DEACTIVE = "2vs2_list_tab_0";

  void bFriends();
  void bClan();
  void bSend();
  virtual void bBack();

  void OnEnabled() override;
  void OnFrame() override;

 protected:
  virtual void Invite(const std::string& code);

 private:
  void ChooseTab(bool clan);
  Routine LoadClan();

  Ref<InviteList> gFriends, gClan;
  Ref<UISprite> sBtnFriends, sBtnClan;
  Ref<SceneObject> fxloading, lNoFriends, lNoClan;
  Ref<Button> send;
  bool showsClan_ = false;

  FIELDS(gFriends, gClan, sBtnFriends, sBtnClan, fxloading, lNoFriends, lNoClan, send)
  OPERATIONS(bFriends, bClan, bSend, bBack)
};

// The same for a partner in two against two.
class PopupInviteFriends2v2 : public PopupInviteFriends {
 public:
  void bBack() override;

 protected:
  void Invite(const std::string& code) override;
};
