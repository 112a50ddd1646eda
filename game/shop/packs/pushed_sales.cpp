#include "game/shop/packs/pushed_sales.h"

#include "game/ads/pelar_utils.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/shop/offers.h"
#include "game/state/sheets.h"

COMPONENT(PopupPushSaleGoldGem)
COMPONENT(PopupPushAircraft)
COMPONENT(PopupPushInfinityPack)
COMPONENT(PopupPushTicket)

void PushedSale::Btn_Back() {
  SoundManager::PlayClickButton();
  Close();
}

void PushedSale::CloseWithoutPrice() {
  if (!HasPrice(offer().product)) Close();
}

void PushedSale::OnPurchaseSuccessed(const std::string& productName) {
  if (buttonBuyObj && productName == offer().product) buttonBuyObj->SetActive(false);
}

// ---- gold or gems

void PopupManagerPelar::ShowPopupSaleGoldGem(const std::string& typeShow, int32_t index) {
  Open<PopupPushSaleGoldGem>("POPUP_SALE_GOLD_GEM")->ShowDataStart(typeShow, index);
}

void PopupPushSaleGoldGem::Close() { PopupManagerPelar::Instance()->HidePopupSaleGoldGem(); }

void PopupPushSaleGoldGem::ShowDataStart(const std::string& typeShow, int32_t indexPackShow) {
  bool gold = typeShow == TYPE_SHOW_GOLD;
  std::optional<Offer> sale = Offers::PushedPack(gold ? Purse::Gold : Purse::Gem, indexPackShow);
  if (!sale || (!gold && typeShow != TYPE_SHOW_GEM)) return Close();
  Show(*sale);
  const Good& good = sale->goods[0];
  namePack->SetTerm(gold ? ScriptTerms::x2_gold_today : ScriptTerms::x2_gem_today);
  sGemGold->SetPicture(gold ? NAME_SPRITE_GOLD : NAME_SPRITE_GEM);
  // Three heaps, then three chests.
  sItemShow->SetPicture((indexPackShow <= 3 ? "heap_" : "hoard_") + typeShow + '_' +
                        std::to_string((indexPackShow - 1) % 3 + 1));
  shine->SetColour(Colour::Hex(gold ? 0xffab1a : 0x1fe08c, 0.6f));
  valueBeforeSale->SetText("+ " + GameContext::FormatNumber(good.amount));
  valueSaleGet->SetText("+ " + GameContext::FormatNumber(sale->Amount(good.kind)));
  valueSaleGet->SetColour(Colour::Hex(gold ? 0xffd25a : 0x8dffd0));
  CloseWithoutPrice();
}

// ---- a ship

void PopupManagerPelar::ShowPopupSaleAircraft(int32_t percentSale, int32_t indexAircraft) {
  std::optional<Offer> sale = Offers::PushedAircraft(percentSale, indexAircraft);
  if (!sale) return;
  HideSelectAircraftPopup();  // first, since a hangar leads back to another popup
  HideSelectWingmanPopup();
  Open<PopupPushAircraft>("POPUP_PUSH_SALE_AIRCRAFT")->SetDataStart(*sale, percentSale);
}

void PopupPushAircraft::Close() { PopupManagerPelar::Instance()->HidePopupSaleAircraft(); }

void PopupPushAircraft::SetDataStart(const Offer& sale, int32_t percentSale) {
  Show(sale);
  const CraftEntry aircraft(Card::kAircraft, sale.Find(Good::Craft)->type);
  const std::string& fullPrice = aircraft.Sheet().purchase_id;
  auto yellow = [](const std::string& text) { return "[FFFF00FF]" + text + "[-]"; };

  percentSaleObj->SetActive(percentSale == 25 || percentSale == 50);
  lNumPercentSale->SetText('-' + std::to_string(percentSale) + '%');
  lPriceOrigi->object().SetActive(percentSale != 0 && !fullPrice.empty());
  lPriceOrigi->SetText(Label::Literal(PelarUtils::GetIapLocalizedPrice(fullPrice)));
  lNameAircraft->SetText(
      Filled(ScriptLocalization::des_name_aircraft_sale(), "aircraft_name", yellow(aircraft.Name())));
  lLevelAircraft->SetText(Filled(ScriptLocalization::des_level_aircraft_sale(), "num_level",
                                 yellow(std::to_string(sale.Amount(Good::CraftLevel)))));
  aircraftAnimationsScript->PlayAnimations(aircraft.type(), int(aircraft.rank()));
  vipPoint->SetActive(Offers::GetPointByProductName(sale.product).has_value());
  buttonBuyObj->SetActive(true);
}

void PopupPushAircraft::OnPurchaseSuccessed(const std::string& productName) {
  if (productName != offer().product) return;
  buttonBuyObj->SetActive(false);
  percentSaleObj->SetActive(false);
  lPriceOrigi->object().SetActive(false);
}

// ---- the infinity pack, and tickets

void PopupPushInfinityPack::OnEnabled() {
  PushedSale::OnEnabled();
  Show(Offers::PushedInfinityPack());
}

void PopupPushInfinityPack::Close() { PopupManagerPelar::Instance()->HidePopupPushInfinityPack(); }

void PopupPushTicket::OnEnabled() {
  PushedSale::OnEnabled();
  Show(Offers::PushedTickets());
}

void PopupPushTicket::Close() { PopupManagerPelar::Instance()->HidePopupPushTicketLuckyPack(); }
