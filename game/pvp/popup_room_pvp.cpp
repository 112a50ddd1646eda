#include "game/pvp/popup_room_pvp.h"

#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/popups/toast.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupRoomPvP)

void PopupRoomPvP::ShowPopupRoom(RoomType type) {
  roomType = type;
  object().SetActive(true);
}

void PopupRoomPvP::LoadUI() {
  const bool joins = roomType == RoomType::Join;
  for (const Ref<Label>& label : {lTitle, lButtonName}) label->SetTerm(joins ? ScriptTerms::join : ScriptTerms::create);
  inputRoomName->SetValue(joins ? "" : VuroCacheGame::GetPrivateRoomNamePvP());
  inputPassword->SetValue("");
}

void PopupRoomPvP::OnClickBtnCreateOrJoin() {
  SoundManager::PlayClickButton();
  const std::string& name = inputRoomName->value();
  if (name.empty()) return ShowRefusal("Please enter a valid room name!!!", 1.56f);
  roomType == RoomType::Join ? JoinRoom(name) : CreateRoom(name);
}

void PopupRoomPvP::OnClickBtnClose() {
  SoundManager::PlayClickButton();
  object().SetActive(false);
}
