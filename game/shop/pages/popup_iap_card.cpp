#include "game/shop/pages/popup_iap_card.h"

#include "game/frame/countdown.h"
#include "game/frame/sound_manager.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/pages/remove_row.h"
#include "game/state/cache_game.h"
#include "game/state/event_dates.h"

COMPONENT(PopupIAPCard)

void PopupIAPCard::OnEnabled() {
  IAPCallbackManager::Instance()->OnPurchaseSuccessed.Add(WhileEnabled(this), [this](auto&) { SetPackStart(); });
  SetPackStart();
  Start(ShowTimeLeft());
}

void PopupIAPCard::SetPackStart() {
  if (CacheGame::ValueBuyedMegaCombo == 1) RemoveRow(*megaComboObj, *scrollViewPopupIAPCard);
  if (CacheGame::ValueBuyedStandardCombo == 1) RemoveRow(*standardComboObj, *scrollViewPopupIAPCard);
}

void PopupIAPCard::Buy(const char* product) {
  SoundManager::PlayClickButton();
  IAPCallbackManager::Instance()->BuyProduct(product, WherePurchase::shop, "");
}

Routine PopupIAPCard::ShowTimeLeft() {
  timer->SetActive(true);
  co_await CountDown(EventDates::Finish(), [this](Interval left) { lTimeEnd->SetText(DaysClockText(left)); });
  timer->SetActive(false);
}
