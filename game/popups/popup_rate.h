#pragma once
#include "engine/object/behaviour.h"

// Asks the player to rate the game. It comes at most three times by itself, never twice on a day of the month, and
// never again after a rating.
class PopupRate : public Behaviour {
 public:
  void ShowPopupRate();
  void OnClick5Stars();   // leads on to the store
  void OnClick14Stars();  // one to four
  void ShowPopupThanks();
  void PressButtonBack();
  void ClosePopupThanks() { PressButtonBack(); }
  static bool IsTheSameDay();
  // Whether a victory may be followed by this popup; logs the reason when not.
  static bool CanShowPopupRate();
  // Records that the player has rated: the popup never comes again, and the daily quest for it is done.
  static void Remember();

  OPERATIONS(ShowPopupRate, OnClick5Stars, OnClick14Stars, ShowPopupThanks, PressButtonBack, ClosePopupThanks)

 private:
  void Rate(int32_t stars);

  Ref<SceneObject> question, popupThanks;

  FIELDS(question, popupThanks)
};
