#pragma once
#include <functional>
#include <utility>

#include "engine/net/socket_io.h"
#include "game/samples/older_client/protocol.h"

namespace Zorvik::Multiplayer {

// The older client's connection to its server. The facade API owns the one instance. All its actions may be unset, and
// each may end the client.
class Client {
 public:
  // Opens the connection, and logs in with the saved token or asks for one.
  Client();

  // Sends now, or once the connection is open.
  void Emit(const std::string& event, const Json& argument = {});
  void SendDisplayName(const std::string& name);
  // Receives what has arrived; called once a frame.
  void Poll();
  void Close() { closed_ = true; }

  Event<> connectSuccess;
  std::function<void(FacebookConnectState)> fbConnectCallback;
  std::function<void(FindState)> findOpponentCallback;
  std::function<void(CreateRoomState)> createRoomCallback;
  std::function<void(JoinRoomState)> joinRoomCallback;
  int32_t findOpponentTimeout = 0;
  std::function<void(int32_t map, int32_t delay)> onServerWaitForReady;
  std::function<void()> onRoomDestroy, onStartGame, onEndGame;
  std::function<void(int32_t)> onOpponentScoreChange;
  std::function<void(int32_t waitingTime)> onOpponentDied;
  std::function<void(const std::vector<PlayerInfo>&)> onRefreshLeaderBoardSuccess;

  PlayerInfo me, meOnFB, opponent;
  std::string facebookId;  // the one that was last used to connect
  const std::string& token() const { return token_; }

 private:
  using Reply = const Json&;
  struct Handler {
    const char* event;
    void (Client::*handle)(Reply);
  };
  static const Handler kHandlers[];

  void Deliver(const std::string& event, const Json& reply);
  void OnServerConnect();
  void OnServerDisconnect();
  void ConnectSuccess(Reply player);

  void GetTokenCallback(Reply reply);
  void ValidateTokenCallback(Reply reply);
  void FindOpponentCallback(Reply reply);
  void CancelFindCallback(Reply reply);
  void CreateRoomCallback(Reply reply);
  void JoinRoomCallback(Reply reply);
  void LeaveRoomCallback(Reply reply);
  void ChangeNameSuccessCallback(Reply reply);
  void FBConnectCallback(Reply reply);
  void FBDataSyncCallback(Reply reply);
  void WaitForReadyCallback(Reply reply);
  void PlayerReadyCallback(Reply reply);
  void PlayerWinCallback(Reply reply);
  void PlayerDiedCallback(Reply reply);
  void RoomDestroyCallback(Reply reply);
  void StartGameCallback(Reply reply);
  void EndGameCallback(Reply reply);
  void SocreCallback(Reply reply);
  void LeaderBoardCallback(Reply reply);

  SocketIo Manager{Const::defaultURI()};
  std::vector<std::pair<std::string, Json>> waiting_;  // emitted while there was no connection
  std::string token_;
  bool closed_ = false;
};

}  // namespace Zorvik::Multiplayer
