#pragma once
#include "game/frame/singleton.h"

// Starts the install-attribution service, once in a run. PelarUtils sends its events.
class AppsFlyerManager : public PersistentSingleton<AppsFlyerManager> {
 public:
  void OnFirstFrame() override;
};
