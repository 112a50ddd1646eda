#pragma once
#include "game/clans/popup_clan.h"

// What the leaders do with members, and leaving. A question comes first: CachePvp::memberPlayer and
// typeActionMemberClan say whom and what it is about.
class MemberActions : public Behaviour {
 public:
  enum Action { ToVice, ToMember, ToMaster, Kick, Leave };

  void ShowPopupConfirm();
  void bOkConfirm();
  void bNoConfirm() { popupConfirm->SetActive(false); }
  void bQuit();

  // Tells the player to choose a new master first (0), or that there are enough vice masters (1).
  void ShowSetMasterPopup(int32_t type);
  void bCloseSetMasterPopup() { popupHaveToSetMaster->SetActive(false); }

 private:
  Ref<SceneObject> popupConfirm, popupHaveToSetMaster;
  Ref<Label> textConfirm, textConfirmMember, textPopupOk;

  FIELDS(popupConfirm, popupHaveToSetMaster, textConfirm, textConfirmMember, textPopupOk)
  OPERATIONS(bOkConfirm, bNoConfirm, bQuit, bCloseSetMasterPopup)
};
