#include "game/rewards/reward_buttons.h"

#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/rewards/login/login_calendars.h"
#include "game/rewards/login/popup_daily_login.h"
#include "game/rewards/login/popup_thirty_days_login.h"
#include "game/rewards/luck/popup_lucky_box.h"
#include "game/rewards/luck/popup_lucky_wheel.h"

COMPONENT(RewardButtons)

void RewardButtons::OnEnabled() {
  PopupDailyLogin::OnFinished.Add(WhileEnabled(this), [this] { dailyLoginBtn->SetActive(false); });
  Start(KeepMarks());
}

Routine RewardButtons::KeepMarks() {
  for (;;) {
    calendarMark->SetActive(LoginCalendars::HasGift());
    wheelMark->SetActive(PopupLuckyWheel::HasFreeSpin());
    co_await RealSeconds(0.5);
  }
}

void RewardButtons::Button_DailyLogin() {
  if (GameContext::readyClickShowPopup) {
    SoundManager::PlayShowPopup();
    LoginCalendars::Open();
  }
  FirebaseLogVexnor::LogClickButton("DailyLogin");
}

void RewardButtons::Button_LuckyWheel() { PopupLuckyWheel::ShowPopupLuckyWheel(); }
void RewardButtons::Button_LuckyBox() { PopupLuckyBox::ShowPopup(); }

bool RewardButtons::IsAnyOpen() {
  Ref<PopupManagerPelar> popups = PopupManagerPelar::Instance();
  return popups->IsActiveLuckyWheelPopup() || popups->IsActiveDailyLoginPopup() || popups->IsActiveThirtyDaysPopup() ||
         popups->IsActiveLuckyBoxPopup();
}

void RewardButtons::CloseTopmost() {
  Ref<PopupManagerPelar> popups = PopupManagerPelar::Instance();
  if (popups->IsActiveLuckyWheelPopup())
    popups->HideLuckyWheelPopup();
  else if (popups->IsActiveDailyLoginPopup())
    popups->HideDailyLoginPopup();
  else if (popups->IsActiveThirtyDaysPopup())
    popups->FindPopup<PopupThirtyDaysLogin>("POPUP_THIRTY_DAYS")->OnClickBtnBackOnDevice();
  else if (popups->IsActiveLuckyBoxPopup())
    popups->FindPopup<PopupLuckyBox>("POPUP_LUCKY_BOX")->OnClickBtnBackOnDevice();
}
