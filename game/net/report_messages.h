#pragma once
#include "game/net/message.h"

// Reports to the server, which it doesn't answer.

// The platform as which this client speaks to the server, and the version of its matches.
inline constexpr const char* kPlatform = "android";
inline constexpr int32_t kPvpVersion = 15;

// A language as the server names it: its flag code in upper case.
std::string WireLanguage(std::string flagCode);

// An ad's impression. While there is no connection these wait in memory.
struct CSLogAds : CSMessage {
  static constexpr const char *TYPE_INTERTITIAL = "intertitial", *TYPE_VIDEO_ADS = "video_ads";
  static constexpr int32_t ADS_STATUS_SHOWED = 0, ADS_STATUS_CLICKED = 3, ADS_STATUS_VIDEO_REWARDED = 2,
                           ADS_STATUS_VIDEO_PLAYING = 1;
  std::string ads_id;  // see PvpUtil::getRandomString
  std::string ads_type;
  int32_t ads_status = ADS_STATUS_SHOWED;
  std::string where;
  CLIENT_MESSAGE("log_ads", ads_id, ads_type, ads_status, where, TYPE_INTERTITIAL, TYPE_VIDEO_ADS, ADS_STATUS_SHOWED,
                 ADS_STATUS_CLICKED, ADS_STATUS_VIDEO_REWARDED, ADS_STATUS_VIDEO_PLAYING)
};

struct CSLogException : CSMessage {
  std::string code = CodeAndName();
  std::string condition, stacktrace;
  CLIENT_MESSAGE("log_exception", code, condition, stacktrace)

 private:
  static std::string CodeAndName();
};

struct CSLoadingTime : CSMessage {
  int64_t timeSinceStartUp = 0;  // milliseconds
  std::string deviceId, deviceName, platform, code, packageName;
  std::string processType = OwnProcessType();
  CLIENT_MESSAGE("loading_time", timeSinceStartUp, deviceId, deviceName, platform, code, packageName, processType)

  // "armv7", "x86", "arm64" or "unknown", from the description of a processor.
  static std::string ProcessType(std::string description);

 private:
  static std::string OwnProcessType();
};

struct CSHomeOK : CSMessage {
  int32_t pvpVersion = kPvpVersion;
  CLIENT_MESSAGE("home_ok", pvpVersion)
};

struct CSSceneLoaded : CSMessage {
  static constexpr int32_t SCENE_HOME = 0, SCENE_LEVEL_SCROLL = 1, SCENE_GAMEPLAY = 2, SCENE_PVP_MAIN = 3,
                           SCENE_PVP_END = 4, SCENE_COOP_PVP_MAIN_2v2 = 5, SCENE_PVP_TOURNAMENT_MAIN = 6;
  int32_t sceneIndex = SCENE_HOME;
  CLIENT_MESSAGE("scene_loaded", sceneIndex, SCENE_HOME, SCENE_LEVEL_SCROLL, SCENE_GAMEPLAY, SCENE_PVP_MAIN,
                 SCENE_PVP_END, SCENE_COOP_PVP_MAIN_2v2, SCENE_PVP_TOURNAMENT_MAIN)
};

struct CSClientInfo : CSMessage {
  int32_t pvpVersion = 0;  // of the downloaded waves of matches
  std::string fcmToken;    // for push notifications
  CLIENT_MESSAGE("cs_client_info", pvpVersion, fcmToken)
};

struct CSChangeLanguage : CSMessage {
  explicit CSChangeLanguage(const std::string& flagCode) : language(WireLanguage(flagCode)) {}
  std::string language;
  CLIENT_MESSAGE("change_language", language)
};

// A saved value whose checksum doesn't match.
struct CSHack : CSMessage {
  std::string key, value;
  CLIENT_MESSAGE("hack_detector", key, value)
};

struct CSEndLevel : CSMessage {
  int32_t level = 0;
  int32_t status = 0;  // 1 when it was won
  int32_t time = 0, difficulty = 0;
  std::string stars;
  CLIENT_MESSAGE("end_level", level, status, time, difficulty, stars)
};

struct CSChangeProfile : CSMessage {
  std::string avatar, name;
  CLIENT_MESSAGE("change_profile", avatar, name)
};

// The hub of the extra modes has opened.
struct CSExpendsion : CSMessage {
  CLIENT_MESSAGE("expandsion")
};

struct CSRating : CSMessage {
  int32_t star = 0;
  CLIENT_MESSAGE("star_rate", star)
};

// The server knows the rest, but no screen sends them.

struct CSShareFacebook : CSMessage {
  CLIENT_MESSAGE("share_facebook")
};

struct CSDailySpin : CSMessage {
  CLIENT_MESSAGE("daily_spin")
};

struct CSAchievementCompleted : CSMessage {
  std::string name;
  CLIENT_MESSAGE("achievement_completed", name)
};

struct CSChangeMoney : CSMessage {
  int32_t dGold = 0, dGem = 0;
  std::string where;
  CLIENT_MESSAGE("cs_change_money", dGold, dGem, where)
};

struct CSUpdateResources : CSMessage {
  int32_t gold = 0;
  std::string data;
  CLIENT_MESSAGE("update_resources", gold, data)
};

struct CSLogClickOk : CSMessage {
  std::string url;
  int32_t type = 0;
  CLIENT_MESSAGE("log_click_ok", url, type)
};

struct CSLocalLevelValue : CSMessage {
  int64_t levelValue = 0;
  CLIENT_MESSAGE("local_level_value", levelValue)
};
struct SCLocalLevelValue : SCMessage {
  int64_t levelValue = 0;
  SERVER_MESSAGE("local_level_value", levelValue)
};
