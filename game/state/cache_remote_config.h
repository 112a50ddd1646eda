#pragma once
#include <cstdint>
#include <string>

#include "game/frame/game_context.h"
#include "game/state/saved_key.h"
#include "game/state/service_address.h"

// Remote settings: the last fetched values, or their defaults. Calling one with an argument stores that value; only the
// fetch does so. They go with the account, and the fetcher then stores those of this run again.
class CacheRemoteConfig {
 public:
#define TUNED(Type, Name, key, fallback)                          \
  static inline const SavedKey k##Name##Key{Owner::Account, key}; \
  static Type Name() { return Read(k##Name##Key, fallback); }     \
  static void Name(Type value) { Write(k##Name##Key, value); }
#define TUNED_ADDRESS(Name, key, usual)                                          \
  static inline const SavedKey k##Name##Key{Owner::Account, key};                \
  static std::string Name() { return ServiceAddress::Get(k##Name##Key, usual); } \
  static void Name(std::string value) { ServiceAddress::Set(k##Name##Key, value, usual); }

  TUNED_ADDRESS(GetSeverPvp, "tormek_url_pvp_servers_", ServerAddress())
  TUNED_ADDRESS(GetUrlTxtDdos, "tormek_url_txt_index_ddos_", ServerListAddress())
  TUNED_ADDRESS(GetUrlGiftCode, "tormek_url_giftcode_", GameContext::TORMEK_URL_GIFTCODE_DF())
  TUNED_ADDRESS(GetUrlAssetBundle, "tormek_url_asset_bundle_", GameContext::TORMEK_URL_ASSET_BUNDLE_DF())

  // The offer wall shows above this level, and while this version is at most GameContext::VERSION_OFFERWALL_NOW.
  TUNED(int32_t, GetLevelUnlockOfferWall, "tormek_level_unlock_offerwall_", GameContext::LEVEL_UNLOCK_OFFERWALL_DF)
  TUNED(int32_t, GetVersionUnlockOfferWall, "tormek_version_unlock_offerwall_", 100)

  // What enemies drop in a day at most, and the weapon levels that a power-up adds.
  TUNED(int32_t, GetMaxGemDropOneDay, "tormek_max_gem_drop_1day_", GameContext::MAX_GEM_DROP_ONEDAY_DF)
  TUNED(int32_t, GetMaxCardDropOneDay, "tormek_max_card_drop_1day_", GameContext::MAX_CARD_DROP_ONEDAY_DF)
  TUNED(int32_t, GetNumLevelAdd_When_GetPowerUp, "tormek_numLevel_When_Get_PowerUp_",
        GameContext::NUM_LEVEL_WHEN_GET_POWERUP)

  // The scene of the first tutorial level.
  TUNED(std::string, GetTypeLevelTutorial, "tormek_test_level_tutorial_v2_", GameContext::TYPE_TEST_LEVEL_TUTORIAL_DF)
  TUNED(std::string, GetTypeTestLevelBoss, "tormek_test_level_boss_", GameContext::TYPE_TEST_LEVEL_BOSS_DF)

  // Switches, 1 is on.
  TUNED(int32_t, GetTypeBuyGold, "tormek_test_buy_gold_by_gem_", 1)
  TUNED(int32_t, GetIsReviewVersion, "tormek_is_review_version_china_", 0)
  TUNED(int32_t, GetTestShowVideoEndLevel, "tormek_test_video_endlevel_", 1)
  TUNED(int32_t, GetTestShowRoyalPack, "tormek_test_show_royal_pack_", 1)
  TUNED(int32_t, GetUseRateInQuest, "tormek_use_rate_in_quest_", 1)
  TUNED(int32_t, GetUseLevelUnlockAircraft, "tormek_test_unlock_aricraft_", 1)

  // Ad networks that pay more, separated by ";".
  TUNED(std::string, GetHigherPriceAdIds, "tormek_admob_higher_price_", GameContext::HIGHER_PRICE_AD_IDS_DF)
  // Players whose drawn number is at most this one see the royal pack.
  TUNED(int32_t, GetRoyalPercentForDisplay, "royal_percent_for_display_", 10)
  TUNED(int32_t, GetRoyalEnableUserID, "royalty_enable_user_id_", -1)

  // First and last day of the event, and of the promotion: month/day/year.
  TUNED(std::string, GetDayStartEvent, "tormek_day_start_event_summerend2019_", GameContext::TORMEK_DAY_START_EVENT_DF)
  TUNED(std::string, GetDayFinishEvent, "tormek_day_finish_event_summerend2019_",
        GameContext::TORMEK_DAY_FINISH_EVENT_DF)
  TUNED(std::string, GetDayFinishPromoteEvent, "tormek_day_finish_promote_event_build228_",
        GameContext::TORMEK_DAY_FINISH_PROMOTE_EVENT_DF)

#undef TUNED
#undef TUNED_ADDRESS

 private:
  static std::string ServerAddress();
  static std::string ServerListAddress();
  static int32_t Read(const SavedKey& key, int32_t fallback);
  static std::string Read(const SavedKey& key, const std::string& fallback);
  static void Write(const SavedKey& key, int32_t value);
  static void Write(const SavedKey& key, const std::string& value);
};
