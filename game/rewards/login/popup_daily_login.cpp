#include "game/rewards/login/popup_daily_login.h"

#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_item_reward.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/rewards/login/login_calendars.h"

COMPONENT(ItemDailyLogin)
COMPONENT(PopupDailyLogin)

void ItemDailyLogin::SetDataStart() {
  // In the order of SevenDays::Status.
  static constexpr struct {
    const char *term, *background;
    uint32_t ink;
    float giftAlpha;
  } kLooks[] = {{ScriptTerms::wait, "ui_cell_owned", 0x7a8bbc, 1},
                {ScriptTerms::claim, "ui_cell_owned", 0xffffff, 1},
                {ScriptTerms::done, "dailygift_BG1", 0x4df0ac, 0.45f}};
  int32_t day = indexDayGetData;
  SevenDays::Status status = SevenDays::StatusOf(day);
  const auto& look = kLooks[status - SevenDays::Waiting];
  Reward gift = SevenDays::GiftOf(day);

  lDay->SetText(Filled(ScriptLocalization::day_dailyLogin(), "number_day", std::to_string(day)));
  sIconGift->SetPicture(gift.Picture());
  sIconGift->SetAlpha(look.giftAlpha);
  lnumGift->SetText(std::to_string(gift.amount));
  lnumGift->SetAlpha(look.giftAlpha);
  lClaim->SetTerm(look.term);
  lClaim->SetColour(Colour::Hex(look.ink));
  sBg->SetPicture(look.background);
  sGlowBg->SetActive(day == SevenDays::DaysCounted() && status != SevenDays::Claimed);
  sGlowInButton->SetActive(status == SevenDays::Claimable);
  tick->SetActive(status == SevenDays::Claimed);
}

void ItemDailyLogin::BtnClaim() {
  if (!PopupManagerPelar::Instance()->readyShowNotifi()) return;
  SoundManager::PlayClickButton();
  switch (SevenDays::StatusOf(indexDayGetData)) {
    case SevenDays::Waiting: return ShowRefusal(ScriptLocalization::notifi_need_more_loginday(), kShortToast);
    case SevenDays::Claimed: return ShowRefusal(ScriptLocalization::notifi_claimed_reward(), kShortToast);
    case SevenDays::Claimable: PopupItemReward::Show({SevenDays::Claim(indexDayGetData)});
  }
  SetDataStart();
}

void PopupDailyLogin::SetDataStartPopup() {
  SevenDays::SetNewDataLogin();
  for (const Ref<ItemDailyLogin>& day : object().GetAll<ItemDailyLogin>()) day->SetDataStart();
}

void PopupDailyLogin::Btn_Back() {
  SoundManager::PlayClickButton();
  if (SevenDays::IsFinished()) OnFinished();
  PopupManagerPelar::Instance()->HideDailyLoginPopup();
}
