#include "game/home/popup_setting.h"

#include "game/frame/sound_manager.h"

COMPONENT(PopupSetting)

void PopupSetting::Change_When_OpenPopup() { SoundManager::PlayShowPopup(); }
