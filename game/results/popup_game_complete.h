#pragma once
#include "game/results/popup_game_result.h"

// The victory popup of a campaign level: new stars land one after the other, and score and gold count up.
class PopupGameComplete : public PopupGameResult {
 public:
  void ButtonNextLevel();

  void OnFirstFrame() override;

  FIELDS_AND(PopupGameResult, panelFirstRewardsLevel, objBtnNext, objBtnMap, objBtnMapSmall, fxStar)
  OPERATIONS_AND(PopupGameResult, ButtonNextLevel)

 protected:
  Places places() const override { return {ZqAdsManager::btn_video_X2CoinWin, ZqAdsManager::btn_Inter_RetryWin}; }

 private:
  void OpenOthers();
  Routine LandStars();
  Routine Land(int n);

  Ref<SceneObject> panelFirstRewardsLevel, objBtnNext;
  Ref<SceneObject> objBtnMap, objBtnMapSmall;  // after an extra level the map button replaces "next"
  Ref<SceneObject> fxStar;                     // the flash of a landing star
};
