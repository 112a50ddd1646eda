#include "game/events/event_reward_row.h"

#include "game/frame/sound_manager.h"
#include "game/popups/popup_manager_pelar.h"

void EventRewardRow::ShowOffer(std::string (*format)(int32_t)) {
  sRewardIcon->SetPicture(reward().Picture());
  lRewardAmount->object().SetActive(rewardAmount != 0);
  lRewardAmount->SetText(format(rewardAmount));
  lRequirement->SetText(format(requirement));
}

void EventRewardRow::OnClickReward() {
  SoundManager::PlayClickButton();
  if (reward()) PopupManagerPelar::Instance()->ShowItemInfoPopup(reward());
}
