#pragma once
#include "engine/ui/text_input.h"

// Asks for the name that every online feature needs, then opens the feature for which it was asked. A log-in to a
// social network brings the name of the account that is linked there.
class PopupRegisterPvP : public Behaviour {
 public:
  // One of the targets of PopupManager::ShowRegisterPopup.
  void SetTargetScreen(const std::string& target) { targetScreen = target; }
  // Opens the target and forgets it. The ranking may be closed; then it stays the target.
  void ShowTargetScreen();

  void OnClickBtnGo();
  void OnClickBtnLoginFacebook();
  void LoginGamecenter();
  void OnClickBtnClose();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  Ref<TextInput> inputName;
  Ref<SceneObject> buttonLoginGamecenter;
  std::string targetScreen;

  FIELDS(inputName, buttonLoginGamecenter)
  OPERATIONS(OnClickBtnGo, OnClickBtnLoginFacebook, LoginGamecenter, OnClickBtnClose)
};
