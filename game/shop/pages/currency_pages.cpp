#include "game/shop/pages/currency_pages.h"

#include <algorithm>

#include "game/net/client_config.h"
#include "game/net/login.h"
#include "game/popups/panel_coin_gem.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/offers.h"
#include "game/shop/pages/show_row.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"

COMPONENT(CurrencyPackCell)
COMPONENT(PopupIAP)
COMPONENT(PopupIAPGem)

void CurrencyPackCell::ShowPack(const Offer& pack, bool firstPurchase) {
  Show(pack);
  if (pack.mark == Offer::GoldPack)
    sBgPack->SetPicture(pack.doubled ? "IAP_itemBG3" : "IAP_itemBG2");
  else
    sBgPack->SetPicture(pack.doubled ? "IAP_itemBG4" : "IAP_itemBG4_2");
  titleOneTimeObj->SetActive(firstPurchase);
  titleOrigiObj->SetActive(!firstPurchase);
  saleObj->SetActive(pack.doubled);
  lBefore->SetText(GameContext::FormatNumber(pack.goods[0].amount));
}

void CurrencyPage::OnCreated() {
  for (Ref<CurrencyPackCell>& pack : packs) listPosOrigi.push_back(pack->parent());
}

void CurrencyPage::OnEnabled() {
  IAPCallbackManager::Instance()->OnPurchaseSuccessed.Add(WhileEnabled(this), [this](auto&) { SetSalePackStart(); });
  Login::OnAccountReplaced.Add(WhileEnabled(this), [this] { SetSalePackStart(); });
  SetSalePackStart();
}

void CurrencyPage::SetSalePackStart() {
  bool byFirstPurchase = CachePvp::sCClientConfig().turnOnPurchaseOneTime != 0;
  if (!byFirstPurchase) SortItemBySever();
  for (int32_t number = 1; number <= Offers::kPacks; ++number) {
    bool doubled = byFirstPurchase ? !WasBought(number) : IsDoubledByServer(number);
    packs[size_t(number - 1)]->ShowPack(Offers::Pack(gold_ ? Purse::Gold : Purse::Gem, number, doubled),
                                        byFirstPurchase && doubled);
  }
  if (auto bar = PanelCoinGem::Instance()) gold_ ? bar->ShowGlowButtonIapGold() : bar->ShowGlowButtonIapGem();
}

// Unknown and repeated numbers are skipped, and packs that the server leaves out follow in their own order.
void CurrencyPage::SortItemBySever() {
  std::vector<int32_t> order = gold_ ? CachePvp::listOrdersGold() : CachePvp::listOrdersGem();
  for (int32_t number = 1; number <= Offers::kPacks; ++number) order.push_back(number);
  std::vector<int32_t> placed;
  for (int32_t number : order) {
    if (number < 1 || number > Offers::kPacks || std::ranges::count(placed, number)) continue;
    packs[size_t(number - 1)]->object().SetParent(listPosOrigi[placed.size()], false);
    placed.push_back(number);
  }
}

bool CurrencyPage::IsDoubledByServer(int32_t number) const {
  if ((gold_ ? CachePvp::serverX2PurchaseGold : CachePvp::serverX2PurchaseGem) == 1) return true;
  return std::ranges::count(gold_ ? CachePvp::listPromotionsGold() : CachePvp::listPromotionsGem(), number) > 0;
}

bool CurrencyPage::WasBought(int32_t number) const {
  return (gold_ ? CacheGame::GetInappGoldOneTime(number) : CacheGame::GetInappGemOneTime(number)) != 0;
}

WherePurchase CurrencyPage::getTypeProductLogServer(int32_t indexProduct) const {
  return IsDoubledByServer(indexProduct) ? WherePurchase::shop_sale : WherePurchase::shop;
}

void PopupIAP::SetSalePackStart() {
  CurrencyPage::SetSalePackStart();
  ShowRow(objInfinityPack->object(), *scrollViewPopupIAP, CacheGame::GetBuyInfinityPack() != 1);
}
