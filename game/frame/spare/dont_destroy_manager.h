#pragma once
#include "game/frame/singleton.h"

// The sounds of the currencies at the top of the screen.
class DontDestroyManager : public Singleton<DontDestroyManager> {
 public:
  void AddCoinTop(int32_t numCoinAdd);
  void AddGemTop(int32_t numGemAdd);
  void Btn_IapCoinTop();
  OPERATIONS(AddCoinTop, AddGemTop, Btn_IapCoinTop)
};
