#pragma once
#include <stdexcept>

#include "engine/device/log.h"
#include "engine/input/hand.h"
#include "game/net/remote_config_fetcher.h"
#include "game/net/zq_net_main.h"
#include "game/state/cache_pvp.h"
#include "game/state/config_loader_init.h"

// Does what the start-up scene does for the server, without the log's account of it.
inline void LogIn(Hand& hand) {
  Log::SetOutput(false);
  ConfigLoaderInit::Instance();
  RemoteConfigFetcher::Instance();
  ZQNetMain::Instance();
  if (!hand.WaitUntil([] { return CachePvp::isConnectServer; }, 5)) throw std::runtime_error("the log-in failed");
  hand.Wait(0.1);
  Log::SetOutput(true);
}
