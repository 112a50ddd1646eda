#pragma once
#include "game/levels/popup_game_result.h"

// A campaign level was won: its stars land one after the other, score and gold count up, and the next level waits.
class PopupGameComplete : public PopupGameResult {
 public:
  void ButtonNextLevel();

  void OnFirstFrame() override;

  FIELDS_AND(PopupGameResult, panelFirstRewardsLevel, panelSumary, frame, objBtnNext, fxStar)
  OPERATIONS_AND(PopupGameResult, ButtonNextLevel)

 protected:
  Places places() const override { return {ZqAdsManager::btn_video_X2CoinWin, ZqAdsManager::btn_Inter_RetryWin}; }

 private:
  // Without first-clear rewards the popup is shorter by their height.
  void CloseUp(float height);
  void OpenOthers();
  Routine LandStars();
  Routine Land(int n);

  Ref<SceneObject> panelFirstRewardsLevel, panelSumary, objBtnNext;
  Ref<UISprite> frame;
  Ref<SceneObject> fxStar;  // the light of a star that lands
};
