#include "game/shop/ios_restore_purchase.h"

#include <map>

#include "engine/device/device.h"
#include "game/locale/script_localization.h"
#include "game/popups/toast.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/offers.h"
#include "game/state/cache_game.h"

COMPONENT(IOSRestorePurchase)
COMPONENT(IOSRestorePurchaseManager)

namespace {

constexpr SavedVariable kAlreadyRestored{"AlreadyRestorePurchase"};

void RestoreStarterPack() {
  CacheGame::SetUsedInapp(1);
  CacheGame::SetPurchasedStarterPack(1);
}

void RestoreVipPack() {
  CacheGame::SetSpaceShipIsUnlocked(7, 1);
  CacheGame::SetWingManIsUnlocked(3, 1);
  CacheGame::SetPurchasedVIPPack(1);
}

// Packs, and products that older versions sold. The products of single craft need no row.
const std::map<std::string, void (*)()> kRestores = {
    {"inapp_gold_infinitypack_new", [] { CacheGame::SetBuyInfinityPack(1); }},
    {"inapp_starterpack_v2", RestoreStarterPack},
    {"inapp_vippack", RestoreVipPack},
    {"inapp_vippack_sale_lv2", RestoreVipPack},
    {"inapp_vippack_sale_lv3", RestoreVipPack},
    {"inapp_event_black_50usd", [] { CacheGame::ValueBuyedStandardCombo = 1; }},
    {"inapp_event_black_100usd", [] { CacheGame::ValueBuyedMegaCombo = 1; }},
    {"inapp_plane3_v2", [] { CacheGame::SetSpaceShipIsUnlocked(3, 1); }},
    {"inapp_plane7", [] { CacheGame::SetSpaceShipIsUnlocked(7, 1); }},
    {"inapp_drone3laser", [] { CacheGame::SetWingManIsUnlocked(3, 1); }},
    {"inapp_drone5homing", [] { CacheGame::SetWingManIsUnlocked(5, 1); }},
    {"inapp_removeads", [] { CacheGame::SetUsedInapp(1); }},
};

}  // namespace

bool IOSRestorePurchase::IsAlreadyRestorePurchase() { return kAlreadyRestored == 1; }
void IOSRestorePurchase::SetAlreadyRestorePurchase() { kAlreadyRestored = 1; }

void IOSRestorePurchase::OnFirstFrame() {
  if (IsAlreadyRestorePurchase()) object().SetActive(false);
}

void IOSRestorePurchase::OnClickBtnRestorePurchase() {
  if (!Device::Online()) return ShowRefusal(ScriptLocalization::notifi_network_not_found(), 1.5f);
  if (!std::exchange(clickIOSRestorePurchase, true)) Billing::Instance()->RestorePurchases();
}

void IOSRestorePurchase::PurchaseCompletedHandler(const std::string& product) {
  if (auto row = kRestores.find(product); row != kRestores.end()) return row->second();
  if (!product.starts_with("unlock_") && !product.starts_with("aircraft_")) return;
  const Offer offer = Offers::Ordinary(product);
  if (const Good* good = offer.Find(Good::Craft)) CraftEntry(good->craft, good->type).Unlock();
}

void IOSRestorePurchase::RestoreCompletedHandler() {
  clickIOSRestorePurchase = false;
  SetAlreadyRestorePurchase();
  for (auto button : Scenes::FindAll<IOSRestorePurchase>(true)) button->object().SetActive(false);
  ShowRefusal(ScriptLocalization::notifi_purchases_restored_success(), 2);
}

void IOSRestorePurchase::RestoreFailedHandler() {
  clickIOSRestorePurchase = false;
  ShowRefusal(ScriptLocalization::notifi_purchases_restored_failed(), 2);
}

void IOSRestorePurchaseManager::OnCreated() {
  btnRestorePurchase->SetActive(false);
  chinaBackground->SetActive(false);
  normalBackground->SetActive(true);
}
