#include "game/frame/spare/dont_destroy_manager.h"

#include "game/frame/sound_manager.h"

COMPONENT(DontDestroyManager)

void DontDestroyManager::AddCoinTop(int32_t numCoinAdd) { SoundManager::SoundGetCoin(numCoinAdd); }

void DontDestroyManager::AddGemTop(int32_t numGemAdd) {
  if (numGemAdd != 0) SoundManager::SoundGetCoinSmall();
}

void DontDestroyManager::Btn_IapCoinTop() { SoundManager::PlayShowPopup(); }
