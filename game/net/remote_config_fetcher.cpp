/*
 * Brings values tuned on a remote service into the game's caches. The keys' defaults are
 * registered first, then one fetch runs, and only its success leads to storing and saving.
 * CachePvp::isRemoteConfigFetched is set after a failure as well, so it tells that the wait is
 * over and not that values arrived. StoreAgain can later repeat the storing from what was fetched.
 */
#include "game/net/remote_config_fetcher.h"

#include "engine/data/store.h"
#include "engine/device/log.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/tormek_firebase_logger.h"
#include "game/frame/numbers.h"
#include "game/frame/settings.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"

COMPONENT(RemoteConfigFetcher)

namespace {

constexpr double kFetchTimeout = 5;  // a new player's tutorial and log-in wait for the fetch

// A key of the service, and where its value is saved, if anywhere.
struct TunedKey {
  const char* key;
  std::string registered;  // holds when the service doesn't know the key
  std::string fallback;    // holds when the service gives an empty text
  // The constructors set at most one of these two. With neither, the key still gets a default at
  // the service, but StoreValues saves nothing for it.
  void (*saveNumber)(int32_t) = nullptr;
  void (*saveText)(std::string) = nullptr;

  TunedKey(const char* key, const std::string& text, void (*save)(std::string) = nullptr)
      : key(key), registered(text), fallback(text), saveText(save) {}
  // Without `ifEmpty` both texts are the same number. The review key passes 1 and 0: it counts as
  // "1" when the service doesn't know it, and as "0" when the service gives an empty text.
  TunedKey(const char* key, int32_t number, void (*save)(int32_t), std::optional<int32_t> ifEmpty = {})
      : key(key),
        registered(std::to_string(number)),
        fallback(std::to_string(ifEmpty.value_or(number))),
        saveNumber(save) {}
};

// The functions named here act as setters in spite of their "Get" names: the pointer types in
// TunedKey pick the overload that takes a value. SetNewData calls the overloads without an
// argument to read some of them back. The list is built anew on each call, with the settings of
// that moment.
std::vector<TunedKey> TunedKeys() {
  using Tuned = CacheRemoteConfig;
  using Context = GameContext;
  // The type of the second value chooses the constructor, and so whether the remote text is saved
  // as it is or must parse as a number. Quoting a number here would turn it into a text key.
  return {
      {"tormek_android_spend", "false"},
      {"tormek_android_not_spend", "false"},
      {"tormek_ab_price", "20usd"},
      {"tormek_starter_pack_price", "1usd"},
      {"tormek_url_asset_bundle", Context::TORMEK_URL_ASSET_BUNDLE_DF(), Tuned::GetUrlAssetBundle},
      {"tormek_url_offerwall", Context::TORMEK_URL_OFFERWALL_DF()},
      {"tormek_level_unlock_offerwall", Context::LEVEL_UNLOCK_OFFERWALL_DF, Tuned::GetLevelUnlockOfferWall},
      {"tormek_version_unlock_offerwall", 100, Tuned::GetVersionUnlockOfferWall},
      {"tormek_url_pvp", Settings::Get().GameServer()},
      {"tormek_can_play_pvp", 1, CachePvp::CanPlayPvp},
      {"tormek_level_unlock_pvp", 6, CachePvp::RequireLevelPlayPvp},
      {"tormek_level_unlock_2v2", 21, CachePvp::RequireLevelPlay2v2},
      {"tormek_level_unlock_playerinfo", 5, CachePvp::RequireLevelPlayerInfo},
      {"tormek_url_pvp_servers", Settings::Get().GameServer(), Tuned::GetSeverPvp},
      {"tormek_url_txt_index_ddos", Settings::Get().ServerList(), Tuned::GetUrlTxtDdos},
      {"tormek_url_giftcode", Context::TORMEK_URL_GIFTCODE_DF(), Tuned::GetUrlGiftCode},
      {"tormek_max_gem_drop_1day", Context::MAX_GEM_DROP_ONEDAY_DF, Tuned::GetMaxGemDropOneDay},
      {"tormek_max_card_drop_1day", Context::MAX_CARD_DROP_ONEDAY_DF, Tuned::GetMaxCardDropOneDay},
      {"tormek_numLevel_When_Get_PowerUp", Context::NUM_LEVEL_WHEN_GET_POWERUP, Tuned::GetNumLevelAdd_When_GetPowerUp},
      {"tormek_test_level_tutorial_v2", Context::TYPE_TEST_LEVEL_TUTORIAL_DF, Tuned::GetTypeLevelTutorial},
      {"tormek_test_level_boss", Context::TYPE_TEST_LEVEL_BOSS_DF, Tuned::GetTypeTestLevelBoss},
      {"tormek_test_buy_gold_by_gem", 1, Tuned::GetTypeBuyGold},
      {"tormek_is_review_version_china", 1, Tuned::GetIsReviewVersion, 0},
      {"tormek_test_video_endlevel", 0, Tuned::GetTestShowVideoEndLevel},
      {"tormek_use_rate_in_quest", 1, Tuned::GetUseRateInQuest},
      {"tormek_test_use_unlock_aricraft", 1, Tuned::GetUseLevelUnlockAircraft},
      {"tormek_admob_higher_price", Context::HIGHER_PRICE_AD_IDS_DF, Tuned::GetHigherPriceAdIds},
      {"royal_percent_for_display", 10, Tuned::GetRoyalPercentForDisplay},
      {"royalty_enable_user_id", -1, Tuned::GetRoyalEnableUserID},
      {"tormek_day_start_event_summerend2019", Context::TORMEK_DAY_START_EVENT_DF, Tuned::GetDayStartEvent},
      {"tormek_day_finish_event_summerend2019", Context::TORMEK_DAY_FINISH_EVENT_DF, Tuned::GetDayFinishEvent},
      {"tormek_day_finish_promote_event_build228", Context::TORMEK_DAY_FINISH_PROMOTE_EVENT_DF,
       Tuned::GetDayFinishPromoteEvent},
      {"tormek_test_show_royal_pack", 1, Tuned::GetTestShowRoyalPack}};
}

void LogSwitch(const char* name, int32_t value) {
  Log::Info(std::string("<color=#00ff00>") + name + ':' + std::to_string(value) + "</color>");
}

}  // namespace

