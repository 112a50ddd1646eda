#include "game/popups/popup_rate.h"

#include "engine/device/device.h"
#include "engine/device/log.h"
#include "engine/time/calendar.h"
#include "game/frame/game_context.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/store_page.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupRate)

void PopupManagerPelar::ShowRatePopup() { Open<PopupRate>("POPUP_RATE")->ShowPopupRate(); }

bool PopupRate::IsTheSameDay() { return Calendar::Now().day() == VuroCacheGame::GetLastDayRate(); }

void PopupRate::ShowPopupRate() {
  question->SetActive(true);
  popupThanks->SetActive(false);
  VuroCacheGame::SetLastDayRate();
  VuroCacheGame::SetDayCountRate(VuroCacheGame::GetDayCountRate() + 1);
}

void PopupRate::OnClick5Stars() {
  Rate(5);
  PressButtonBack();
  OpenStorePage();
}

void PopupRate::OnClick14Stars() {
  Rate(1);
  ShowPopupThanks();
}

void PopupRate::Remember() {
  VuroCacheGame::SetAlreadyRate();
  CacheGame::SetNumberDailyQuestAchieved(EnumText(GameContext::TypeItemDailyQuest::RateGame), 2);
}

void PopupRate::Rate(int32_t stars) {
  Remember();
  CachePvp::LogStarRateToServer(stars);
}

void PopupRate::ShowPopupThanks() {
  question->SetActive(false);
  popupThanks->SetActive(true);
}

void PopupRate::PressButtonBack() { object().SetActive(false); }

bool PopupRate::CanShowPopupRate() {
  const struct {
    bool holds;
    const char* reason;
  } checks[] = {
      {Device::Online(), "there is no network"},
      {!IsTheSameDay(), "it was shown today"},
      {CacheGame::GetCurrentLevel() >= 5, "the level is below 5"},
      {VuroCacheGame::GetDayCountRate() < 3, "it was shown three times"},
      {!VuroCacheGame::IsAlreadyRate(), "the player has rated"},
  };
  for (const auto& check : checks) {
    if (check.holds) continue;
    Log::Info(std::string("No rating popup: ") + check.reason);
    return false;
  }
  return true;
}
