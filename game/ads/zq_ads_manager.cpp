/*
 * Connects the game to the ad service: it decides on interstitials, starts both kinds of ad and
 * passes the service's notifications on to the server, the attribution service and the game's
 * listeners. An ad begins in BeginAd, which sets the id and place that Report later adds to each
 * notification, so it has to run before the service shows anything. Both kinds of ad start the
 * same cool-down, but only interstitials obey it. RegisterInstance must have set up the service
 * before an ad is asked for.
 */
#include "game/ads/zq_ads_manager.h"

#include "engine/data/random.h"
#include "engine/device/ad_service.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/pelar_utils.h"
#include "game/frame/settings.h"
#include "game/net/client_config.h"
#include "game/net/pvp_util.h"
#include "game/net/report_messages.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"

COMPONENT(ZqAdsManager)

namespace {

// With the usual ratio of 100 it passes 99 times in 100.
bool isRationShowInterAds() { return Random::Through(1, 100) < CachePvp::sCClientConfig().intertitiRatio; }

// Takes a copy, since a listener may replace itself by asking for the next video.
void CallVideoListener(std::function<void()> listener) {
  // Calling an empty std::function would throw, and a video may well have no listener.
  if (listener) Guarded("video listener", listener);
}

}  // namespace

void ZqAdsManager::RegisterInstance() {
  PersistentSingleton::RegisterInstance();
  // When not enabled, the service is neither initialised nor listened to.
  if (!_enabled) return;
  AdService& service = *AdService::Instance();
  service.UseClientSideRewards();
  service.Initialize(Settings::Get().adsKey);
  service.CheckIntegration();
  service.SetAdapterLog(true);
  // The listeners are in place before the first interstitial is requested.
  ListenToService();
  ReLoadloadInter();
}

void ZqAdsManager::ListenToService() {
  AdService& service = *AdService::Instance();
  service.onVideoClosed.Add(this, &ZqAdsManager::RewardedVideoAdClosedEvent);
  service.onVideoOpened.Add(this, &ZqAdsManager::RewardedVideoAdOpenedEvent);
  service.onVideoStarted.Add(this, &ZqAdsManager::RewardedVideoAdStartedEvent);
  service.onVideoRewarded.Add(this, &ZqAdsManager::RewardedVideoAdRewardedEvent);
  service.onVideoClicked.Add(this, &ZqAdsManager::RewardedVideoAdClickedEvent);
  service.onInterstitialShown.Add(this, &ZqAdsManager::InterstitialAdShowSucceededEvent);
  service.onInterstitialClicked.Add(this, &ZqAdsManager::InterstitialAdClickedEvent);
  service.onInterstitialClosed.Add(this, &ZqAdsManager::InterstitialAdClosedEvent);
}

void ZqAdsManager::OnPause(bool paused) { AdService::Instance()->SetPaused(paused); }

void ZqAdsManager::BeginAd(std::string_view location) {
  // One id for the whole ad, so that the server can join its reports of being shown, clicked and
  // rewarded.
  adsId = PvpUtil::getRandomString();
  where = location.empty() ? "unknown" : location;
  Start(WaitForShowInterAgain());
}

// Each ad runs a cool-down of its own; the first one to end allows interstitials again.
Routine ZqAdsManager::WaitForShowInterAgain() {
  // A video closes the gate as well, so a player who has just watched one is not shown an
  // interstitial right after it.
  readyShowInterAgain = false;
  co_await RealSeconds(CachePvp::sCClientConfig().intertitialCountDown);
  readyShowInterAgain = true;
}

void ZqAdsManager::Report(const char* type, int32_t status) const {
  CSLogAds{.ads_id = adsId, .ads_type = type, .ads_status = status, .where = where}.Send();
}

// ---- interstitials

bool ZqAdsManager::MayShowInterstitial() const {
  // Level 4 is the first to qualify. The chance is drawn anew at each call, so two calls in a row
  // may differ, and loading an ad does not promise that it will be shown. A ratio of 1 or less
  // stops interstitials altogether.
  return CacheGame::GetMaxLevel3Difficult() > levelStartShowInter && CacheGame::GetUsedInapp() != 1 &&
         isRationShowInterAds() && readyShowInterAgain;
}

