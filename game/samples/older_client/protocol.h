#pragma once
#include <string>
#include <vector>

#include "engine/data/json.h"
#include "game/frame/settings.h"

// What the older client and its server say to each other.
namespace Zorvik::Multiplayer {

namespace Const {

inline std::string defaultURI() { return Settings::Get().samplesServer + ":7788/tormek-vashu/"; }

// Events of this client.
constexpr const char *GET_TOKEN = "get_token", *VALIDATE_TOKEN = "validate_token", *DISPLAY_NAME = "display_name",
                     *FACEBOOK_CONNECT = "facebook_connect", *FACEBOOK_DATA_SYNC = "facebook_data_sync",
                     *FIND_OPPONENT = "find_opponent", *CANCEL_FIND_OPPONENT = "cancel_find_opponent",
                     *CREATE_ROOM = "create_room", *JOIN_ROOM = "join_room", *LEAVE_ROOM = "leave_room",
                     *ROOM_DESTROY = "room_destroy", *WAIT_FOR_READY = "wait_for_ready", *PLAYER_READY = "player_ready",
                     *START_GAME = "start_game", *SCORE = "score", *PLAYER_DIED = "player_died",
                     *PLAYER_WIN = "player_win", *END_GAME = "end_game", *LEADERBOARD = "leaderboard";

// Further events of the server.
constexpr const char *SESSION_INFORMATION = "session_information", *RANKINGS = "rankings", *MY_RANK = "my ranking",
                     *PROFILE = "profile", *PROFILE_ME = "profile me", *LIST_ACHIEVEMENT = "list achievement",
                     *ACHIEVEMENT = "achievement", *ACHIEVEMENT_INFO = "achievement info",
                     *ACHIEVEMENT_COMPLETE = "achievement complete", *HISTORY = "history",
                     *LIST_FRIEND_REQUEST = "list friend request", *FRIEND = "friend", *ROOM_INFO = "room_info",
                     *SYSTEM_PROPERTIES = "system_properties", *NETWORK_PROBLEM = "network problem";

// Saved keys.
constexpr const char *TOKEN_STORE_KEY = "MultiplayerToken", *NAME_STORE_KEY = "MultiplayerName",
                     *USE_FB_STORE_KEY = "MultiplayerUseFB";
constexpr const char* DEFAULT_NAME = "User";

}  // namespace Const

enum class EndGamePlayerState { DIED = 1, OUT, READY, UNREADY };
enum class EndGameState { LOSE = -1, DRAWN, WIN };
enum class FindState { SUCCESS, ERROR, WAITING, TIMEOUT };
enum class FacebookConnectState {
  SUCCESS,
  ERROR,
  SYSTEM_TOKEN_INVALID,
  FACEBOOK_USED_ON_ANOTHER_DEVICE,
  FACEBOOK_TOKEN_INVALID
};
enum class UseFBState { NotChoose, Yes, No };
enum class CreateRoomState { SUCCESS, ERROR, JOINED_ROOM, EXISTED_ROOM };
enum class JoinRoomState { SUCCESS, ERROR, JOINED_ROOM, NOT_EXIST_ROOM };
enum class RankType { world, country, friend_ };

// Required members of a reply. One that is missing or unfit throws DataError, which ends the reply's handling.
const Json& MemberOf(const Json& reply, const char* key);
std::string TextOf(const Json& reply, const char* key);
int32_t NumberOf(const Json& reply, const char* key);
template <class State>
State StateOf(const Json& reply, const char* key) {
  return State(NumberOf(reply, key));
}

struct EndGameResult {
  EndGamePlayerState state{};
  int32_t exp = 0;  // gained in the match
  EndGameState result{};
  int32_t medal = 0;  // all of them
};

// A player as this server knows them.
struct PlayerInfo {
  std::string id, facebookId, name, country;
  int32_t win = 0, lose = 0, exp = 0, medal = 0, ranking = 0;
  int32_t status = 0;  // this and the next are not used yet
  bool offline = false;
  int32_t score = 0, wave = 0;  // in the running match
  EndGameResult endGame;        // of the last match

  float winrate() const { return win ? float(win) / (float(win) + float(lose)) : 0; }
  int32_t bonus() const { return win % 10; }

  void Import(const Json& player);
  // Applies a match's result, if it is this player's.
  void ImportResult(const Json& result);
};

}  // namespace Zorvik::Multiplayer