void RemoteConfigFetcher::OnFirstFrame() {
  if (!Settings::Get().storage.empty()) return InitializeRemoteConfig();
  Log::Error("the remote configuration is unavailable: the settings name no storage");
  // No fetch will start on this path, so the flag is set here; otherwise whoever waits for it
  // would go on waiting.
  CachePvp::isRemoteConfigFetched = true;
}

void RemoteConfigFetcher::InitializeRemoteConfig() {
  // Must come before the fetch, so that a key the service doesn't know already has a value when
  // StoreValues asks for it.
  for (const TunedKey& tuned : TunedKeys()) service_.SetDefault(tuned.key, tuned.registered);
  Log::Info("RemoteConfig configured and ready!");
  // Tells only that the defaults are registered; the fetch has not yet begun.
  isRemoteConfigInitialized = true;
  Analytics::Initialize();
  Start(FetchDataAsync());
}

Routine RemoteConfigFetcher::FetchDataAsync() {
  // Declared ahead of the wait so that it covers both outcomes. It runs after FetchComplete, so
  // whoever waits for the flag finds the new values already stored.
  AtEnd ended([] { CachePvp::isRemoteConfigFetched = true; });
  Log::Info("Fetching data...");
  co_await service_.Fetch(Settings::Get().RemoteConfig(), kFetchTimeout);
  FetchComplete();
}

void RemoteConfigFetcher::FetchComplete() {
  // A failed fetch leaves the caches as they were, with what an earlier run saved. isFetched_
  // stays false, so StoreAgain does nothing either, and the log events of DisplayData are not
  // sent.
  if (!service_.fetchError().empty()) return Log::Info("Fetch encountered an error. (" + service_.fetchError() + ')');
  Log::Info("Fetch completed successfully!");
  // Has to precede DisplayData, whose StoreValues reads the values through the service.
  service_.ActivateFetched();
  isFetched_ = true;
  Log::Info("Remote data loaded and ready (last fetch time " + Calendar::Now().Text(CachePvp::kServerTimeForm) + ").");
  DisplayData();
}

// Does more than its name says: it stores and saves the values before it reports the player's
// level and device to the loggers.
void RemoteConfigFetcher::DisplayData() {
  SetNewData();
  TormekFirebaseLogger::MaxLevel(CacheGame::GetMaxLevel("Normal"));
  TormekFirebaseLogger::SetDeviceUID();
  FirebaseLogVexnor::LogOtherEvent("InitFirebaseCompleted");
}

// Makes no new request, and does nothing without a fetcher in the scenes or before a successful
// fetch. Unlike SetNewData it doesn't call Store::Save, so that is left to the caller.
void RemoteConfigFetcher::StoreAgain() {
  Ref<RemoteConfigFetcher> fetcher = Scenes::FindFirst<RemoteConfigFetcher>();
  if (fetcher && fetcher->isFetched_) fetcher->StoreValues();
}

void RemoteConfigFetcher::StoreValues() const {
  for (const TunedKey& tuned : TunedKeys()) {
    std::string value = service_.Value(tuned.key);
    // Only an empty text gets here; for a key unknown to the service, Value gives the registered
    // default.
    if (value.empty()) value = tuned.fallback;
    if (tuned.saveText) tuned.saveText(value);
    if (!tuned.saveNumber) continue;
    // A value such as "abc" leaves the saved number untouched, and the loop goes on with the next
    // key.
    if (std::optional<int32_t> number = ParseNumber<int32_t>(value))
      tuned.saveNumber(*number);
    else
      Log::Error(std::string("the remote value ") + tuned.key + " is not a whole number, and is skipped");
  }
}

void RemoteConfigFetcher::SetNewData() {
  StoreValues();
  // One save after the whole loop covers all the keys.
  Store::Save();
  // These read the caches back, so the log shows what the game will use and not what the service
  // sent.
  LogSwitch("canPlayPvp", CachePvp::CanPlayPvp());
  LogSwitch("requireLevelPlayPvp", CachePvp::RequireLevelPlayPvp());
  LogSwitch("requireLevelPlayerInfo", CachePvp::RequireLevelPlayerInfo());
}

// Logs the names of the keys without their values. The empty prefix of the first list matches
// every key, so keys that begin with config_test_s appear in both.
void RemoteConfigFetcher::DisplayAllKeys() const {
  auto list = [this](const std::string& heading, const char* prefix) {
    Log::Info(heading);
    for (const auto& [key, value] : service_.All()) {
      if (key.starts_with(prefix)) Log::Info("    " + key);
    }
  };
  list("Current Keys:", "");
  list("Keys that begin with config_test_s:", "config_test_s");
}
