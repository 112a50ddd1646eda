#include "game/results/popup_end_game_video.h"

#include "engine/ui/grid.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/zq_ads_manager.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_item_reward.h"
#include "game/popups/toast.h"
#include "game/state/cache_game.h"
#include "game/state/save_together.h"
#include "game/state/sheets.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupEndGameVideo)

std::vector<Reward> PopupEndGameVideo::NextOffer() {
  constexpr int32_t kSets = 5;
  int32_t set = (CacheGame::GetNumUseVideoEndGameOneDay() + CacheGame::GetIndexRandomVideoEndGameFirst()) % kSets + 1;
  std::string keyGetData = "World" + std::to_string(CacheGame::GetCurrentWorld()) + "Show" + std::to_string(set);
  auto found = EndGameVideoRewardSheet::GetDictionary().find(keyGetData);
  if (found == EndGameVideoRewardSheet::GetDictionary().end()) return {};

  const EndGameVideoRewardSheet& row = found->second;
  std::vector<Reward> offer;
  for (size_t i = 0; i < std::min(row.typeGiftList.size(), row.numGiftList.size()); ++i) {
    if (Reward reward{row.typeGiftList[i], row.numGiftList[i]}) offer.push_back(reward);
  }
  return offer;
}

void PopupEndGameVideo::OnEnabled() {
  offered_ = NextOffer();
  if (offered_.size() > listItemReward.size()) offered_.resize(listItemReward.size());
  for (size_t i = 0; i < listItemReward.size(); ++i) {
    listItemReward[i]->object().SetActive(i < offered_.size());
    if (i < offered_.size()) listItemReward[i]->Show(offered_[i]);
  }
  object().GetInChildren<Grid>()->RepositionSoon();
  sVideo->SetPicture(VuroCacheGame::IsAlreadyPurchasePremiumPack() ? "" : "sign_video");

  // The label counts from 10, but takes 15 seconds.
  constexpr float kFrom = 10;
  auto show = [this](float left) {
    lTime->SetText(std::to_string(int(std::ceil(left))));
    sTime->SetFill(left / kFrom);
  };
  show(kFrom);
  tweenlTimeID = Change(lTime, kFrom, 0.f, 15, show).Ease(Ease::Linear).Delay(0.2f).RealTime().OwnedBy(this);
  tweenlTimeID.Then([this] { object().SetActive(false); });
}

// Every showing counts against the day's limit, watched or not.
void PopupEndGameVideo::OnDisabled() {
  CacheGame::SetNumUseVideoEndGameOneDay(CacheGame::GetNumUseVideoEndGameOneDay() + 1);
}

void PopupEndGameVideo::ButtonVideoAds() {
  SoundManager::PlayClickButton();
  if (VuroCacheGame::IsAlreadyPurchasePremiumPack()) return CallBackFinishVideoAds();
  if (!ZqAdsManager::isRewardedVideoAvailable())
    return ShowRefusal(ScriptLocalization::notifi_ads_not_available(), 1.3f);
  tweenlTimeID.End();
  Ref<PopupEndGameVideo> self = this;
  ZqAdsManager::AddRewardedListenner([self] { self->CallBackFinishVideoAds(); });
  ZqAdsManager::AddClosedListenner([self] { self->CallBackClosedVideoAds(); });
  ZqAdsManager::ShowRewardedAds(ZqAdsManager::btn_video_EndGame);
}

void PopupEndGameVideo::CallBackFinishVideoAds() {
  std::vector<Reward> rewards = std::exchange(offered_, {});
  SaveTogether([&] {
    for (Reward& reward : rewards) reward = reward.Grant(FirebaseLogVexnor::VideoEndGame_why);
    object().SetActive(false);
  });
  PopupItemReward::Show(rewards);
}

void PopupEndGameVideo::ButtonClose() {
  SoundManager::PlayClickButton();
  object().SetActive(false);
}
