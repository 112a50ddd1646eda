#pragma once
#include "game/popups/craft_choice.h"

// One ship in the backup popup, with the calls that it has left today.
class ElementCallingBackup : public CraftChoice {
 public:
  void CreateItem(AircraftTypeEnum aircraftType);
  AircraftTypeEnum AircraftType() const { return AircraftTypeEnum(craft().type()); }
  // Unlocked, and not used up today.
  bool CanBeCalled() const;

  FIELDS_AND(CraftChoice, lRemainTimes, sBG, sLock, sBGMask)

 protected:
  bool Admits() const override;

 private:
  Ref<Label> lRemainTimes;
  Ref<UISprite> sBG;
  Ref<SceneObject> sLock, sBGMask;
  int remainTimes = 0;
};

// Offered once in a campaign level, when the ship is lost a second time: go on with another ship of the hangar. Each
// ship can be called only so often a day.
class PopupCallingBackup : public CraftChooser {
 public:
  void OnClickBtnConfirm();
  // Declines; the level is lost.
  void OnClickOutsidePopUp();

  void OnEnabled() override;

  FIELDS_AND(CraftChooser, lTimePerDay, lReduceLife)
  OPERATIONS(OnClickBtnConfirm, OnClickOutsidePopUp)

 private:
  void InitListElements();
  void SelectDefault();

  Ref<Label> lTimePerDay, lReduceLife;
};
