#include "game/shop/packs/popup_card_pack.h"

#include "game/frame/countdown.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/shop/offers.h"
#include "game/shop/packs/panel_btn_pack.h"
#include "game/state/cache_game.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupCardPack)

void PopupManagerPelar::SetDataCardPackPopup(int32_t typePrice, int32_t indexAircraftCard) {
  if (auto popup = FindPopup<PopupCardPack>("POPUP_CARD_PACK")) popup->GetDataServer(typePrice, indexAircraftCard);
}

void PopupCardPack::GetDataServer(int32_t typePrice, int32_t indexAircraftCard) {
  constexpr int32_t kShips = GameContext::TOTAL_AIRCRAFT;
  int32_t ship = indexAircraftCard > kShips ? indexAircraftCard - kShips : indexAircraftCard;
  if (ship != 0 && !CraftEntry(Card::kAircraft, ship).Exists()) {
    if (CacheGame::PopupCardPackIsSelling != 1) PopupManagerPelar::Instance()->HideCardPackPopup();
    return;
  }
  TypePriceSell = typePrice;
  IndexAircraftSell = ship;
  CacheGame::PopupCardPackIsSelling = 1;
  VuroCacheGame::SetTimeFinishSaleCardPack();
  btnBuyObj->SetActive(true);
  SetDataStart();
  if (auto buttons = PanelBtnPack::Instance()) buttons->ShowButtonStart();
}

void PopupCardPack::OnEnabled() {
  OfferView::OnEnabled();
  SetDataStart();
}

void PopupCardPack::SetDataStart() {
  const CraftEntry aircraft(Card::kAircraft, IndexAircraftSell);
  Show(Offers::CardOffer(TypePriceSell, aircraft.type()));
  lNameCardGet->SetText(Offers::CardName(aircraft.type()));
  sCardGet->SetPicture("card_A" + std::to_string(aircraft.type()));
  ship->SetPicture(aircraft.Exists() ? aircraft.Picture(Rank::S) : "star_hard");
  ShowTimeLeft();
}

void PopupCardPack::ShowTimeLeft() {
  countdown_.Stop();
  timer->SetActive(CacheGame::PopupCardPackIsSelling == 1);
  if (!timer->activeInTree()) return;
  countdown_ = Start(CountDownSale([this](const std::string& clock) {
    lCountdownPopupCardPack->SetText(Filled(ScriptLocalization::deal_end_in(), "time", "[FFFF00FF]" + clock + "[-]"));
  }));
}

Routine PopupCardPack::CountDownSale(std::function<void(const std::string& clock)> show) {
  co_await CountDown(VuroCacheGame::GetTimeFinishSaleCardPack(), [&show](Interval left) { show(ClockText(left)); });
  CacheGame::PopupCardPackIsSelling = 0;
  PopupManagerPelar::Instance()->HideCardPackPopup();
  if (auto buttons = PanelBtnPack::Instance()) buttons->ShowButtonStart();
}

void PopupCardPack::OnPurchaseSuccessed(const std::string& productName) {
  if (productName != offer().product || CacheGame::PopupCardPackIsSelling == 1) return;
  btnBuyObj->SetActive(false);
  ShowTimeLeft();
}

void PopupCardPack::Btn_Back() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideCardPackPopup();
}
