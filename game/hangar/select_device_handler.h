#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/player/craft_animations.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/craft_entry.h"

// The loadout: four slots that show the ship, its wingmen and its wing, each with an arrow while the craft can be
// improved. A tap on a slot opens its hangar. The template "hangar/loadout" is the one of the pre-level popup.
class SelectDeviceHandler : public Behaviour {
 public:
  // The tile and the caption of a slot. A layout may leave them out.
  struct SlotFrame {
    Ref<UISprite> cell;
    Ref<Label> words;
    FIELDS(cell, words)
  };

  static constexpr const char *SPRITE_LOCK = "home_locked_slot", *SPRITE_WINGMAN_NOT_CHOSEN = "home_Dron_empty_slot",
                              *SPRITE_WING_NOT_CHOSEN = "home_Wing_empty_slot",
                              *SPRITE_WING_CHOOSEN_BG = "hangar_bullet_0";
  // The wingman that an event level puts into the right slot.
  static constexpr WingmanTypeEnum kEventWingman = WingmanTypeEnum::LightningBlade;

  void ShowPanel();
  void LoadUI();

  void OnClickBtnAircraft();
  void OnClickBtnLeftWingman();
  void OnClickBtnRightWingman();
  void OnClickBtnWing();

  void OnFirstFrame() override;
  void OnDisabled() override { ShowNotices(); }

 private:
  void ShowAircraft();
  void ShowLeftWingman();
  void ShowRightWingman();
  void ShowWing();
  void ShowNotices();
  bool LendsWingman() const;
  void OpenHangar(CraftEntry::Kind kind, WingmanPosType place, const char* button);

  OpenSelectFromType openSelectFromType = OpenSelectFromType::FromHome;
  Ref<AircraftAnimations> aircraftAnimations;
  Ref<UISprite> leftWingmanIcon, rightWingmanIcon, btnWingBG;
  Ref<WingAnimations> wingAnimations;
  Ref<SceneObject> sNotify;  // marks the left slot as new until it is first opened
  Ref<SceneObject> aircraftArrow, leftWingmanArrow, rightWingmanArrow, wingArrow;
  SlotFrame aircraftFrame, leftWingmanFrame, rightWingmanFrame, wingFrame;
  // Optional notices that the level prescribes the ship, or the right wingman.
  Ref<SceneObject> extraLevelUI, eventUI;
  Ref<Label> lHaveToUseExtra, lHaveToUseEvent;

  FIELDS(openSelectFromType, aircraftAnimations, leftWingmanIcon, rightWingmanIcon, btnWingBG, wingAnimations, sNotify,
         aircraftArrow, leftWingmanArrow, rightWingmanArrow, wingArrow, aircraftFrame, leftWingmanFrame,
         rightWingmanFrame, wingFrame, extraLevelUI, eventUI, lHaveToUseExtra, lHaveToUseEvent)
  OPERATIONS(OnClickBtnAircraft, OnClickBtnLeftWingman, OnClickBtnRightWingman, OnClickBtnWing)
};
