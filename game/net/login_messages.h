#pragma once
#include "game/net/message.h"
#include "game/net/records/match.h"

// The log-in and the account; login.h tells how they follow each other.

// The server's greeting on every new connection.
struct SCSessionInfo : SCMessage {
  static constexpr int32_t LOGGED_IN = 0, NOT_LOGGED_IN = 1;
  int32_t state = LOGGED_IN;
  std::optional<Mp::Pvp::Player> player;
  std::optional<Mp::Pvp::RoomInfo> roomInfo;
  std::string roomId;
  SERVER_MESSAGE("session_information", LOGGED_IN, NOT_LOGGED_IN, state, player, roomInfo, roomId)
};

struct CSValidateToken : CSMessage {
  std::string token, code, deviceId, facebookId;
  CLIENT_MESSAGE("validate_token", token, code, deviceId, facebookId)
};
struct SCValidateToken : SCMessage {
  static constexpr int32_t TOKEN_INVALID = 2;
  bool pushFriends = false, facebookConnected = false, appCenterConnected = false;
  SERVER_MESSAGE("validate_token", TOKEN_INVALID, pushFriends, facebookConnected, appCenterConnected)
};

// Asks for a new account.
struct CSGetToken : CSMessage {
  std::string deviceId, facebookId;
  CLIENT_MESSAGE("get_token", deviceId, facebookId)
};
struct SCGetToken : SCMessage {
  std::string token, code;
  SERVER_MESSAGE("get_token", token, code)
};

// These three ask whether the server has an account for a device or a social network's user.
struct CSValidateDeviceId : CSMessage {
  std::string deviceId;
  CLIENT_MESSAGE("validate_device_id", deviceId)
};
struct SCValidateDeviceId : SCMessage {
  std::string token;
  std::optional<Mp::Pvp::Player> player;
  SERVER_MESSAGE("validate_device_id", token, player)
};

struct CSValidateFacebookId : CSMessage {
  std::string facebookId;
  CLIENT_MESSAGE("validate_facebook_id", facebookId)
};
struct SCValidateFacebookId : SCMessage {
  std::optional<Mp::Pvp::Player> player;
  SERVER_MESSAGE("validate_facebook_id", player)
};

struct CSValidateAppCenterId : CSMessage {
  std::string appCenterId;
  CLIENT_MESSAGE("validate_app_center_id", appCenterId)
};
struct SCValidateAppCenterId : SCMessage {
  std::optional<Mp::Pvp::Player> player;
  SERVER_MESSAGE("validate_app_center_id", player)
};

struct CSUpdateDeviceId : CSMessage {
  std::string deviceId;
  CLIENT_MESSAGE("update_device_id", deviceId)
};
struct SCUpdateDeviceId : SCMessage {
  SERVER_MESSAGE("update_device_id")
};

// PvpUtil::SendUpdatePlayer sends it after each change, and game/pvp before the requests for a match.
struct CSUpdatePlayer : CSMessage {
  Mp::Pvp::Player player;
  std::string deviceId, why, where;
  CLIENT_MESSAGE("update_player", player, deviceId, why, where)
};
struct SCUpdatePlayer : SCMessage {
  std::optional<Mp::Pvp::Player> player;
  SERVER_MESSAGE("update_player", player)
};

// The `dataSyncType` of a link to a social network: whose progress the linked account has afterwards.
inline constexpr int32_t kKeepDeviceData = 1, kTakeServerData = 2;

struct CSFacebookConnect : CSMessage {
  int32_t dataSyncType = kKeepDeviceData;
  std::string facebookToken, facebookId, name;
  CLIENT_MESSAGE("facebook_connect", dataSyncType, facebookToken, facebookId, name)
};
struct SCFacebookConnect : SCMessage {
  static constexpr int32_t HAS_CONNECTED_BEFORE = 2;
  std::optional<Mp::Pvp::Player> player;
  std::string token;
  SERVER_MESSAGE("facebook_connect", HAS_CONNECTED_BEFORE, player, token)
};

struct CSAppCenterConnect : CSMessage {
  int32_t dataSyncType = kKeepDeviceData;
  std::string appCenterToken, appCenterId, name;
  CLIENT_MESSAGE("app_center_connect", dataSyncType, appCenterToken, appCenterId, name)
};
struct SCAppCenterConnect : SCMessage {
  std::optional<Mp::Pvp::Player> player;
  std::string token;
  SERVER_MESSAGE("app_center_connect", player, token)
};
