#pragma once
#include "game/frame/singleton.h"

// The controller of the map's scene. It hides what a new player can't use yet, reopens the pre-level popup after Next
// or Retry, and answers the back key.
class SelectLevelScene : public Singleton<SelectLevelScene> {
 public:
  void OnClickBtnEndless();

  void OnFirstFrame() override;

 private:
  void ShowButtons();
  void ReloadOnAccountChange();
  Routine AfterScenePanels();
  static void KeepCurrentLevelOpen();
  void CheckOpenPopupSelect();

  Ref<SceneObject> panel3Difficult, btnBack, btnEndless, btnQA, objTotalStar;

  FIELDS(panel3Difficult, btnBack, btnEndless, btnQA, objTotalStar)
  OPERATIONS(OnClickBtnEndless)
};

// The buttons at the top of the map.
class SelectLevelButton : public Behaviour {
 public:
  void ButtonBack();
  void ButtonSetup();
  void ButtonShop();
  OPERATIONS(ButtonBack, ButtonSetup, ButtonShop)
};
