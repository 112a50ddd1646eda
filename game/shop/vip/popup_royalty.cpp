/*
 * Shows what the membership offers and how long it still lasts, and passes purchases to
 * IAPCallbackManager. Enabling the popup fills the texts, picks the 7-day button and starts the
 * countdown; a successful purchase repeats the last two. The daily reward is separate from this
 * and is tried once, on the first frame.
 */
#include "game/shop/vip/popup_royalty.h"

#include "engine/device/device.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/countdown.h"
#include "game/frame/settings.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/offers.h"
#include "game/state/cache_pvp.h"
#include "game/state/home_init_data.h"
#include "game/state/save_together.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupRoyalty)

void PopupRoyalty::OnEnabled() {
  // Any purchase leads here, whatever was bought; ShowMembership reads the saved state again
  // instead of looking at the argument.
  IAPCallbackManager::Instance()->OnPurchaseSuccessed.Add(WhileEnabled(this), [this](auto&) { ShowMembership(); });
  FillTexts();
  ShowMembership();
}

void PopupRoyalty::FillTexts() {
  using Words = ScriptLocalization;
  // These two lines use the same constants as GiveDailyReward, so the text agrees with what is
  // paid out. The figures further down are written out here.
  lGemDaily->SetText(Filled(Words::royal_pack_gem_daily(), "number", std::to_string(Offers::kMemberGems)));
  lGoldDaily->SetText(Filled(Words::royal_pack_gold_daily(), "number", std::to_string(Offers::kMemberGold)));
  lFreeRevive->SetText(Words::royal_pack_revive_cost());
  lAircraftSkill->SetText(Filled(Words::royal_pack_extra_aircraft_skill(), "number", "1"));
  lGoldCampain->SetText(Filled(Words::royal_pack_percent_gold_level(), "percent_number", "30"));
  l30DaysTitle->SetText(Filled(Words::royal_pack_month_title(), "percent_number", "20"));
  l90DaysTitle->SetText(Filled(Words::royal_pack_month_title(), "percent_number", "50"));
  lMonthPlural->SetText(Filled(Words::month_plural(), "number", "3"));
}

void PopupRoyalty::ShowMembership() {
  // Both buttons buy the same 7-day product, but only the normal one refuses while a membership is
  // held.
  bool wasMember = VuroCacheGame::GetIsRoyalPackSubscribedBefore() == 1;
  btn7DaysNormal->SetActive(wasMember);
  btn7DaysTrial->SetActive(!wasMember);
  // Without this, each purchase would leave one more routine writing to the same label every
  // second.
  countdown_.Stop();
  countdown_ = Start(ShowTimeLeft());
}

// The server may correct the clock at any moment.
Routine PopupRoyalty::ShowTimeLeft() {
  for (;; co_await RealSeconds(1)) {
    // Worked out anew in each pass rather than counted down, so a corrected clock shows within a
    // second. The loop goes on after the end, and the timer comes back if the membership is
    // prolonged.
    const Interval left = PaidRecords::GetMembershipEnd() - ServerClock::Now();
    timer->SetActive(left > Interval());
    lTimeLeft->SetText(Filled(ScriptLocalization::msg_premium_pack_time_again(), "time", DaysClockText(left)));
  }
}

void PopupRoyalty::GiveDailyReward() {
  DateTime last = VuroCacheGame::GetRoyalPackRewardTime(), now = CachePvp::dateTime();
  // Due after more than a day, or as soon as the date has changed: a reward taken at 23:50 is
  // followed by the next at 00:05. The first test also covers a long absence after which day()
  // happens to be equal. A last time that lies ahead of the clock gives nothing.
  bool due = last < now - Interval::Days(1) || (last < now && last.day() != now.day());
  if (!due || !HomeInitData::isRoyalPackSubscribed()) return;
  // The time is saved along with the goods. Saved apart, an exit between the two could pay the day
  // twice or skip it.
  SaveTogether([now] {
    Purse::Add(Purse::Gold, Offers::kMemberGold, FirebaseLogVexnor::IAPDaily_why, "royalty_membership_7_days");
    Purse::Add(Purse::Gem, Offers::kMemberGems, FirebaseLogVexnor::IAPDaily_why, "royalty_membership_7_days");
    VuroCacheGame::SetRoyalPackRewardTime(now);
  });
  IAPCallbackManager::Instance()->ShowNotifiComplete(Offers::MemberRewardNotice());
}

void PopupRoyalty::Buy(const char* product) {
  SoundManager::PlayClickButton();
  IAPCallbackManager::Instance()->Buy(Offers::Ordinary(product));
}

void PopupRoyalty::OnClickBtn7DaysNormal() {
  // Buy plays the click itself, so it is played below only for the refusal.
  if (!HomeInitData::isRoyalPackSubscribed()) return Buy("royalty_membership_7_days");
  SoundManager::PlayClickButton();
  ShowRefusal(ScriptLocalization::msg_royalty_pack_is_subscribed());
}

void PopupRoyalty::OnClickBtnClose() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideRoyaltyPopup();
}

void PopupRoyalty::OnClickTermsOfUse() {
  SoundManager::PlayClickButton();
  Device::OpenAddress(Settings::Get().termsOfUse);
}

void PopupRoyalty::OnClickPrivacyPolicy() {
  SoundManager::PlayClickButton();
  Device::OpenAddress(Settings::Get().privacyPolicy);
}
