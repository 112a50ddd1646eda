#pragma once
#include <vector>

#include "engine/object/messages.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/craft.h"

// One ship in the backup popup, with its rank, its level and the calls it has left today.
class ElementCallingBackup : public Behaviour {
 public:
  void CreateItem(AircraftTypeEnum aircraftType);
  AircraftTypeEnum AircraftType() const { return aircraftType_; }
  // Unlocked, and not used up today.
  bool CanBeCalled() const;

  // Selects it, or says in a toast why it cannot be called.
  void OnClickAircraft();
  // Shows the frame and tells the popup.
  void SetAsSelected();
  void SetAsDeselected() { sSelected->SetActive(false); }

  FIELDS(lRemainTimes, sIcon, sRank, sBG, sLock, lLevel, sSelected, sBGMask)
  OPERATIONS(OnClickAircraft)

 private:
  Ref<Label> lRemainTimes, lLevel;
  Ref<UISprite> sIcon, sRank, sBG;
  Ref<SceneObject> sLock, sSelected, sBGMask;
  AircraftTypeEnum aircraftType_ = AircraftTypeEnum::BataFD;
  int remainTimes = 0;
};

MESSAGE(OnCallingBackup, Ref<ElementCallingBackup>)

// Offered once in a campaign level, when the ship is lost a second time: go on with another ship of the hangar. Each
// ship can be called only so often a day.
class PopupCallingBackup : public Behaviour {
 public:
  void OnClickBtnConfirm();
  // Declines; the level is lost.
  void OnClickOutsidePopUp();

  void OnEnabled() override;

  FIELDS(listElements, btnConfirm, lConfirm, lTimePerDay, lReduceLife)
  OPERATIONS(OnClickBtnConfirm, OnClickOutsidePopUp)

 private:
  void InitListElements();
  void SelectDefault();
  void OnSelectedCallingBackup(Ref<ElementCallingBackup> element);

  std::vector<Ref<ElementCallingBackup>> listElements;  // one for each other ship
  Ref<UISprite> btnConfirm;
  Ref<Label> lConfirm, lTimePerDay, lReduceLife;
  Ref<ElementCallingBackup> selectedCallingBackup;
};
