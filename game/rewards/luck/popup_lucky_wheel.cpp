#include "game/rewards/luck/popup_lucky_wheel.h"

#include "engine/object/template.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/pelar_utils.h"
#include "game/ads/tormek_firebase_logger.h"
#include "game/ads/zq_ads_manager.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/pvp_util.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/reward_flight.h"
#include "game/popups/toast.h"
#include "game/rewards/quests/daily_quests.h"
#include "game/rewards/quests/quest_achi_manager.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/offers.h"
#include "game/state/cache_game.h"
#include "game/state/config_tables.h"
#include "game/state/save_together.h"
#include "game/state/today.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupLuckyWheel)

namespace {

constexpr const char* kTicketPack = "inapp_luckywheel";

bool HasVideoSpin() { return IsNewDay(CacheGame::GetDayUseVideoLuckyWheel()); }

}  // namespace

void PopupLuckyWheel::ShowPopupLuckyWheel() {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowLuckyWheelPopup();
  FirebaseLogVexnor::LogClickButton("LuckyWheel");
}

bool PopupLuckyWheel::HasFreeSpin() { return IsNewDay(CacheGame::GetDayUseFreeLuckyWheel()); }

void PopupLuckyWheel::InitData() {
  std::vector<int> weights;
  for (size_t n = 1; n <= LuckyWheelConfig::GetDictionary().size(); ++n) {
    const LuckyWheelConfig& row = LuckyWheelConfig::Get("Slot" + std::to_string(n));
    Ref<ElementItemInfo> slot = Instantiate("rewards/wheel_slot", &prizeWheel->object())->Get<ElementItemInfo>();
    slot->Show(Reward(row.nameItem, row.numItem));
    slot->SetIcon(slot->reward().WheelPicture());
    if (row.nameItem == "Gold3") {
      fxVipItem->SetParent(&slot->object(), false);
      fxVipItem->SetActive(true);
    }
    slots_.push_back(slot);
    weights.push_back(row.rate);
  }
  prizeWheel->SetWeights(weights);
  for (int i = 0; const Ref<ElementItemInfo>& slot : slots_) slot->object().SetLocalAngle(prizeWheel->AngleOf(i++));
}

void PopupLuckyWheel::OnEnabled() {
  IAPCallbackManager::Instance()->OnPurchaseSuccessed.Add(WhileEnabled(this), &PopupLuckyWheel::OnPurchaseSuccessed);
  highLightReward->SetActive(false);
  Refresh();
}

void PopupLuckyWheel::Refresh() {
  btnFreeSpinSprite->Set(HasFreeSpin());
  btnVideoSpinSprite->Set(HasVideoSpin());
  labelBtnVideo->SetTerm(VuroCacheGame::IsAlreadyPurchasePremiumPack() ? ScriptTerms::free : ScriptTerms::video);
  labelCurrentTickets->SetText(std::to_string(VuroCacheGame::GetSpinTickets()));
  int32_t inPack = Offers::Ordinary(kTicketPack).Amount(Good::SpinTickets);
  labelTicketPack->SetText(Filled(ScriptLocalization::msg_buy_ticket(), "ticket", std::to_string(inPack)));
  priceIap->SetText(PelarUtils::GetIapLocalizedPrice(kTicketPack));
  tutAnimator->SetActive(!VuroCacheGame::IsAlreadyShowTutorialLuckyWheel());
}

void PopupLuckyWheel::OnclickButtonSpin() {
  SoundManager::PlayClickButton();
  if (prizeWheel->spinning()) return;
  if (VuroCacheGame::GetSpinTickets() < 1) return ShowRefusal(ScriptLocalization::notifi_luckywheel_need_more_ticket());
  DoSpin([] { VuroCacheGame::RemoveSpinTickets(1); });
}

// Tells the player why not.
bool PopupLuckyWheel::MaySpinToday(bool available) const {
  if (!available)
    ShowRefusal(ScriptLocalization::notifi_comeback_tomorrow());
  else if (prizeWheel->spinning())
    ShowRefusal(ScriptLocalization::notifi_luckywheel_wait_spin());
  return available && !prizeWheel->spinning();
}

