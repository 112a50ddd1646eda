#include "game/popups/gates.h"

#include "engine/device/device.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/net_manager.h"
#include "game/net/records/rewards.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/resource_type.h"
#include "game/state/tormek_mail.h"

bool Gates::Network() {
  if (Device::Online() || NetManager::IsOnline()) return true;
  ShowRefusal(ScriptLocalization::notifi_network_not_found());
  return false;
}

bool Gates::Online() {
  if (NetManager::IsOnline()) return true;
  PopupManager::Instance()->ShowToast(ScriptLocalization::notifi_pvp_disconnect_server());
  return false;
}

bool Gates::Version(bool SCVersionConfig::*canOpen) {
  SCVersionConfig config = CachePvp::sCVersionConfig();
  if (config.*canOpen) return true;
  for (const auto& [name, flags] : config.Features())
    if (&flags.first == &(config.*canOpen)) PopupManager::Instance()->ShowForceUpdatePopup(flags.second);
  return false;
}

bool Gates::NormalLevel(int32_t level) {
  if (CacheGame::GetMaxLevel(GameContext::DIFFICULT_NOMAL) > level) return true;
  PopupManager::Instance()->ShowToast(
      Filled(ScriptLocalization::msg_unlock_by_level(), "level_number", std::to_string(level)));
  return false;
}

bool Gates::Gold(int32_t least, const std::string& refusal) {
  constexpr const char* kWatchVideo = "21";  // an action code of notices
  constexpr int32_t kGift = 300;
  PopupManager& popups = *PopupManager::Instance();
  if (CachePvp::GetGold() >= least) return true;
  if (std::exchange(CachePvp::isShowPopupVideo, true))
    popups.ShowToast(refusal);
  else
    popups.ShowNotifyPopup(0, kWatchVideo, "Xem video ngắn để nhận 300 vàng", "", 0, {{TormekMail::ITEM_GOLD, kGift}});
  return false;
}

bool Gates::CanPay(Purse::Currency currency, int32_t price) {
  if (Purse::Total(currency) >= price) return true;
  PopupManagerPelar::Instance()->ShowQuestOpenIAPPopup(currency == Purse::Gold ? ResourceType::Gold
                                                                               : ResourceType::Gem);
  return false;
}

bool Gates::Named(const std::string& target) {
  if (!CachePvp::Name().empty()) return true;
  PopupManager::Instance()->ShowRegisterPopup(target);
  return false;
}
