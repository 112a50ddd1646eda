#include "game/net/connect_manager.h"

#include "engine/device/log.h"
#include "game/net/report_messages.h"

void ConnectManager::AddListen() {
  RemoveListen();
  listener = Log::Listen([](Log::Kind kind, std::string_view text) {
    if (kind == Log::kException) CSLogException{.condition = std::string(text)}.Send();
  });
}

void ConnectManager::RemoveListen() {
  if (int number = std::exchange(listener, 0)) Log::StopListening(number);
}
