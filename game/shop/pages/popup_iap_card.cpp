#include "game/shop/pages/popup_iap_card.h"

#include "game/frame/countdown.h"
#include "game/frame/sound_manager.h"
#include "game/net/login.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/pages/show_row.h"
#include "game/state/cache_game.h"
#include "game/state/event_dates.h"

COMPONENT(PopupIAPCard)

void PopupIAPCard::OnEnabled() {
  IAPCallbackManager::Instance()->OnPurchaseSuccessed.Add(WhileEnabled(this), [this](auto&) { SetPackStart(); });
  Login::OnAccountReplaced.Add(WhileEnabled(this), [this] { SetPackStart(); });
  SetPackStart();
  Start(ShowTimeLeft());
}

void PopupIAPCard::SetPackStart() {
  ShowRow(*megaComboObj, *scrollViewPopupIAPCard, CacheGame::ValueBuyedMegaCombo != 1);
  ShowRow(*standardComboObj, *scrollViewPopupIAPCard, CacheGame::ValueBuyedStandardCombo != 1);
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
