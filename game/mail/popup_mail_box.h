#pragma once
#include "engine/ui/text_input.h"
#include "game/popups/back_key.h"

// The mailbox, with a form to write to the makers of the game.
class PopupMailBox : public Behaviour, public AnswersBack {
 public:
  void OpenSendMail();
  void ButtonSendMail();
  void CloseSendMail() { sendMailObject->SetActive(false); }
  // Closes the innermost of what is open.
  void ButtonClose();

  void OnEnabled() override;
  bool OnBack() override;

 private:
  // Once the list is there, too.
  Routine Announce();

  Ref<SceneObject> sendMailObject;
  Ref<TextInput> iMail;

  FIELDS(sendMailObject, iMail)
  OPERATIONS(OpenSendMail, ButtonSendMail, CloseSendMail, ButtonClose)
};
