#pragma once
#include "engine/ui/text_input.h"

struct SCGiftcode;

// Takes a gift code and sends it to the server. The rewards of a valid code go to the claim popup.
class PopupGiftCode : public Behaviour {
 public:
  // The server's answer counts whether or not the popup is still open: the code is used up by then.
  static void OnGiftCode(const SCGiftcode& answer);

  void ButtonSubmit();
  void BackButton();
  void OnEnabled() override;

 private:
  void ClearInput();

  Ref<TextInput> uiInputScript;

  FIELDS(uiInputScript)
  OPERATIONS(ButtonSubmit, BackButton)
};
