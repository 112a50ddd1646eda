#include "game/popups/back_steps.h"

#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"

void BackStep::Take(std::span<const BackStep> steps) {
  static const BackStep rewards[] = {
      Closing(&PopupManagerPelar::IsActiveItemInfoPopup, &PopupManagerPelar::HideItemInfoPopup),
      Keeping(&PopupManager::IsClaimPopupActive),
      Closing(&PopupManagerPelar::IsActiveItemRewardPopup, &PopupManagerPelar::HideItemRewardPopup),
      Closing(&PopupManager::IsVideoRewardPopupActive, &PopupManager::HideVideoRewardPopup),
  };
  for (std::span<const BackStep> list : {std::span<const BackStep>(rewards), steps}) {
    for (const BackStep& step : list) {
      if (step.isOpen()) return step.close();
    }
  }
}
