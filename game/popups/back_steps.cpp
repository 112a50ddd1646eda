#include "game/popups/back_steps.h"

#include <algorithm>

#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"

void BackStep::Take(std::span<const BackStep> steps) {
  static const BackStep rewards[] = {
      Closing(&PopupManagerPelar::IsActiveItemInfoPopup, &PopupManagerPelar::HideItemInfoPopup),
      Keeping(&PopupManager::IsClaimPopupActive),
      Closing(&PopupManagerPelar::IsActiveItemRewardPopup, &PopupManagerPelar::HideItemRewardPopup),
      Closing(&PopupManager::IsVideoRewardPopupActive, &PopupManager::HideVideoRewardPopup),
  };
  if (!TakeFirst(rewards)) TakeFirst(steps);
}

bool BackStep::TakeFirst(std::span<const BackStep> steps) {
  auto open = std::ranges::find_if(steps, [](const BackStep& step) { return step.isOpen(); });
  if (open != steps.end()) open->close();
  return open != steps.end();
}
