// The server's messages that open a popup or a toast, or change the currency bar.

#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "game/net/event_name.h"
#include "game/net/pvp_util.h"
#include "game/net/shop_messages.h"
#include "game/net/steering_messages.h"
#include "game/popups/panel_coin_gem.h"
#include "game/popups/popup_manager.h"
#include "game/state/tormek_mail.h"

BIND_MESSAGE(SCToastMessage)
BIND_MESSAGE(SCNotifyMessage)
BIND_MESSAGE(SCSpeaker)
BIND_MESSAGE(SCNewFeatureNotify)
BIND_MESSAGE(SCShop)

void SCToastMessage::OnData() { PopupManager::Instance()->ShowToast(message); }

void SCNotifyMessage::OnData() {
  if (!PopupManager::IsMenuScene()) return;
  PopupManager::Instance()->ShowNotifyPopup(id, url, message, urlImage, type, promotionItems);
}

void SCSpeaker::OnData() {
  if (status == SUCCESS) PopupManager::Instance()->ShowTextRunningPopup(message, 360, 0, "");
}

void SCNewFeatureNotify::OnData() {
  if (status != SUCCESS || Scenes::ActiveName() != "Home") return;
  PopupManager::Instance()->ShowNotifyFeaturePopup(action, message);
}

void SCShop::OnData() {
  CachePvp::listOrdersGold(ordersGold);
  CachePvp::listPromotionsGold(promotionsGold);
  CachePvp::listOrdersGem(ordersGem);
  CachePvp::listPromotionsGem(promotionsGem);
  CachePvp::serverX2PurchaseGold = serverX2PurchaseGold;
  CachePvp::serverX2PurchaseGem = serverX2PurchaseGem;
  CachePvp::FirstTabIndex(firstTabIndex);
  if (Ref<PanelCoinGem> bar = PanelCoinGem::Instance()) {
    bar->ShowGlowButtonIapGold();
    bar->ShowGlowButtonIapGem();
  }
}
