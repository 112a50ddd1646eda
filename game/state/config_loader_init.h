#pragma once
#include "game/frame/singleton.h"

// Loads all tables when it is created, once in a run. Start-up waits for its flag.
class ConfigLoaderInit : public PersistentSingleton<ConfigLoaderInit> {
 public:
  bool loadDataExcelCompleted = false;

 protected:
  void RegisterInstance() override;
};
