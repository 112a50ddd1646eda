#include "game/shop/packs/pack_pages.h"

#include "game/frame/countdown.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/pvp_util.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/shop/offers.h"
#include "game/shop/packs/popup_3pack.h"
#include "game/state/cache_game.h"
#include "game/state/reward.h"
#include "game/state/server_clock.h"
#include "game/state/sheets.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupStarterPack)
COMPONENT(PopupPremiumPack)
COMPONENT(PopupVipPack)

void PackPage::OnPurchaseSuccessed(const std::string& productName) {
  if (productName != offer().product) return;
  if (panelWatchAdsBuyPack->active()) CacheGame::SetNumberWatchAdsToGetPack(0);
  ShowGranted();
}

void PackPage::ShowGranted() {
  SetOnSale(false);
  object().GetInParents<Popup3Pack>()->ShowButtonStart();
}

void PackPage::SetOnSale(bool onSale) {
  for (Ref<SceneObject> part : {btnBuyPack, lPrice_BeforeSale, panelWatchAdsBuyPack, discountPercent->parent()}) {
    part->SetActive(onSale);
  }
}

void PackPage::CloseWithoutPrice(const std::string& product) {
  if (!HasPrice(product)) PopupManagerPelar::Instance()->Hide3PackPopup();
}

// ---- starter pack

void PopupStarterPack::OnEnabled() {
  PackPage::OnEnabled();
  Show(Offers::Ordinary("inapp_starterpack_v2"));
  discountPercent->SetText("-85%");
  itemAircraft->SetActive(offer().Find(Good::Craft));
  itemCardAircraft->SetActive(offer().Find(Good::Cards));
  SetOnSale(CacheGame::GetPurchasedStarterPack() != 1);
}

// ---- premium pack

bool PopupPremiumPack::IsPurchased() { return VuroCacheGame::IsAlreadyPurchasePremiumPack(); }

void PopupPremiumPack::OnEnabled() {
  PackPage::OnEnabled();
  Show(Offers::Ordinary("inapp_premiumpack"));
  ShowHolding();
}

void PopupPremiumPack::ShowGranted() { ShowHolding(); }

void PopupPremiumPack::ShowHolding(bool holds) {
  countdown_.Stop();
  SetOnSale(!holds);
  timer->SetActive(holds);
  if (timer->activeInTree()) countdown_ = Start(CountDownWeek());
}

// The server may correct the clock at any moment.
Routine PopupPremiumPack::CountDownWeek() {
  for (Interval left; (left = VuroCacheGame::GetPremiumPackTimeExpiredTime() - ServerClock::Local()) > Interval();
       co_await RealSeconds(1))
    countdownTimeText->SetText(Filled(ScriptLocalization::msg_premium_pack_time_again(), "time", ClockText(left)));
  if (!ServerClock::IsKnown()) co_return ShowHolding(false);  // a wrong clock must not end what was paid for
  ResetPurchase();
  PvpUtil::SendUpdatePlayer("CountDown_PremiumPack", "");
}

void PopupPremiumPack::ResetPurchase() {
  VuroCacheGame::SetAlreadyPurchasePremiumPack(false);
  ShowHolding();
}

// ---- VIP pack

std::string PopupVipPack::GetProductUse() {
  return GameContext::serverSaleVipPack ? "inapp_vippack_sale_lv3" : "inapp_vippack_sale_lv2";
}

void PopupVipPack::OnEnabled() {
  PackPage::OnEnabled();
  Show(Offers::Ordinary(GetProductUse()));
  discountPercent->SetText(GameContext::serverSaleVipPack ? "-75%" : "-60%");
  Get_AircraftWingman_Sale();
  SetOnSale(true);
}

// The offer's first two goods are the ship and the wingman, or the two kinds of cards in their place.
void PopupVipPack::Get_AircraftWingman_Sale() {
  auto show = [](const Good& good, auto& animation, SceneObject& card, Label& name) {
    const CraftEntry craft(good.craft, good.type);
    bool unlockedAll = good.kind == Good::Cards;
    animation.object().SetActive(!unlockedAll);
    card.SetActive(unlockedAll);
    if (unlockedAll) return name.SetText(std::to_string(good.amount) + " × " + Reward(craft.GeneralCard(), 1).Title());
    animation.PlayAnimations(craft.type(), craft.Sheet().begin_rank);
    name.SetText(craft.Name());
  };
  about->SetTerm(offer().Find(Good::Craft) ? ScriptTerms::msg_vip_pack : ScriptTerms::msg_vip_pack_cards);
  show(offer().goods[0], *animAircraftSale, *sCardWingman, *lAircraftSale);
  show(offer().goods[1], *animWingmanSale, *sCardWing, *lWingmanSale);
}
