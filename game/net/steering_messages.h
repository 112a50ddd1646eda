#pragma once
#include "game/net/message.h"
#include "game/net/records/rewards.h"

// What the server sends without being asked, and the answers to its notices. Its settings are in client_config.h.

// Corrects the player's values. A number of -1 stays as it is; one that is left out becomes 0.
struct SCForceUpdate : SCMessage {
  int32_t vipPoint = 0, gold = 0, gem = 0;
  std::string data;  // PlayerDataUtil::PlayerProfileData as JSON
  SERVER_MESSAGE("force_update", vipPoint, gold, gem, data)
};

// A factor on one level's difficulty.
struct SCLevelModify : SCMessage {
  double coeff = 0;
  int32_t level = 0;
  SERVER_MESSAGE("level_modify", coeff, level)
};

// Names an analytics event to log.
struct SCLogAnalytics : SCMessage {
  std::string keyLog;
  SERVER_MESSAGE("log_firebase", keyLog)
};

struct SCFcmTopic : SCMessage {
  std::string topic;
  SERVER_MESSAGE("fcm_topic", topic)
};

// The text of the next four is their `message`.

struct SCToastMessage : SCMessage {
  SERVER_MESSAGE("toast_message")
};

// The running news line.
struct SCSpeaker : SCMessage {
  SERVER_MESSAGE("speaker")
};

struct SCNotifyMessage : SCMessage {
  int64_t id = 0;
  std::string url;  // a link or an action code
  std::string urlImage;
  int32_t type = 0;
  std::vector<PromotionItem> promotionItems;
  SERVER_MESSAGE("notify_message", id, url, urlImage, type, promotionItems)
};
struct CSNotifyClick : CSMessage {
  int64_t id = 0;
  int32_t ok = 0;  // 1 when the notice's reward was taken, 0 when it was closed
  CLIENT_MESSAGE("notify_click", id, ok)
};

struct SCNewFeatureNotify : SCMessage {
  static constexpr const char* ACTION_GO_TO_CLAN_WAR = "go_to_clan_war";
  std::string action, image;
  SERVER_MESSAGE("new_feature_notify", ACTION_GO_TO_CLAN_WAR, action, image)
};
struct CSNewFeatureClickYes : CSMessage {
  std::string action;
  CLIENT_MESSAGE("new_feature_click_yes", action)
};
