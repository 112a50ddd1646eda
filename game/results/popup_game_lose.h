#pragma once
#include "game/results/popup_game_result.h"

// A campaign level was lost; or an endless or event level is over, however it ended. Each has a panel of its own.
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
