#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

struct SocialTask;

// The community popup: gold and gems for following the game on social networks, for sharing it once a day, and for
// friends who play too. Everything that it shows is read anew at each redraw.
class PopupSocial : public Behaviour {
 public:
  void OnClickBtnLikeFB() { Press("likeFB"); }
  void OnClickBtnJoinGroupFB() { Press("joinGroupFB"); }
  void OnClickBtnFollowInstagram() { Press("followInstagram"); }
  void OnClickBtnFollowTwitter() { Press("followTwitter"); }
  void OnClickBtnShareFB() { Press("shareFB"); }
  void OnClickBtnFriends1() { Press("friends1"); }
  void OnClickBtnFriends5() { Press("friends5"); }
  void OnClickBtnFriends10() { Press("friends10"); }
  void OnClickBtnFriends20() { Press("friends20"); }
  void ClosePopup();

  // Whether the last share was on another day of the month.
  static bool CanShareFacebook();
  void ReloadUI();

  void OnEnabled() override;

 private:
  void Press(const std::string& row);
  void ShowTask(const SocialTask& task);

  Ref<Label> labelTotalFriendsFB;

  FIELDS(labelTotalFriendsFB)
  OPERATIONS(OnClickBtnLikeFB, OnClickBtnJoinGroupFB, OnClickBtnFollowInstagram, OnClickBtnFollowTwitter,
             OnClickBtnShareFB, OnClickBtnFriends1, OnClickBtnFriends5, OnClickBtnFriends10, OnClickBtnFriends20,
             ClosePopup)
};