void ZqAdsManager::ReLoadloadInter() {
  AdService& service = *AdService::Instance();
  // Nothing is loaded for players who would not be shown the ad, nor during the cool-down.
  // ShowInterstitialAds makes up for that by loading on demand.
  if (!service.IsInterstitialReady() && MayShowInterstitial()) service.LoadInterstitial();
}

void ZqAdsManager::ShowInterstitialAds(LocationClickInterstitial locationClick) {
  ZqAdsManager& ads = *Instance();
  if (CachePvp::myVipPoint() > 0 || !ads.MayShowInterstitial()) return;
  AdService& service = *AdService::Instance();
  if (!service.IsInterstitialReady()) {
    // This request serves a later call; the present one shows nothing. BeginAd is not reached, so
    // the cool-down does not start for an ad that never appeared.
    service.LoadInterstitial();
    return FirebaseLogVexnor::LogShowIntertitialStatus(FirebaseLogVexnor::INTERTITIAL_NOTHING);
  }
  // The default location has no name, since the interstitial buttons start at 1, and BeginAd turns
  // that into "unknown".
  ads.BeginAd(EnumName(locationClick));
  service.ShowInterstitial();
  FirebaseLogVexnor::LogShowIntertitialStatus(FirebaseLogVexnor::INTERTITIAL_IRONSRC);
}

void ZqAdsManager::InterstitialAdShowSucceededEvent() {
  Report(CSLogAds::TYPE_INTERTITIAL, CSLogAds::ADS_STATUS_SHOWED);
}
void ZqAdsManager::InterstitialAdClickedEvent() { Report(CSLogAds::TYPE_INTERTITIAL, CSLogAds::ADS_STATUS_CLICKED); }

void ZqAdsManager::InterstitialAdClosedEvent() {
  ReLoadloadInter();
  PelarUtils::AdsAppsFlyerOpenEventTracking(PelarUtils::ad_type_inter);
}

// ---- rewarded videos

bool ZqAdsManager::isRewardedVideoAvailable() { return AdService::Instance()->IsRewardedVideoAvailable(); }

void ZqAdsManager::AddRewardedListenner(std::function<void()> listener) {
  // Stays in place after the video. A caller that sets just one of the two listeners keeps the
  // other from an earlier video, so both belong before each ShowRewardedAds; an empty function
  // removes one.
  Instance()->VideoRewardedEvent = std::move(listener);
}

void ZqAdsManager::AddClosedListenner(std::function<void()> listener) {
  Instance()->VideoClosedEvent = std::move(listener);
}

void ZqAdsManager::ShowRewardedAds(LocationClickVideo locationClick) {
  // Availability is not checked here; the caller asks isRewardedVideoAvailable first.
  Instance()->BeginAd(EnumName(locationClick));
  AdService::Instance()->ShowRewardedVideo();
}

void ZqAdsManager::RewardedVideoAdOpenedEvent() { Report(CSLogAds::TYPE_VIDEO_ADS, CSLogAds::ADS_STATUS_SHOWED); }
void ZqAdsManager::RewardedVideoAdClickedEvent() { Report(CSLogAds::TYPE_VIDEO_ADS, CSLogAds::ADS_STATUS_CLICKED); }

void ZqAdsManager::RewardedVideoAdStartedEvent() {
  Report(CSLogAds::TYPE_VIDEO_ADS, CSLogAds::ADS_STATUS_VIDEO_PLAYING);
}

void ZqAdsManager::RewardedVideoAdRewardedEvent() {
  Report(CSLogAds::TYPE_VIDEO_ADS, CSLogAds::ADS_STATUS_VIDEO_REWARDED);
  // The game pays the reward in this listener, not when the video closes, so closing early pays
  // nothing through it.
  CallVideoListener(VideoRewardedEvent);
  PelarUtils::AdsAppsFlyerCompleteEventTracking(PelarUtils::ad_type_video);
}

void ZqAdsManager::RewardedVideoAdClosedEvent() {
  // Closing sends no report to the server, only the attribution event.
  PelarUtils::AdsAppsFlyerOpenEventTracking(PelarUtils::ad_type_video);
  CallVideoListener(VideoClosedEvent);
}
