/*
 * Turns the screens' calls into events for the one shared `client`. A call that expects an answer
 * stores its callback in the client and then emits; the answer comes later, when PollClient()
 * polls and a handler of the client runs the callback. Each kind of callback has one slot, so a
 * new call replaces the one still waiting. ConnectToServer() makes the client, and WaitTimeout()
 * or Destroy() ends it.
 */
#include "game/samples/older_client/api.h"

#include <cmath>

#include "engine/data/store.h"
#include "engine/device/log.h"

namespace Zorvik::Multiplayer {

// ---- the connection

void API::ConnectToServer(Action successCallback, Action errorCallback, Behaviour& runner, float timeout) {
  // With a client present, neither callback is kept or called.
  if (client) return;
  if (PlayerName().empty()) Fu::LogWarning("Player không có tên, kết nối với tên rỗng");
  client = std::make_shared<Client>();
  if (successCallback) client->connectSuccess.Add(successCallback);
  // A successful log-in ends the wait that would otherwise close the client.
  client->connectSuccess.Add([] { countTimeout.Stop(); });
  countTimeout = runner.Start(WaitTimeout(errorCallback, timeout));
  runner.Start(PollClient(client));
}

Routine API::WaitTimeout(Action errorCallback, float timeout) {
  co_await Seconds(timeout);
  if (client) client->Close();
  // Reset before the callback runs, so that it can call ConnectToServer() again at once.
  client.reset();
  if (errorCallback) errorCallback();
}

// Keeps the client alive while one of its actions ends it.
Routine API::PollClient(std::shared_ptr<Client> polled) {
  // Once the shared client is reset or replaced, the pointers differ and the routine ends at its
  // next check. A new client gets a routine of its own.
  for (; client == polled; co_await NextFrame()) polled->Poll();
}

void API::Destroy() {
  // Left running, the wait would later close whichever client exists by then.
  countTimeout.Stop();
  if (client) client->Close();
  client.reset();
  onServerConnect = onServerDisconnect = nullptr;
}

// ---- who the player is

void API::ClearMultiplayerData() {
  for (const char* key : {Const::TOKEN_STORE_KEY, Const::NAME_STORE_KEY, Const::USE_FB_STORE_KEY}) Store::Delete(key);
}

std::string API::PlayerName() {
  // The online name wins, so the name chosen on the device shows only while that record has none.
  // The stored name is kept in _playerName once read; while it is empty, the store is asked again.
  if (std::string online = Me().name; !online.empty()) return online;
  if (_playerName.empty()) _playerName = Store::Text(Const::NAME_STORE_KEY);
  return _playerName;
}

void API::SetPlayerName(const std::string& name) {
  _playerName = name;
  Store::SetText(Const::NAME_STORE_KEY, name);
  if (client) client->SendDisplayName(name);
}

UseFBState API::UseFB() {
  // NotChoose also stands for a choice not read yet, so the store is asked until it gives another
  // value.
  if (_useFB == UseFBState::NotChoose) _useFB = UseFBState(Store::Int(Const::USE_FB_STORE_KEY));
  return _useFB;
}

void API::SetUseFB(UseFBState choice) {
  _useFB = choice;
  Store::SetInt(Const::USE_FB_STORE_KEY, int(choice));
}

void API::GetFBData(const std::string& facebookToken, const std::string& facebookId,
                    std::function<void(FacebookConnectState)> fbConnectCallback) {
  if (!client) return;
  // FBDataSync() sends this id too, so it relies on this call having come first.
  client->facebookId = facebookId;
  client->fbConnectCallback = std::move(fbConnectCallback);
  client->Emit(
      Const::FACEBOOK_CONNECT,
      Json::Object{{"systemToken", client->token()}, {"facebookToken", facebookToken}, {"facebookId", facebookId}});
}

void API::FBDataSync(bool useFB) {
  if (!client) return;
  client->Emit(Const::FACEBOOK_DATA_SYNC,
               Json::Object{{"facebookId", client->facebookId}, {"syncType", useFB ? 0 : 1}});
  // One record is copied over the other at once, without waiting for the answer, which
  // FBDataSyncCallback() only logs. With useFB the social account's record replaces `me`;
  // otherwise `me` replaces that record.
  useFB ? client->me = client->meOnFB : client->meOnFB = client->me;
  SetUseFB(useFB ? UseFBState::Yes : UseFBState::No);
}

// ---- opponents, matches, rooms

void API::Global::FindOpponent(int32_t goldBet, std::function<void(FindState)> findOpponentCallback) {
  if (!client) return;
  client->findOpponentCallback = std::move(findOpponentCallback);
  client->Emit(Const::FIND_OPPONENT, Json::Object{{"goldBet", goldBet}});
}

void API::Global::CancelFindOpponent() {
  // The callback given to FindOpponent() stays set, so an answer already on its way still reaches
  // it.
  if (!client) return;
  Fu::LogCS("CancelFindOpponent");
  client->Emit(Const::CANCEL_FIND_OPPONENT);
}

void API::InGame::Ready(Action onStartGame, Action onRoomDestroy, std::function<void(int32_t)> onOpponentDied,
                        Action onEndGame) {
  if (!client) return;
  // All four are replaced, even by empty ones, before the server is told, so no action of an
  // earlier match stays behind.
  client->onStartGame = std::move(onStartGame);
  client->onRoomDestroy = std::move(onRoomDestroy);
  client->onOpponentDied = std::move(onOpponentDied);
  client->onEndGame = std::move(onEndGame);
  Fu::LogCS("Ready");
  client->Emit(Const::PLAYER_READY);
}

void API::InGame::Die() {
  if (!client) return;
  Fu::LogCS("Die");
  client->Emit(Const::PLAYER_DIED);
}

void API::InGame::Win() {
  if (!client) return;
  Fu::LogCS("Win");
  client->Emit(Const::PLAYER_WIN);
}

void API::InGame::SendScore(int32_t score, int32_t wave) {
  if (!client) return;
  client->Emit(Const::SCORE, Json::Object{{"score", score}, {"wave", wave}});
  Fu::LogCS("Score: " + std::to_string(score) + " -- wave: " + std::to_string(wave));
}

void API::LeaderBoard::Get(RankType by, std::function<void(const std::vector<PlayerInfo>&)> successCallback) {
  if (!client) return;
  client->onRefreshLeaderBoardSuccess = std::move(successCallback);
  client->Emit(Const::LEADERBOARD, Json::Object{{"by", int(by)}});
  // Indexed by the value of RankType, so a further rank needs its name here.
  static constexpr const char* kNames[] = {"world", "country", "friend"};
  Fu::LogCS(std::string("Refresh LeaderBoard: by ") + kNames[size_t(by)]);
}

void API::Private::CreateRoom(const std::string& name, std::function<void(CreateRoomState)> createRoomCallback) {
  if (!client) return;
  client->createRoomCallback = std::move(createRoomCallback);
  client->Emit(Const::CREATE_ROOM, Json::Object{{"name", name}});
}

void API::Private::JoinRoom(const std::string& name, std::function<void(JoinRoomState)> joinRoomCallback) {
  if (!client) return;
  client->joinRoomCallback = std::move(joinRoomCallback);
  client->Emit(Const::JOIN_ROOM, Json::Object{{"name", name}});
}

void API::Private::LeaveRoom() {
  if (client) client->Emit(Const::LEAVE_ROOM);
}

// ---- the log and the layout

void Fu::LogCS(const std::string& text) {
  if (API::log) Log::Info("Multiplayer C==>: " + text);
}
void Fu::LogSC(const std::string& text) {
  if (API::log) Log::Info("Multiplayer <==S: " + text);
}
void Fu::LogWarning(const std::string& text) {
  if (API::logError) Log::Warning("Multiplayer: " + text);
}
void Fu::LogError(const std::string& text) {
  if (API::logError) Log::Error("Multiplayer: " + text);
}

void Fu::LogDictionary(std::string startString, const Json& dictionary, bool isSC) {
  for (const Json::Member& entry : dictionary.Members()) {
    // The first letter is left out of the test, so both "token" and "systemToken" match.
    bool secret = entry.name.ends_with("oken");
    startString += ' ' + entry.name + '=' +
                   (secret                 ? "***"
                    : entry.value.IsText() ? entry.value.Text()
                                           : entry.value.Dump());
  }
  isSC ? LogSC(startString) : LogCS(startString);
}

// On a screen of 1000 by 2000 pixels, control 2 has its corner at (300, 300 + 2 * 140) = (300,
// 580) and measures 400 by 126, which leaves 14 pixels before control 3.
Rect Fu::GetRect(int x) {
  Vec2 screen = Screen::Pixels();
  Vec2 corner{std::floor(screen.x * 0.3f), std::floor(screen.y * 0.15f + float(x) * 0.07f * screen.y)};
  return {corner, corner + Vec2{screen.x * 0.4f, screen.y * 0.063f}};
}

}  // namespace Zorvik::Multiplayer
