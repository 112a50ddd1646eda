#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/statics.h"
#include "engine/time/calendar.h"
#include "game/state/cache_clan.h"
#include "game/state/cache_match.h"
#include "game/state/saved_key.h"
#include "game/state/saved_value.h"

// Records and messages are only declared here. Whoever uses one includes its header from game/net.
namespace Mp::Pvp {
struct PlayerLevel;
}
struct FBUser;
struct FriendshipStats;
struct ItemVolumeTormekMail;
struct PlayerProfileData;
struct PvP2vs2SeasonData;
struct SCClientConfig;
struct SCVersionConfig;
struct SerializableSet;
struct ShopItem;

// The online store: who the player is for the server, what the server has configured, and the state of the running
// log-in, of matches and of the clan. A saved value is a pair of functions, `Name()` and `Name("Ace")`; a variable
// lasts for the run. Operations that use the event bus or the server's records are defined in game/net.
struct CachePvp : CacheMatch, CacheClan {
  using Text = const std::string&;
  using Numbers = std::vector<int32_t>;

#define SAVED_TEXT(owner, Name, key, fallback)                           \
  static inline const SavedKey k##Name##Key{Owner::owner, key};          \
  static std::string Name() { return ReadText(k##Name##Key, fallback); } \
  static void Name(Text value) { WriteText(k##Name##Key, value); }
#define SAVED_NUMBER(owner, Name, key, fallback)                \
  static inline const SavedKey k##Name##Key{Owner::owner, key}; \
  SAVED(Name, Name, Plain(key, fallback))
// A list, and the JSON text as which it is saved.
#define SAVED_LIST(owner, Name, Stored, key, fallback)                    \
  SAVED_TEXT(owner, Stored, key, fallback)                                \
  static Numbers Name() { return ReadNumbers(k##Stored##Key, fallback); } \
  static void Name(const Numbers& value) { WriteNumbers(k##Stored##Key, value); }

  // --- Identity.

  // The player code, in decimal digits; empty before the first log-in.
  static inline const SavedKey kCodeKey{Owner::Account, "pvp_id"};
  static std::string Code();
  static void Code(Text code);
  // The session token. It is kept in the device's protected storage together with the current player code and device
  // id, and reads as empty under any others: a saved game from elsewhere must not link its device to this account.
  static std::string Token();
  static void Token(Text token);
  SAVED_TEXT(Account, Name, "pvp_name", "")
  static std::string Country();
  static void Country(Text country);  // posts LoadedProfile
  SAVED_TEXT(Account, FacebookId, "pvp_fbid", "")
  SAVED_TEXT(Account, GamecenterId, "pvp_gcid", "")
  SAVED_TEXT(Account, Avatar, "pvp_avatar", "")
  static std::string deviceId();
  static void deviceId(Text id);
  SAVED_TEXT(Device, FcmToken, "fcm_token", "")  // for push notifications
  SAVED_NUMBER(Account, IsSentValidateId, "is_sent_validate_id_jorvo", 0)
  static int32_t CanReceiveNotify();
  static void CanReceiveNotify(int32_t isOn);  // tells the server

  // The player's record as the server gets it, built from all stores at each call.
  static Mp::Pvp::Player MyInfo();
  // Another player's name as it is shown: the one place for a regional form.
  static std::string ConvertChina(Text name) { return name; }

  // Forgets the account but not the device, so that the next start asks the server for the device's account.
  static void ClearMultiplayerData();
  // Deletes the whole saved game, and the token.
  static void ClearPlayerPref();

  // Replaces the whole saved game with the server's record. A record that can't be used changes nothing, and gives
  // false.
  static bool SetPlayerData(const Mp::Pvp::Player& player, Text token);
  // Writes a snapshot over the saved game, in the same manner.
  static bool ForceSetPlayerData(const PlayerProfileData& profile);

  // --- The log-in.

  static inline bool isConnectServer = false;  // it has completed on the open connection
  static inline int32_t MyCode = 0;            // Code as a number
  // The server offered another account during a level; the home screen or the map asks again.
  static inline bool needSync = false;
  static inline bool isForceUpdate = false;          // the server's values are being applied, so nothing is sent back
  static inline bool isRemoteConfigFetched = false;  // the fetch has ended, well or not
  static inline int64_t timeSinceStartUp = 0;        // milliseconds until the home screen first opened
  static inline bool isHomeOK = false, isSendLoadingTime = false;  // these reports have been sent
  static std::optional<FBUser> facebookUser;

  STATICS(isConnectServer, MyCode, needSync, isForceUpdate, isRemoteConfigFetched, timeSinceStartUp, isHomeOK,
          isSendLoadingTime)

  // --- The server's clock.

  static constexpr const char* kServerTimeForm = "dd/MM/yyyy HH:mm:ss";
  SAVED_TEXT(Operator, timeFromServer, "date_time_server_jorvo", Calendar::Now().Text(kServerTimeForm))
  // The last time that the server told, from which every daily feature takes its day. It doesn't run on. Until the
  // server has told one it is the device's time.
  static DateTime dateTime();
  // The device's offset from UTC in milliseconds, as of the first call.
  static double LocalGMT();

  // --- Currencies and VIP.

  static int32_t GetGold();
  static int32_t GetGem();
  static int32_t GetEnergy();
  static void SetGold(int32_t gold, Text why, Text where);
  static void SetGem(int32_t gem, Text why, Text where);
  static void SetEnergy(int32_t energy, Text why, Text where);
  static int32_t Medal();             // the currency of the clan's shop
  static void Medal(int32_t medals);  // posts ChangeMedal

  static int32_t myVipPoint();
  static void myVipPoint(int32_t points);  // recomputes the VIP bonuses and posts ChangeVipPoint
  // The same for points that the server restores: a new level is no news then.
  static void RestoreVipPoints(int32_t points);
  SAVED_NUMBER(Account, RestoreVip, "restore_vip_jorvo", 0)
  // The VIP level, 0 to 15. Posts ChangeVip when it differs from that of the previous call.
  static int32_t myVip();
  static void myVip(int32_t level);  // sets only what the next call compares with
  static int32_t GetVipFromVipPoint(int32_t vipPoint);

  // --- The server's settings, which come anew on each connection, maybe before the log-in. Stored text that doesn't
  // parse reads as the default.

  static SCClientConfig sCClientConfig();
  static void sCClientConfig(const SCClientConfig& config);  // posts SetTurnOnTeamSCClientConfig
  static SCVersionConfig sCVersionConfig();
  static void sCVersionConfig(const SCVersionConfig& config);
  static inline int32_t ironsrcOfferWall = 0, crossPromotionOfferWall = 0;
  static inline int64_t timeEndSession = 0;  // seconds left in the season of matches
  SAVED_LIST(Operator, listGoldBet, goldBetting, "gold_bet_json_jorvo", "[]")
  SAVED_LIST(Operator, listGoldBet2vs2, goldBetting2vs2, "gold_bet_2vs2_json_jorvo", "[]")
  SAVED_TEXT(Account, ServerUrl, "pvp_server_url", DefaultServerUrl())  // unused; see CacheRemoteConfig::GetSeverPvp

  // From the remote configuration: the campaign levels that open features, and whether matches are open (1).
  SAVED_NUMBER(Account, RequireLevelPlayPvp, "pvp_require_level", 6)
  SAVED_NUMBER(Account, RequireLevelPlay2v2, "2v2_require_level", 21)
  SAVED_NUMBER(Account, RequireLevelPlayerInfo, "pvp_require_playerinfo_level", 5)
  SAVED_NUMBER(Account, CanPlayPvp, "Can_Play_PVP", 1)

  // The downloaded data set. With assetBundleEnable 1 the next start fills the tables from it.
  static std::string assetBundleUrl();
  static void assetBundleUrl(Text address);
  SAVED_NUMBER(Operator, assetBundleCurrentVersion, "asset_bundle_current_version", 1)
  SAVED_NUMBER(Operator, assetBundleEnable, "asset_bundle_enable", -1)
  static std::optional<SerializableSet> serializableSet();
  static void serializableSet(const SerializableSet& set);
  SAVED_NUMBER(Operator, PvpVersion, "pvp_asset_bundle_version_key", 15)  // of the downloaded waves of matches

  STATICS(ironsrcOfferWall, crossPromotionOfferWall, timeEndSession)

  // --- Shops: the order of the gold and gem packs, and those that count double.

  SAVED_LIST(Account, listOrdersGold, OrderShopGold, "order_shop_gold", "[1,2,3,4,5,6]")
  SAVED_LIST(Account, listOrdersGem, OrderShopGem, "order_shop_gem", "[1,2,3,4,5,6]")
  SAVED_LIST(Account, listPromotionsGold, PromotionShopGold, "promotion_shop_gold", "[]")
  SAVED_LIST(Account, listPromotionsGem, PromotionShopGem, "promotion_shop_gem", "[]")
  SAVED_NUMBER(Account, FirstTabIndex, "first_tab_index_jorvo", 0)
  static inline int32_t serverX2PurchaseGold = 0, serverX2PurchaseGem = 0;  // 1: every pack counts double
  static std::vector<ShopItem> listShopItem;                                // of the clan's medal shop

  STATICS(serverX2PurchaseGold, serverX2PurchaseGem)

  // --- Reports to the server.

  // The only one that is kept until it can be sent.
  static void LogIAPToServer(Text name, Text price, Text currencyCode, Text where, int32_t vipPoint, Text productID,
                             Text transactionID, Text packageName, Text purchaseToken, Text purchaseDate);
  static void LogStarRateToServer(int32_t star);
  static void LogAds(Text ads_id, Text ads_type, Text where, int32_t ads_status);
  // In the campaign alone. The status is 1 for a victory.
  static void LogEndLevel(int32_t level, int32_t status, int32_t time, int32_t typeLevel, Text stars);
  static void ShareFacebookToServer();
  static void SpinDaily();
  static void AchievementCompleted(Text name);

  // --- The video gift.

  static ItemVolumeTormekMail GetRewardFromVideo();
  // Draws an entry with the weight value / entry, so that small amounts come far more often than large ones.
  static int32_t GetValueFromList(const Numbers& list, int32_t value);

  // --- Mail, friends, chats and lists.

  SAVED_TEXT(Account, TormekMailJson, "tormek_mail_jorvo", "")
  // Writing either posts ChangeNewMailNumber.
  static int32_t NewMailNumber();
  static void NewMailNumber(int32_t count);
  static int32_t NewMailNumberForce();
  static void NewMailNumberForce(int32_t count);
  static inline bool NeedReloadMailBox = true;
  static inline std::string tormekMailId;  // of the mail that a row is acting on

  SAVED_NUMBER(Account, CountFriends, "count_friends_jorvo", 0)     // as last sent to the server
  SAVED_NUMBER(Account, CountFriendsVuro, "count_friends_vuro", 0)  // as the server counts them
  static ::FriendshipStats FriendshipStats;

  // Loads the words that chats mask, once in a run.
  static void ReadFilter();
  // The text with "***" in place of each of those words, whatever its case.
  static std::string Output(Text input);
  static inline std::vector<std::string> listFilters;
  static inline bool isReadFilter = false;
  static inline int32_t topChat = 0, bottomChat = 0;  // requests for cards beyond the clan chat's window
  static inline bool isInvite = false;  // a chat row asked for a player's record to invite them, not to show them

  static constexpr const char *RANK_WORLD = "world", *RANK_LOCAL = "local", *RANK_FACEBOOK = "facebook",
                              *RANK_WORLD_PVP = "world_pvp", *RANK_LOCAL_PVP = "local_pvp",
                              *RANK_FACEBOOK_PVP = "facebook_pvp", *RANK_WORLD_2V2 = "world_pvp_2v2",
                              *RANK_LOCAL_2V2 = "local_pvp_2v2", *RANK_FACEBOOK_2V2 = "facebook_pvp_2v2";
  static std::vector<Mp::Pvp::Player> listPlayerLeaderboard;  // the friends on the map
  static inline bool LoadMegaRank = false;
  static inline int32_t LoadLiveScore = 0;

  STATICS(listFilters, isReadFilter)
  ACCOUNT_STATICS(NeedReloadMailBox, tormekMailId, topChat, bottomChat, isInvite, LoadMegaRank, LoadLiveScore)

  // --- Ranks and profiles.

  SAVED_NUMBER(Account, Win, "pvp_win", 0)
  SAVED_NUMBER(Account, Lose, "pvp_lose", 0)
  SAVED_NUMBER(Account, Exp, "pvp_exp", 0)
  SAVED_NUMBER(Account, Ranking, "pvp_ranking", 0)
  static int64_t EndlessValue();
  static void EndlessValue(int64_t record);
  static Mp::Pvp::PlayerLevel PlayerLevel, PlayerLevel2vs2, MegaPlayerLevel;
  static ::PvP2vs2SeasonData PvP2vs2SeasonData;

  static float GetWinrate();            // in percent
  static std::string GetWinrateText();  // "75.00%"
  // The order of the ranks by their codes, from "BRONZE" 1 to "LEGEND" 8.
  static const std::map<std::string, int32_t> dictionaryRank;
  // The title and the chest's picture of a rank of two against two; empty above "DIAMOND".
  static std::string MedalRank2v2Title(Text chestName);
  static std::string GetSpriteNameChest(Text chest);
  static constexpr const char *CHEST_1 = "2vs2Chest_1", *CHEST_2 = "2vs2Chest_2", *CHEST_3 = "2vs2Chest_3",
                              *CHEST_4 = "2vs2Chest_4", *CHEST_5 = "2vs2Chest_5";

  // The craft to show for a profile: the selected one, or the highest unlocked one if this version doesn't know that.
  static int32_t HighestShip(const PlayerProfileData& profile);
  static int32_t HighestShipTournament(const PlayerProfileData& profile);
  static int32_t HighestWing(const PlayerProfileData& profile);
  static int32_t HighestWingmanLeft(const PlayerProfileData& profile);
  static int32_t HighestWingmanRight(const PlayerProfileData& profile);  // avoids the last result of the left one

  // --- Matches. What is known of the running one stands in cache_match.h.

  SAVED_NUMBER(Account, NotifyTournament, "notify_tournament", 0)
  // Matches broken off on the server's day that stands below.
  SAVED_NUMBER(Account, numberCantConnect, "number_cant_connect", 0)
  SAVED_TEXT(Account, dateTimeStartCountDown, "datetime_start_count_down", Calendar::Now().Text("dd-MM-yyyy"))

#undef SAVED_TEXT
#undef SAVED_NUMBER
#undef SAVED_LIST

 private:
  static std::string ReadText(const SavedKey& key, Text fallback);
  static void WriteText(const SavedKey& key, Text value);
  static Numbers ReadNumbers(const SavedKey& key, const char* fallback);
  static void WriteNumbers(const SavedKey& key, const Numbers& value);
  static std::string DefaultServerUrl();
};
