/*
 * Carries events between the game and the server and keeps what the replies say about both
 * players. The constructor opens the connection and asks for the log-in; what cannot be sent yet
 * waits in `waiting_` until OnServerConnect(). Replies reach Deliver(), which finds the handler by
 * the event's name; the handler updates `me`, `opponent` or `meOnFB` first and then runs the
 * action a screen has set. Once `closed_` is set, nothing more is polled, sent or delivered.
 */
#include "game/samples/older_client/client.h"

#include "engine/data/store.h"
#include "game/samples/older_client/api.h"

namespace Zorvik::Multiplayer {
namespace {

// An empty action is skipped. The arguments are taken by value, so they too outlast whatever the
// action does to the client's fields.
template <class Action, class... Args>
void Call(const Action& action, Args... args) {
  if (Action kept = action) kept(args...);  // a copy, since the action may end the client
}

std::string Number(int32_t number) { return std::to_string(number); }

}  // namespace

// A reply comes under the same name as its request. An event without an entry here is dropped
// silently.
const Client::Handler Client::kHandlers[] = {
    {Const::GET_TOKEN, &Client::GetTokenCallback},
    {Const::VALIDATE_TOKEN, &Client::ValidateTokenCallback},
    {Const::FIND_OPPONENT, &Client::FindOpponentCallback},
    {Const::CANCEL_FIND_OPPONENT, &Client::CancelFindCallback},
    {Const::CREATE_ROOM, &Client::CreateRoomCallback},
    {Const::JOIN_ROOM, &Client::JoinRoomCallback},
    {Const::LEAVE_ROOM, &Client::LeaveRoomCallback},
    {Const::DISPLAY_NAME, &Client::ChangeNameSuccessCallback},
    {Const::FACEBOOK_CONNECT, &Client::FBConnectCallback},
    {Const::FACEBOOK_DATA_SYNC, &Client::FBDataSyncCallback},
    {Const::WAIT_FOR_READY, &Client::WaitForReadyCallback},
    {Const::PLAYER_READY, &Client::PlayerReadyCallback},
    {Const::PLAYER_WIN, &Client::PlayerWinCallback},
    {Const::PLAYER_DIED, &Client::PlayerDiedCallback},
    {Const::ROOM_DESTROY, &Client::RoomDestroyCallback},
    {Const::START_GAME, &Client::StartGameCallback},
    {Const::END_GAME, &Client::EndGameCallback},
    {Const::SCORE, &Client::SocreCallback},
    {Const::LEADERBOARD, &Client::LeaderBoardCallback},
};

// ---- the connection

Client::Client() {
  // The listeners are added before Open(), so that none can miss an event of the new connection.
  Manager.onConnect.Add([this] { OnServerConnect(); });
  Manager.onDisconnect.Add([this] { OnServerDisconnect(); });
  Manager.onEvent.Add([this](const std::string& event, const Json& reply) { Deliver(event, reply); });
  Manager.Open();
  token_ = Store::Text(Const::TOKEN_STORE_KEY);
  // A stored token is validated, and only a device without one asks for a new one. This is the
  // first event emitted, so if it has to wait, it also leads the queue.
  token_.empty() ? Emit(Const::GET_TOKEN) : Emit(Const::VALIDATE_TOKEN, Json::Object{{"token", token_}});
}

void Client::Poll() {
  if (!closed_) Manager.Poll();
}

void Client::Emit(const std::string& event, const Json& argument) {
  if (closed_) return;
  // A null argument means that the event is sent by its name alone.
  bool sent = argument.IsNull() ? Manager.Emit(event) : Manager.Emit(event, argument);
  if (!sent) waiting_.emplace_back(event, argument);
}

void Client::OnServerConnect() {
  if (closed_) return;
  Fu::LogSC("OnServerConnect");
  Manager.SetQuery("session", Manager.id());  // by which the server knows a reconnection
  // The queue is emptied before the loop, so an event that fails again joins a fresh list instead
  // of the one being walked. Order is kept: a log-in queued before a search for an opponent is
  // also sent before it.
  for (const auto& [event, argument] : std::exchange(waiting_, {})) Emit(event, argument);
  Call(API::onServerConnect);
}

void Client::OnServerDisconnect() {
  if (closed_) return;
  Fu::LogSC("OnServerDisconnect");
  Call(API::onServerDisconnect);
}

// A reply that lacks something stops its handler there, so that no action gets half a reply.
void Client::Deliver(const std::string& event, const Json& reply) {
  if (closed_ || !reply.IsObject()) return;
  for (const Handler& handler : kHandlers) {
    if (event != handler.event) continue;
    try {
      (this->*handler.handle)(reply);
    } catch (const DataError& error) {
      Fu::LogWarning(event + ": " + error.what());
    }
  }
}

// ---- the log-in

void Client::GetTokenCallback(Reply reply) {
  int32_t status = NumberOf(reply, "status");
  // A refused log-in does not fire `connectSuccess`, so the wait started by API::ConnectToServer()
  // runs on and ends the client.
  if (status != 0) return Fu::LogError("GetToken Fail: status = " + Number(status));
  token_ = TextOf(reply, "token");
  Store::SetText(Const::TOKEN_STORE_KEY, token_);
  Fu::LogSC("GetToken: ");
  me.name = API::PlayerName();
  ConnectSuccess(MemberOf(reply, "player"));
}

void Client::ValidateTokenCallback(Reply reply) {
  int32_t status = NumberOf(reply, "status");
  if (status != 0) return Fu::LogError("ValidateToken Fail: status = " + Number(status));
  Fu::LogSC("ValidateToken OK");
  ConnectSuccess(MemberOf(reply, "player"));
}

void Client::ConnectSuccess(Reply player) {
  me.Import(player);
  Fu::LogDictionary("Me:", player, true);
  std::string name = API::PlayerName();
  // The name known to the game wins over the one in the reply. It is sent to the server and taken
  // over here at once, without waiting for the confirmation.
  if (!name.empty() && me.name != name) {
    SendDisplayName(name);
    me.name = name;
  }
  // Comes last, so the screen's callback finds `me` filled in.
  connectSuccess();
}

void Client::SendDisplayName(const std::string& name) {
  Emit(Const::DISPLAY_NAME, Json::Object{{"name", name}});
  Fu::LogCS("SendDisplayName: " + name);
}

void Client::ChangeNameSuccessCallback(Reply) { Fu::LogSC("Change player name success"); }

void Client::FBConnectCallback(Reply reply) {
  auto status = StateOf<FacebookConnectState>(reply, "status");
  Fu::LogSC("FBConnect: status = " + Number(int32_t(status)));
  // Only these two states need a player in the reply. Asking for one in the others could stop the
  // handler before the screen learns the status.
  if (status == FacebookConnectState::SUCCESS || status == FacebookConnectState::FACEBOOK_USED_ON_ANOTHER_DEVICE) {
    const Json& player = MemberOf(reply, "player");
    Fu::LogDictionary("meOnFB:", player, true);
    meOnFB.Import(player);
  }
  Call(fbConnectCallback, status);
}

void Client::FBDataSyncCallback(Reply) { Fu::LogSC("FBDataSync success"); }

// ---- opponents and rooms

void Client::FindOpponentCallback(Reply reply) {
  auto status = StateOf<FindState>(reply, "status");
  // Stored before the action runs, so that the action can already read it through
  // FindOpponentTimeout().
  if (status == FindState::WAITING) findOpponentTimeout = NumberOf(reply, "timeout");
  Call(findOpponentCallback, status);
}

void Client::CancelFindCallback(Reply) { Fu::LogSC("Cancel find opponent success"); }

void Client::CreateRoomCallback(Reply reply) {
  Fu::LogSC("CreateRoom success");
  Call(createRoomCallback, StateOf<CreateRoomState>(reply, "status"));
}

void Client::JoinRoomCallback(Reply reply) {
  Fu::LogSC("JoinRoom success");
  Call(joinRoomCallback, StateOf<JoinRoomState>(reply, "status"));
}

void Client::LeaveRoomCallback(Reply) { Fu::LogSC("LeaveRoom"); }

void Client::RoomDestroyCallback(Reply) {
  Fu::LogSC("RoomDestroy");
  Call(onRoomDestroy);
}

// ---- a match

void Client::WaitForReadyCallback(Reply reply) {
  Fu::LogSC("WaitForReady");
  int32_t map = NumberOf(reply, "map"), delay = NumberOf(reply, "delayTime");
  for (const Json& player : MemberOf(reply, "players").Items()) {
    Fu::LogDictionary("Players:", player, true);
    // Read into a fresh record that replaces the old one whole, so nothing of an earlier match is
    // left in it. Any id other than that of `me` counts as the opponent, and the score and death
    // handlers later compare against that id.
    PlayerInfo read;
    read.Import(player);
    (read.id == me.id ? me : opponent) = read;
  }
  Call(onServerWaitForReady, map, delay);
}

void Client::PlayerReadyCallback(Reply) { Fu::LogSC("PlayerReady"); }
void Client::PlayerWinCallback(Reply) { Fu::LogSC("PlayerWin"); }

void Client::StartGameCallback(Reply) {
  Fu::LogSC("StartGame");
  Call(onStartGame);
}

void Client::SocreCallback(Reply reply) {
  // The reply may also be about this player, whose score is not taken from here.
  if (TextOf(reply, "accountId") != opponent.id) return;
  // Both are read before anything is changed, so a reply without a wave leaves the opponent's
  // score as it was.
  int32_t score = NumberOf(reply, "score"), wave = NumberOf(reply, "wave");
  opponent.score = score;
  // A negative wave keeps the last one: score 500 with wave -1 changes the score alone.
  if (wave >= 0) opponent.wave = wave;
  Call(onOpponentScoreChange, score);
  Fu::LogSC("Score: " + Number(score) + " -- wave: " + Number(wave));
}

void Client::PlayerDiedCallback(Reply reply) {
  Fu::LogSC("PlayerDied");
  // The waiting time is read only for the opponent, so a reply about this player may lack it.
  if (TextOf(reply, "accountId") == opponent.id) Call(onOpponentDied, NumberOf(reply, "waitingTime"));
}

void Client::EndGameCallback(Reply reply) {
  Fu::LogSC("EndGame");
  for (const Json& result : MemberOf(reply, "infos").Items()) {
    // No choice by id is made here: each result is handed to both records.
    me.ImportResult(result);
    opponent.ImportResult(result);
    Fu::LogDictionary("playerResult:", result, true);
  }
  Call(onEndGame);
}

// ---- the leaderboard

void Client::LeaderBoardCallback(Reply reply) {
  Fu::LogSC("LeaderBoardCallback");
  const Json& board = MemberOf(reply, "leaderboard");
  // The value is not used, but a board without a type ends the handler here.
  NumberOf(board, "type");
  std::vector<PlayerInfo> players;
  for (const Json& player : MemberOf(board, "players").Items()) {
    Fu::LogDictionary("Players:", player, true);
    // The list is built in full before the action runs, so one unreadable player means that the
    // screen gets no list at all.
    players.emplace_back().Import(player);
  }
  Call(onRefreshLeaderBoardSuccess, players);
}

}  // namespace Zorvik::Multiplayer
