#include "game/rewards/login/popup_thirty_days_login.h"

#include "engine/object/template.h"
#include "engine/ui/tweens.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/rewards/login/login_calendars.h"

COMPONENT(ThirtyDaysItem)
COMPONENT(ThirtyDaysRewardPanel)
COMPONENT(PopupThirtyDaysLogin)

void ThirtyDaysItem::InitData(int32_t day, bool canClaim) {
  bool claimed = day < ThirtyDays::NextDay();
  lTitle->SetText(Filled(ScriptLocalization::day_dailyLogin(), "number_day", std::to_string(day)));
  Reward gift = ThirtyDays::GiftOf(day);
  elementItemInfo->Show(gift, ThirtyDays::IsValuable(day) && !claimed);
  elementItemInfo->UpdateQuantity(gift.amount);
  elementItemInfo->SetClaimed(claimed);
  sCurrentSprite->SetActive(canClaim && day == ThirtyDays::NextDay());
}

void ThirtyDaysRewardPanel::Show(const Reward& gift, bool isValuable) {
  gift_ = gift;
  object().SetActive(true);
  Get<TweenAlpha>()->Restart();
  cards->Deal(1);
  cards->Set(0, gift, isValuable);
  SoundManager::PlayGameWinPopup();
}

void ThirtyDaysRewardPanel::OnClickBtnConfirm() {
  SoundManager::PlayClickButton();
  object().SetActive(false);
}

void PopupThirtyDaysLogin::CheckToAutoShowPopup() {
  if (isShowed || ThirtyDays::IsTheSameDay()) return;
  isShowed = true;
  PopupManagerPelar::Instance()->ShowThirtyDaysPopup();
}

void PopupThirtyDaysLogin::Refresh() {
  canClaim_ = !ThirtyDays::IsTheSameDay();
  sBtnClaim->Set(canClaim_);
  while (days->childCount() < ThirtyDays::kDays) Instantiate("rewards/calendar_day", days);
  for (int32_t day = 1; day <= ThirtyDays::kDays; ++day)
    days->child(day - 1)->Get<ThirtyDaysItem>()->InitData(day, canClaim_);
}

void PopupThirtyDaysLogin::OnClickBtnClaim() {
  SoundManager::PlayClickButton();
  if (!canClaim_ || ThirtyDays::IsTheSameDay()) return ShowRefusal(ScriptLocalization::popup_30_days_already_earned());
  bool valuable = ThirtyDays::IsValuable(ThirtyDays::NextDay());
  rewardPanel->Show(ThirtyDays::CollectReward(), valuable);
  Refresh();
}

void PopupThirtyDaysLogin::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideThirtyDaysPopup();
}

bool PopupThirtyDaysLogin::OnBack() {
  if (!rewardPanel->isActive()) PopupManagerPelar::Instance()->HideThirtyDaysPopup();
  return true;
}
