#pragma once
#include "engine/ui/text_input.h"

// Asks for the name that every online feature needs, then opens the feature for which it was asked.
class PopupRegisterPvP : public Behaviour {
 public:
  // One of the targets of PopupManager::ShowRegisterPopup.
  void SetTargetScreen(const std::string& target) { targetScreen = target; }
  // Opens the target and forgets it. The ranking may be closed; then it stays the target.
  void ShowTargetScreen();

  void OnClickBtnGo();
  void OnClickBtnClose();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  Ref<TextInput> inputName;
  std::string targetScreen;

  FIELDS(inputName)
  OPERATIONS(OnClickBtnGo, OnClickBtnClose)
};
