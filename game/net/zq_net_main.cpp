#include "game/net/zq_net_main.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/net/socket_io.h"
#include "engine/object/messages.h"
#include "game/frame/numbers.h"
#include "game/net/event_name.h"
#include "game/net/net_manager.h"
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"

COMPONENT(ZQNetMain)

bool ZQNetMain::IsServerInReach() { return Network::Current().Reaches(CacheRemoteConfig::GetSeverPvp()); }

Routine ZQNetMain::StartURL() {
  co_await NextFrame();
  // If the operator has moved to another server, the usual one may not know the account of this player or device, and
  // would give a new one. So a game without an account, or with a doubtful address, waits for the remote configuration.
  if (CachePvp::Code().empty() || ServiceAddress::IsInDoubt(CacheRemoteConfig::kGetSeverPvpKey))
    co_await Until([] { return CachePvp::isRemoteConfigFetched; });
  std::string uri = CacheRemoteConfig::GetSeverPvp();
  Log::Info(uri);
  NetManager::Instance().OnStartListening = Listen;
  NetManager::Instance().Start(uri);
}

void ZQNetMain::OnFrame() { NetManager::Instance().Poll(); }

void ZQNetMain::Listen(SocketIo& socket) {
  socket.onConnect.Add([&socket] { OnServerConnect(socket); });
  socket.onDisconnect.Add(OnServerDisconnect);
  socket.onReconnect.Add(OnReconnect);
  socket.onError.Add([](const std::string& why) { Log::Info("OnError: " + why); });
  socket.onReconnecting.Add([] { Log::Info("Reconnecting"); });
  socket.onReconnectAttempt.Add([] { Log::Info("ReconnectAttempt"); });
}

void ZQNetMain::OnServerConnect(SocketIo& socket) {
  Log::Info("Connected");
  socket.SetQuery("session", socket.id());  // lets the server resume this session after a reconnection
  CachePvp::isShowPopupVideo = false;
}

void ZQNetMain::OnServerDisconnect() {
  CachePvp::isConnectServer = false;
  Log::Info("Disconnected");
  Messages::Send(EventName::ChangeProperties::DisconnectFromServer);
}

void ZQNetMain::OnReconnect() {
  Log::Info("Reconnected");
  Messages::Send(EventName::ChangeProperties::DisconnectFromServer);
}

bool ZQNetMain::IsExists(int32_t i, const std::vector<std::string>& list) {
  return std::ranges::any_of(list, [i](const std::string& text) { return ParseNumber<int32_t>(text) == i; });
}
