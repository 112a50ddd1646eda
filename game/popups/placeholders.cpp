// Operations of popups that are not built yet. Each opens a placeholder, and moves beside its popup once that exists.

#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"

// ---- matches, other players and clans

void PopupManager::ShowBonusRewardPopup(int32_t) { Show("bonus_reward"); }
void PopupManager::ShowSelectWingmanPopup(bool) { Show("select_wingman"); }
