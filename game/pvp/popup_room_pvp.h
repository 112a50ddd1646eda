#pragma once
#include "engine/ui/text_input.h"

// The panel of "PVPMain" for rooms with a name. No server has such rooms yet, so the panel only checks the name, and
// the hub's two buttons for it stay hidden.
class PopupRoomPvP : public Behaviour {
 public:
  enum class RoomType { Create, Join };

  void ShowPopupRoom(RoomType type);
  void OnClickBtnCreateOrJoin();
  void OnClickBtnClose();

  void OnEnabled() override { LoadUI(); }

 private:
  void LoadUI();
  void CreateRoom(const std::string& name) {}
  void JoinRoom(const std::string& name) {}

  RoomType roomType = RoomType::Create;
  Ref<TextInput> inputRoomName, inputPassword;
  Ref<Label> lTitle, lButtonName;

  FIELDS(inputRoomName, inputPassword, lTitle, lButtonName)
  OPERATIONS(OnClickBtnCreateOrJoin, OnClickBtnClose)
};
