#include "game/shop/packs/panel_btn_pack.h"

#include "engine/data/random.h"
#include "engine/device/log.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/packs/popup_card_pack.h"
#include "game/shop/packs/popup_gate.h"
#include "game/state/cache_game.h"
#include "game/state/cache_remote_config.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PanelBtnPack)
COMPONENT(ChangePositionBtnPack)

void PanelBtnPack::OnEnabled() {
  IAPCallbackManager::Instance()->OnPurchaseSuccessed.Add(WhileEnabled(this), [this](auto&) { ShowButtonStart(); });
  ShowButtonStart();
}

void PanelBtnPack::ShowButtonStart() {
  countdown_.Stop();
  btnCardPack->SetActive(CacheGame::PopupCardPackIsSelling == 1);
  if (btnCardPack->activeInTree()) StartCountdown();
}

void PanelBtnPack::StartCountdown() {
  countdown_ = Start(PopupCardPack::CountDownSale([this](auto& clock) { lCountdownBtnCardPack->SetText(clock); }));
}

void PanelBtnPack::TestShowRoyalPack() {
  if (VuroCacheGame::GetIsRoyalPackSubscribedBefore() == 1) return btnRoyalPack->SetActive(true);
  if (!VuroCacheGame::HasRoyalPackRandomNumber()) VuroCacheGame::SetRoyalPackRandomNumber(Random::Through(1, 100));
  int32_t number = VuroCacheGame::GetRoyalPackRandomNumber(), percent = CacheRemoteConfig::GetRoyalPercentForDisplay();
  btnRoyalPack->SetActive(percent >= number);
  Log::Error("RoyalPackRandomNumber:" + std::to_string(number) + "__PercentForDisplay:" + std::to_string(percent));
}

void PanelBtnPack::Button3Pack() {
  if (!PassPopupGate()) return;
  PopupManagerPelar::Instance()->ShowPackInPopup(TypePackShowInPopup3Pack::Config);
  FirebaseLogVexnor::LogClickButton("3Pack");
}

void PanelBtnPack::ButtonCardPack() {
  if (!PassPopupGate()) return;
  PopupManagerPelar::Instance()->ShowCardPackPopup();
  FirebaseLogVexnor::LogClickButton("CardPack");
}

void PanelBtnPack::ButtonRoyalty() {
  if (PassPopupGate()) PopupManagerPelar::Instance()->ShowRoyaltyPopup();
}
