#pragma once
#include "engine/ui/text_input.h"

// Takes a gift code and sends it to the server. The rewards of a valid code go to the claim popup.
class PopupGiftCode : public Behaviour {
 public:
  void ButtonSubmit();
  void BackButton();
  void OnEnabled() override;

 private:
  void ClearInput();

  Ref<TextInput> uiInputScript;

  FIELDS(uiInputScript)
  OPERATIONS(ButtonSubmit, BackButton)
};
