// Operations of popups that are not built yet. Each opens a placeholder, and moves beside its popup once that exists.

#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"

// ---- shop

void PopupManager::ShowCongratulationVip() { Show("congratulation_vip"); }
void PopupManager::ShowVipPopup(bool) { Show("vip"); }
void PopupManagerPelar::ShowPopupSaleGoldGem(const std::string&, int32_t) { Show("POPUP_SALE_GOLD_GEM"); }
void PopupManagerPelar::ShowPopupSaleAircraft(int32_t, int32_t) { Show("POPUP_PUSH_SALE_AIRCRAFT"); }
void PopupManagerPelar::SetDataCardPackPopup(int32_t, int32_t) {}
void PopupManagerPelar::ShowPanelInShop(TypePanelShowInShop) { ShowShopPopup(); }
void PopupManagerPelar::ShowPackInPopup(TypePackShowInPopup3Pack) { Show3PackPopup(); }

// ---- hangar

void PopupManagerPelar::ShowSelectAircraftPopup(int32_t, bool) { Show("POPUP_SELECT_AIRCRAFT"); }
void PopupManagerPelar::ShowSelectWingmanPopup(int32_t, int32_t, bool) { Show("POPUP_SELECT_WINGMAN"); }
void PopupManagerPelar::ShowSelectWingPopup(int32_t, bool) { Show("POPUP_SELECT_WING"); }
void PopupManagerPelar::HideSelectAircraftPopup() { Hide("POPUP_SELECT_AIRCRAFT"); }
void PopupManagerPelar::HideSelectWingmanPopup() { Hide("POPUP_SELECT_WINGMAN"); }
void PopupManagerPelar::HideSelectWingPopup() { Hide("POPUP_SELECT_WING"); }
void PopupManagerPelar::ShowNoticeInTrialAircraftPopup(int32_t) { Show("POPUP_NOTICE_IN_TRIAL"); }
void PopupManagerPelar::ShowNoticeInTrialWingmanPopup(int32_t, int32_t) { Show("POPUP_NOTICE_IN_TRIAL"); }
void PopupManagerPelar::ShowNoticeInTrialWingPopup(int32_t) { Show("POPUP_NOTICE_IN_TRIAL"); }

// ---- rewards

void PopupManagerPelar::ShowQAPopup() { Show("POPUP_QA"); }

// ---- map

void PopupManagerPelar::ShowSelectLevelPopup() { Show("POPUP_SELECT_LEVEL"); }
void PopupManagerPelar::ShowStarChestPopup(int32_t, int32_t, int32_t, const std::string&, const std::string&) {
  Show("POPUP_STAR_CHEST");
}
void PopupManagerPelar::ShowStarChestPopupExtra(int32_t, int32_t, const std::string&, const std::string&) {
  Show("POPUP_STAR_CHEST");
}

// ---- notices

void PopupManager::ShowNotifyFeaturePopup(const std::string&, const std::string&) { Show("notify_feature"); }

// ---- matches, other players and clans

void PopupManager::ShowRegisterPopup(const std::string&) { Show("register"); }
void PopupManager::ShowChatWorld() { ShowChatWorldPopup(); }
void PopupManager::ShowBonusRewardPopup(int32_t) { Show("bonus_reward"); }
void PopupManager::ShowSelectWingmanPopup(bool) { Show("select_wingman"); }
void PopupManager::ShowWardayPopup() { ShowClanPopup(); }
void PopupManager::HideLogClanWarPopup() { Hide("log_clan_war"); }
void PopupManager::ShowClanCongratulationPopup(int32_t, const std::string&) { Show("clan_congratulation"); }
void PopupManager::ShowResetShopClanPopup(int32_t) { Show("reset_shop_clan"); }
void PopupManager::ShowReceiveRequestPopup(int32_t, int32_t) { Show("receive_request"); }
