#pragma once
#include "engine/ui/text_input.h"
#include "game/popups/back_key.h"
#include "game/social/clan_panel.h"

// The mailbox, with the clan that a mail invites to, and a form to write to the makers of the game.
class PopupMailBox : public Behaviour, public AnswersBack {
 public:
  void OpenSendMail();
  void ButtonSendMail();
  void CloseSendMail() { sendMailObject->SetActive(false); }
  void ButtonJoinClan();
  // Closes the innermost of what is open.
  void ButtonClose();

  void OnEnabled() override;
  bool OnBack() override;

 private:
  // Once the list is there, too.
  Routine Announce();
  Routine AcceptInvitation(int64_t clanId);

  Ref<ClanPanel> panelClanInfo;
  Ref<SceneObject> sendMailObject;
  Ref<TextInput> iMail;

  FIELDS(panelClanInfo, sendMailObject, iMail)
  OPERATIONS(OpenSendMail, ButtonSendMail, CloseSendMail, ButtonJoinClan, ButtonClose)
};
