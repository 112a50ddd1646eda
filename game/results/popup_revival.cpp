#include "game/results/popup_revival.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/time/time.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/zq_ads_manager.h"
#include "game/frame/sound_manager.h"
#include "game/levels/data_change_ui.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/popups/toast.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"
#include "game/state/home_init_data.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupRevival)

constexpr float kSeconds = 10, kRoyalDiscount = 0.3f;

// The video gives two lives at a highest level that the player keeps losing.
static bool DeservesTwoLives() {
  PlayedLevel level = PlayedLevel::Now();
  return level.number == CacheGame::GetMaxLevel(level.difficulty) &&
         CacheGame::GetNumLoseInOneLevel(level.number, level.difficulty) >=
             DataChangeUI::Instance()->numLoseActiveBonusLife;
}

static int Price() {
  if (HomeInitData::isRoyalPackSubscribed()) return 0;
  int price = DataChangeUI::Instance()->numGemRevival;
  return VuroCacheGame::IsAlreadyBuyRoyalPack() ? int(float(price) * (1 - kRoyalDiscount)) : price;
}

void PopupRevival::OnEnabled() { MainScene::Instance()->revivalOffered = true; }
void PopupRevival::OnDisabled() { MainScene::Instance()->revivalOffered = false; }

void PopupRevival::OnFirstFrame() {
  if (DeservesTwoLives()) {
    numLifeBonusVideo = 2;
    lnumLifeBonusVideo->SetTerm("two_more_lives");
    animButtonBonusVideo->PlayForward();
    FirebaseLogVexnor::LogOtherEvent("Ad_Active2Life");
  }
  objIconVideoAds->SetActive(!VuroCacheGame::IsAlreadyPurchasePremiumPack());
  lNumCoinBtn->SetText(std::to_string(DataChangeUI::Instance()->numGemRevival));
  discount->SetActive(HomeInitData::isRoyalPackSubscribed() || VuroCacheGame::IsAlreadyBuyRoyalPack());
  if (HomeInitData::isRoyalPackSubscribed()) {
    lDiscountRoyalPack->SetText(ScriptLocalization::free());
  } else {
    lDiscountRoyalPack->SetText(Filled(ScriptLocalization::discount_percent(), "percent", "30"));
  }
}

// ---- the countdown

void PopupRevival::StartTimeRevival() {
  // Each number is shown for a second, including 0.
  constexpr float kWhole = kSeconds + 1;
  ShowTime(kWhole);
  tweenlTimeID = Change(this, kWhole, 0, kWhole, [this](float left) { ShowTime(left); })
                     .Ease(Ease::Linear)
                     .Delay(3)
                     .RealTime()
                     .Then([this] {
                       Log::Info("complete TimeRevival");
                       GiveUp();
                     });
}

void PopupRevival::ShowTime(float left) {
  lTime->SetText(std::to_string(int(std::min(left, kSeconds))));
  sTime->SetFill(left / (kSeconds + 1));
}

void PopupRevival::GiveUp() {
  LevelFlow& level = *LevelFlow::Instance();
  level.popupRevival->SetActive(false);
  level.ShowLose();
}

// ---- reviving

void PopupRevival::Revive(int lives) {
  tweenlTimeID.End();
  MainScene& fight = *MainScene::Instance();
  fight.GoOn();
  LevelFlow::Instance()->popupRevival->SetActive(false);
  fight.useRevival = true;
  Ref<PlayerInit> player = AllPlayerManager::LocalPlayer();
  player->ChangeNumberLife(lives);
  player->Get<PlayerController>()->PlayerDie(false);
}

// Ignored until game time stops, a second after the death, because a finger that is still steering could hit the
// button.
void PopupRevival::Btn_UseGem() {
  if (Time::Scale() != 0) return;
  int price = Price();
  if (CacheGame::GetTotalGem() < price) return ShowRefusal(ScriptLocalization::notifi_not_enough_gem(), 1.3f);
  Revive(1);
  PanelUITop::Instance()->SetTextGem(-price);
}

void PopupRevival::LogVideo(const std::string& event) const {
  FirebaseLogVexnor::LogOtherEvent(event + "SaveLife");
  if (numLifeBonusVideo == 2) FirebaseLogVexnor::LogOtherEvent(event + "Save2Life");
}

void PopupRevival::ButtonVideoAds() {
  SoundManager::PlayClickButton();
  if (VuroCacheGame::IsAlreadyPurchasePremiumPack()) return CallBackFinishVideoAds();
  FirebaseLogVexnor::LogOtherEvent("Ad_ClickAdmob");
  LogVideo("Ad_Click");
  if (!ZqAdsManager::isRewardedVideoAvailable() || Time::Scale() != 0)
    return ShowRefusal(ScriptLocalization::notifi_ads_not_available(), 1.3f);
  tweenlTimeID.End();
  Ref<PopupRevival> self = this;
  ZqAdsManager::AddRewardedListenner([self] { self->CallBackFinishVideoAds(); });
  ZqAdsManager::AddClosedListenner([self] { self->CallBackClosedVideoAds(); });
  ZqAdsManager::ShowRewardedAds(ZqAdsManager::btn_video_Revival);
  FirebaseLogVexnor::LogOtherEvent("Ad_ShowAdmob");
  LogVideo("Ad_ShowAds");
}

void PopupRevival::CallBackFinishVideoAds() {
  videoCallBackFinish = true;
  btnVideoAdsBox->SetEnabled(false);
  if (!VuroCacheGame::IsAlreadyPurchasePremiumPack()) LogVideo("Ad_CompAds");
  Revive(numLifeBonusVideo);
}

void PopupRevival::CallBackClosedVideoAds() {
  if (!std::exchange(videoCallBackFinish, false)) GiveUp();
}

// ---- leaving

void PopupRevival::ButtonRetry() {
  SoundManager::PlayClickButton();
  LevelFlow& level = *LevelFlow::Instance();
  level.Retry();
  level.TallyFailure();
  ZqAdsManager::ShowInterstitialAds(ZqAdsManager::btn_Inter_RetryRevival);
}

void PopupRevival::BackListLevel() {
  SoundManager::PlayClickButton();
  LevelFlow& level = *LevelFlow::Instance();
  level.Leave();
  level.TallyFailure();
}
