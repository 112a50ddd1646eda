/*
 * Joins the shop and the offers around it into one step for the back key. The step counts as open
 * if any entry of the list is, and its action hands the same list to TakeFirst, so the order of
 * the entries matters.
 */
#include "game/shop/shop_back_step.h"

#include <algorithm>

#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/shop/vip/vip_screens.h"

// The VIP popup lies over the shop if it was opened from there, and under it otherwise.
static void CloseShopOrVipOverIt() {
  PopupManager& run = *PopupManager::Instance();
  // Without a VIP popup over it, the shop itself closes. Otherwise the VIP info goes first, and
  // the popup at the next press.
  if (!run.IsVipPopupActive() || PopupVip::OpenFromHome) return PopupManagerPelar::Instance()->HideShopPopup();
  run.IsVipInfoActive() ? run.HideVipInfo() : run.HideVipPopup();
}

BackStep ShopBackStep() {
  using Own = PopupManagerPelar;
  // Static, because the lambdas below use the list after this function has returned.
  static const BackStep steps[] = {
      Closing(&Own::IsActiveQuestOpenIAPPopup, &Own::HideQuestOpenIAPPopup),
      {[] { return Own::Instance()->IsActiveShopPopup(); }, CloseShopOrVipOverIt},
      Closing(&Own::IsActivePopupPushInfinityPack, &Own::HidePopupPushInfinityPack),
      Closing(&Own::IsActivePopupPushTicketLuckyPack, &Own::HidePopupPushTicketLuckyPack),
      Closing(&Own::IsActivePopupSaleAircraft, &Own::HidePopupSaleAircraft),
      Closing(&Own::IsActivePopupSaleGoldGem, &Own::HidePopupSaleGoldGem),
  };
  return {[] { return std::ranges::any_of(steps, [](const BackStep& step) { return step.isOpen(); }); },
          [] { BackStep::TakeFirst(steps); }};
}
