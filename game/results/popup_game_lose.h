#pragma once
#include "game/results/popup_game_result.h"

// The popup after a lost campaign level, and after any end of an endless or event level. Each mode has its own panel.
class PopupGameLose : public PopupGameResult {
 public:
  void OnFirstFrame() override;

  FIELDS_AND(PopupGameResult, panelCampaignMode, panelEndLessMode, panelEventsMode, lNumWave, lGoldBonusEndLess,
             lPlaytime, lNumResourcesEvents)

 protected:
  Places places() const override { return {ZqAdsManager::btn_video_X2CoinLose, ZqAdsManager::btn_Inter_RetryLose}; }

 private:
  void ShowCampaign();
  void ShowEndless();
  void ShowEvent();
  void PushOffer();
  Routine OpenBars();

  Ref<SceneObject> panelCampaignMode, panelEndLessMode, panelEventsMode;
  Ref<Label> lNumWave, lGoldBonusEndLess, lPlaytime, lNumResourcesEvents;
};
