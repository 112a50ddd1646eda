#pragma once
#include "engine/ui/label.h"

// Converts a save of the game's older versions, once: it pays back the levels of the old upgrade shop and the old
// secondary weapons, and takes them away. It lies in the home scene and offers itself there when it is due. Until the
// player confirms, nothing is changed.
class PopupConvertNewSystem : public Behaviour {
 public:
  static bool NeedShowPopup();
  void ShowPopup();
  void OnClickBtnConfirm();

  void OnFirstFrame() override;

 private:
  Ref<SceneObject> popupConvert;
  Ref<Label> lGoldNumber, lGemNumber;

  FIELDS(popupConvert, lGoldNumber, lGemNumber)
  OPERATIONS(ShowPopup, OnClickBtnConfirm)
};
