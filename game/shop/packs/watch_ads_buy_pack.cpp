#include "game/shop/packs/watch_ads_buy_pack.h"

#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/zq_ads_manager.h"
#include "game/locale/script_localization.h"
#include "game/popups/toast.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/offers.h"
#include "game/shop/packs/pack_pages.h"
#include "game/state/cache_game.h"
#include "game/state/save_together.h"

COMPONENT(WatchAdsBuyPack)

void WatchAdsBuyPack::ShowDataStart() {
  int32_t watched = CacheGame::GetNumberWatchAdsToGetPack(), chances = CacheGame::GetRemainWatchAdsToGetPackToday();
  lFillBar->SetText(std::to_string(watched) + '/' + std::to_string(numWatchAdsNeed));
  sFillBar->SetFill(std::min(1.f, float(watched) / float(numWatchAdsNeed)));
  lRemainToday->SetText("Chance remain today: " + std::to_string(chances));
  sBtnAds->SetPicture(chances > 0 ? "btn_video_ads" : "btn_free_d");
}

void WatchAdsBuyPack::ButtonWatchAds() {
  if (CacheGame::GetRemainWatchAdsToGetPackToday() <= 0) {
    return ShowRefusal(ScriptLocalization::notifi_videoads_tomorrow(), 1.6f);
  }
  if (!ZqAdsManager::isRewardedVideoAvailable()) return ShowRefusal(ScriptLocalization::notifi_ads_not_available());
  Goal goal{object().GetInParents<PackPage>()->offer(), typePackWatchAds, numWatchAdsNeed, this};
  ZqAdsManager::AddRewardedListenner([goal] { IAPCallbackManager::Instance()->Start(CountVideo(goal)); });
  ZqAdsManager::AddClosedListenner([] {});
  ZqAdsManager::ShowRewardedAds(ZqAdsManager::btn_video_BuyPack);
  FirebaseLogVexnor::LogOtherEvent("Ad_ShowAdmob");
  FirebaseLogVexnor::LogOtherEvent("Ad_ShowAdsInPack");
}

Routine WatchAdsBuyPack::CountVideo(Goal goal) {
  int32_t watched = CacheGame::GetNumberWatchAdsToGetPack() + 1;
  bool isLast = watched >= goal.videos;
  goal.pack = Offers::AsOfNow(goal.pack);
  SaveTogether([&] {
    CacheGame::SetNumberWatchAdsToGetPack(isLast ? 0 : watched);
    CacheGame::SetRemainWatchAdsToGetPackToday(CacheGame::GetRemainWatchAdsToGetPackToday() - 1);
    if (isLast) goal.pack.Grant();
  });
  co_await RealSeconds(0.38);
  FirebaseLogVexnor::LogOtherEvent("Ad_CompAdsInPack");
  if (goal.panel) goal.panel->ShowDataStart();
  if (isLast) CallBackBuyPack(goal);
}

void WatchAdsBuyPack::CallBackBuyPack(const Goal& goal) {
  FirebaseLogVexnor::LogOtherEvent("Get_" + EnumText(goal.type) + "_Ads");
  IAPCallbackManager::Instance()->ShowNotifiComplete(goal.pack.notice);
  if (goal.panel) goal.panel->object().GetInParents<PackPage>()->ShowGranted();
}
