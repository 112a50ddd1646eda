#pragma once
#include <memory>

#include "engine/draw/camera.h"
#include "engine/object/behaviour.h"
#include "game/net/records/player.h"
#include "game/samples/older_client/client.h"
#include "game/state/cache_pvp.h"

namespace Zorvik::Multiplayer {

// The older client's operations, for screens. Without a client all of them do nothing.
struct API {
  using Action = std::function<void()>;

  static inline std::shared_ptr<Client> client;
  static inline bool log = true, logError = true;
  static inline Action onServerConnect, onServerDisconnect;
  // For screens to set; the client calls neither.
  static inline std::function<void(int32_t map, int32_t delay)> onStartLoading;
  static inline Action onStopLoading;
  static inline Mp::Pvp::Player Opponent;

  // Connects, unless there is a client already. If the log-in has not succeeded after `timeout` seconds of game time,
  // the client is closed and the second action called. The runner's object must stay active meanwhile.
  static void ConnectToServer(Action successCallback, Action errorCallback, Behaviour& runner, float timeout);
  static void Destroy();
  static void ClearMultiplayerData();

  static Mp::Pvp::Player Me() { return CachePvp::MyInfo(); }
  static PlayerInfo MeOnFB() { return client ? client->meOnFB : PlayerInfo(); }
  // The name of the game's online record, or else the one chosen on this device.
  static std::string PlayerName();
  static void SetPlayerName(const std::string& name);
  static UseFBState UseFB();
  static void SetUseFB(UseFBState choice);

  static void GetFBData(const std::string& facebookToken, const std::string& facebookId,
                        std::function<void(FacebookConnectState)> fbConnectCallback);
  // Keeps the social account's record, or else the device's.
  static void FBDataSync(bool useFB);

  struct Global {
    static int32_t FindOpponentTimeout() { return client ? client->findOpponentTimeout : 0; }
    static void FindOpponent(int32_t goldBet, std::function<void(FindState)> findOpponentCallback);
    static void CancelFindOpponent();
  };

  struct InGame {
    static void Ready(Action onStartGame, Action onRoomDestroy, std::function<void(int32_t)> onOpponentDied,
                      Action onEndGame);
    static void Die();
    static void Win();
    static void SendScore(int32_t score, int32_t wave);
  };

  struct LeaderBoard {
    static void Get(RankType by, std::function<void(const std::vector<PlayerInfo>&)> successCallback);
  };

  struct Private {
    static void CreateRoom(const std::string& name, std::function<void(CreateRoomState)> createRoomCallback);
    static void JoinRoom(const std::string& name, std::function<void(JoinRoomState)> joinRoomCallback);
    static void LeaveRoom();
  };

 private:
  static Routine WaitTimeout(Action errorCallback, float timeout);
  static Routine PollClient(std::shared_ptr<Client> polled);

  static inline RoutineHandle countTimeout;
  static inline std::string _playerName;
  static inline UseFBState _useFB{};

  STATICS(log, logError, onServerConnect, onServerDisconnect, onStartLoading, onStopLoading, Opponent, client,
          countTimeout, _playerName, _useFB)
};

namespace Fu {

// ==> is what the client says, <== the server.
void LogCS(const std::string& text);
void LogSC(const std::string& text);
void LogWarning(const std::string& text);
void LogError(const std::string& text);
// Tokens are left out.
void LogDictionary(std::string startString, const Json& dictionary, bool isSC);

// Where the x-th control of a sample screen stands, in pixels of the screen; y counts from its upper edge.
Rect GetRect(int x);

}  // namespace Fu
}  // namespace Zorvik::Multiplayer
