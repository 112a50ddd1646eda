/*
 * Opens the hangar popups from the home screen, each behind a check of campaign progress that also
 * tells the player why a door stays shut. While enabled, it has the home screen's ship redrawn
 * when a message says that the selected item has changed.
 */
#include "game/hangar/hangar_doors.h"

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/home/change_plane_show.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"

COMPONENT(HangarDoors)

namespace {

// Whether the player has completed this level; tells them otherwise.
bool DoorOpensAfter(int32_t level) {
  // Played before the check, so a refusal sounds the same as an opening popup.
  SoundManager::PlayShowPopup();
  // Strictly greater: for level 5, a saved value of 5 still refuses and 6 opens.
  if (CacheGame::GetMaxLevel3Difficult() > level) return true;
  PopupManagerPelar::Instance()->ShowTextNotifiToast(
      Filled(ScriptLocalization::msg_unlock_by_level(), "level_number", std::to_string(level)), false);
  return false;
}

}  // namespace

void HangarDoors::OnEnabled() {
  // The listener is tied to this object being enabled. The ship display can be absent when the
  // message comes, hence the check.
  Messages::Listen(EventName::OnSelectDeviceItemChange, WhileEnabled(this), [] {
    if (Ref<ChangePlaneShow> ship = ChangePlaneShow::Instance()) ship->ChangePlaneShowInUI();
  });
}

void HangarDoors::OpenAircraft() {
  if (DoorOpensAfter(0)) PopupManagerPelar::Instance()->ShowSelectAircraftPopup(OpenSelectFromType::FromHome, false);
}

void HangarDoors::OpenLeftWingman() {
  if (!DoorOpensAfter(0)) return;
  PopupManagerPelar::Instance()->ShowSelectWingmanPopup(WingmanPosType::LeftWingman, OpenSelectFromType::FromHome,
                                                        false);
}

void HangarDoors::OpenRightWingman() {
  if (!DoorOpensAfter(5)) return;
  PopupManagerPelar::Instance()->ShowSelectWingmanPopup(WingmanPosType::RightWingman, OpenSelectFromType::FromHome,
                                                        false);
}

void HangarDoors::OpenWing() {
  if (DoorOpensAfter(35)) PopupManagerPelar::Instance()->ShowSelectWingPopup(OpenSelectFromType::FromHome, false);
}
