#include "game/rewards/reward_buttons.h"

#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/rewards/login/login_calendars.h"
#include "game/rewards/login/popup_daily_login.h"
#include "game/rewards/luck/popup_lucky_box.h"
#include "game/rewards/luck/popup_lucky_wheel.h"
#include "game/state/cache_game.h"

COMPONENT(RewardButtons)

void RewardButtons::OnEnabled() {
  dailyLoginBtn->canShow = CacheGame::KnowsHome();
  PopupDailyLogin::OnFinished.Add(WhileEnabled(this), [this] {
    dailyLoginBtn->canShow = false;
    dailyLoginBtn->object().SetActive(false);
  });
  Start(KeepMarks());
}

Routine RewardButtons::KeepMarks() {
  for (;;) {
    bool hasGift = dailyLoginBtn->canShow && LoginCalendars::HasGift();
    calendarMark->SetActive(hasGift);
    if (hasGift != dailyLoginBtn->showFirst()) dailyLoginBtn->SetShowFirst(hasGift);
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
