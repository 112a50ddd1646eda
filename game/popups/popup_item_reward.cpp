#include "game/popups/popup_item_reward.h"

#include "engine/device/log.h"
#include "engine/ui/tweens.h"
#include "game/frame/sound_manager.h"
#include "game/popups/popup_manager_pelar.h"

COMPONENT(PopupItemReward)

void PopupItemReward::Show(std::vector<Reward> rewards) {
  std::erase_if(rewards, [](const Reward& reward) { return !reward; });
  Ref<PopupManagerPelar> manager = PopupManagerPelar::Instance();
  if (rewards.empty() || !manager) return;
  manager->ShowItemRewardPopup();
  manager->FindPopup<PopupItemReward>("POPUP_SHOW_ITEM_REWARD")->cards->Show(rewards);
}

void PopupItemReward::ShowOneItem(int32_t indexItem, Reward::PopupKind typeItem, int32_t numItem) {
  Reward reward = Reward::OfPopupKind(typeItem, numItem);
  if (!reward) return Log::Error("the reward popup can't show the kind " + std::to_string(int(typeItem)));
  cards->Set(indexItem - 1, reward);
}

void PopupItemReward::OnEnabled() {
  Get<TweenAlpha>()->Restart();
  SoundManager::PlayGameWinPopup();
}

void PopupItemReward::Btn_Clamp() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideItemRewardPopup();
}
