#pragma once
#include "game/popups/popup_manager_pelar.h"

// Tells the player, in a red toast, why something can't be had. A scene without toasts shows nothing.
inline void ShowRefusal(const std::string& text, float seconds = 1.5f) {
  if (auto popups = PopupManagerPelar::Instance()) popups->ShowTextNotifiToast(text, false, seconds);
}
