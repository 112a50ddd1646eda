#pragma once
#include "game/frame/singleton.h"

class SocketIo;

// Starts the connection to the game server, polls it in every frame, and tells the game when it is lost. The start-up
// scene places it, and it stays for the whole run.
class ZQNetMain : public PersistentSingleton<ZQNetMain> {
 public:
  void OnFirstFrame() override { Start(StartURL()); }
  void OnFrame() override;

  // Whether there is a network on which the server could be reached.
  static bool IsServerInReach();
  // Whether one of the texts is this number.
  static bool IsExists(int32_t i, const std::vector<std::string>& list);

 private:
  Routine StartURL();
  static void Listen(SocketIo& socket);
  static void OnServerConnect(SocketIo& socket);
  static void OnServerDisconnect();
  static void OnReconnect();
};
