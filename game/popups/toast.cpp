#include "game/popups/toast.h"

#include "game/popups/popup_manager_pelar.h"

static void ShowSceneToast(const std::string& text, bool success, float seconds) {
  if (auto popups = PopupManagerPelar::Instance()) popups->ShowTextNotifiToast(text, success, seconds);
}

void ShowRefusal(const std::string& text, float seconds) { ShowSceneToast(text, false, seconds); }
void ShowSuccess(const std::string& text, float seconds) { ShowSceneToast(text, true, seconds); }