void PopupLuckyWheel::OnClickButtonFreeSpin() {
  SoundManager::PlayClickButton();
  if (!MaySpinToday(HasFreeSpin())) return;
  DoSpin([] {
    VuroCacheGame::SetCoundownFreeTime(CachePvp::dateTime());
    CacheGame::SetDayUseFreeLuckyWheel(Today());
  });
}

void PopupLuckyWheel::OnClickButtonVideoSpin() {
  SoundManager::PlayClickButton();
  if (!MaySpinToday(HasVideoSpin())) return;
  if (VuroCacheGame::IsAlreadyPurchasePremiumPack()) return CallBackFinishVideoAds();
  if (!ZqAdsManager::isRewardedVideoAvailable()) return ShowRefusal(ScriptLocalization::notifi_ads_not_available());
  ZqAdsManager::AddRewardedListenner([popup = Ref(this)] {
    if (popup) popup->CallBackFinishVideoAds();
  });
  ZqAdsManager::AddClosedListenner([] {});
  ZqAdsManager::ShowRewardedAds(ZqAdsManager::btn_video_LuckyWheel);
}

void PopupLuckyWheel::CallBackFinishVideoAds() {
  DoSpin([] {
    VuroCacheGame::SetCoundownVideoTime(CachePvp::dateTime());
    CacheGame::SetDayUseVideoLuckyWheel(Today());
  });
}

void PopupLuckyWheel::DoSpin(void (*pay)()) {
  using Quest = GameContext::TypeItemDailyQuest;
  if (!prizeWheel->HasPrizes()) return;
  Reward slot = slots_[size_t(prizeWheel->Spin())]->reward();
  DailyQuests::Refresh();  // after midnight, the spin counts for the new day's quests
  SaveTogether([&] {
    pay();
    VuroCacheGame::SetAlreadyShowTutorialLuckyWheel();
    CacheGame::Count({Quest::LuckyWheelEasy, Quest::LuckyWheelHard});
    prize_ = slot.Grant(FirebaseLogVexnor::LuckyWheel_why, Reward::Shown::Later);
  });
  TormekFirebaseLogger::LogLuckyWhell(slot.name(), slot.amount);
  btnSpinTweenScale->SetEnabled(false);
  highLightReward->SetActive(false);
  Refresh();
  Quest_Achi_Manager::UpdateQuests();
}

void PopupLuckyWheel::OnPeg() {
  if (!isActive()) return;
  pointer->Restart();
  SoundManager::SoundWheelTick();
}

void PopupLuckyWheel::OnSpinReward(int32_t index) {
  Ref<ElementItemInfo> slot = slots_[size_t(index)];
  btnSpinTweenScale->SetEnabled(true);
  prize_.Announce();
  TellPrize(slot->reward());
  if (prize_.currency() == Purse::Gem || (!prize_.currency() && !prize_.card())) SoundManager::SoundItemShow();
  if (!object().activeInTree()) return;
  highLightReward->SetLocalAngle(prizeWheel->AngleOf(index));
  highLightReward->SetActive(true);
  RewardFlight::Play(prize_, slot->object().FindChild("sIcon")->position());
  SoundManager::SoundChestOpen();
}

void PopupLuckyWheel::TellPrize(const Reward& slot) const {
  Ref<PopupManagerPelar> popups = PopupManagerPelar::Instance();
  if (!prize_ || !popups || !popups->isActive()) return;
  std::string prize = (slot.IsCardBox() ? " +" : " ") + std::to_string(prize_.amount) + (prize_.card() ? " × " : " ") +
                      prize_.Title();  // a card's title is in the singular
  ShowSuccess(Filled(ScriptLocalization::Notifi_HaveReceived_ChangeKey(), "reward", prize),
              slot.IsCardBox() ? 3 : 1.8f);
}

void PopupLuckyWheel::OnClickButtonPurchase() {
  SoundManager::PlayClickButton();
  IAPCallbackManager::Instance()->BuyProduct(kTicketPack, WherePurchase::shop, "");
}

// The shop's purchase code has granted the tickets.
void PopupLuckyWheel::OnPurchaseSuccessed(const std::string& productName) {
  if (productName != kTicketPack) return;
  Refresh();
  PvpUtil::SendUpdatePlayer("OnPurchaseSuccessed_Tickets", "");
}

void PopupLuckyWheel::OnClickButtonBack() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideLuckyWheelPopup();
}
