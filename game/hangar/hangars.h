#pragma once
#include "game/hangar/popup_select_craft.h"

// What is special to each of the three hangars. Each of these lies on the object of a PopupSelectCraft.

// The ship hangar tells the clan war's battle set-up which ship was equipped.
class PopupSelectAircraft : public Behaviour {
 public:
  void OnCreated() override;
};

// Some levels of a wing cost energy, so the currency bar shows it in place of the video button.
class PopupSelectWing : public Behaviour {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};

// The wingman hangar works on one of the two places beside the ship, and keeps that place until it is opened for the
// other one.
class PopupSelectWingman : public Behaviour {
 public:
  static inline WingmanPosType wingmanPosType = WingmanPosType::LeftWingman;
  STATICS(wingmanPosType)

  // None keeps the place.
  void ShowPopUp(WingmanPosType type, OpenSelectFromType fromType, bool needToLoadFromTry);

 private:
  Ref<UISprite> sTitleBG, sPosition;
  Ref<Label> lPosition;

  FIELDS(sTitleBG, sPosition, lPosition)
};
