#include "game/shop/packs/popup_3pack.h"

#include "engine/ui/grid.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/packs/popup_gate.h"
#include "game/state/cache_game.h"

COMPONENT(Popup3Pack)

void PopupManagerPelar::ShowPackInPopup(TypePackShowInPopup3Pack typePack) {
  Open<Popup3Pack>("POPUP_3PACK")->ShowPackInPopup(typePack);
}

void Popup3Pack::OnEnabled() {
  IAPCallbackManager::Instance()->OnPurchaseSuccessed.Add(WhileEnabled(this), [this](auto&) { ShowButtonStart(); });
  ShowButtonStart();
}

void Popup3Pack::ShowButtonStart() {
  btnStarterPack->SetActive(CacheGame::GetPurchasedStarterPack() != 1);
  btnVipPack->SetActive(CacheGame::GetPurchasedVIPPack() != 1);
  btnVipPack->parent()->Get<Grid>()->Reposition();
}

Ref<SceneObject> Popup3Pack::PageOf(TypePackShowInPopup3Pack pack) const {
  switch (pack) {
    case TypePackShowInPopup3Pack::StarterPack: return popupStarterPackScript;
    case TypePackShowInPopup3Pack::PremiumPack: return popupPremiumPackScript;
    case TypePackShowInPopup3Pack::VipPack: return popupVipPackScript;
    default: return {};
  }
}

void Popup3Pack::ShowPackInPopup(TypePackShowInPopup3Pack typePack) {
  using enum TypePackShowInPopup3Pack;
  if (typePack == Config) {
    typePack = CacheGame::GetPurchasedStarterPack() != 1 ? StarterPack
               : CacheGame::GetPurchasedVIPPack() != 1   ? VipPack
                                                         : PremiumPack;
  }
  if (!PageOf(typePack)) return;
  for (auto pack : {StarterPack, PremiumPack, VipPack}) PageOf(pack)->SetActive(pack == typePack);
  glowBtnStarterPack->SetActive(typePack == StarterPack);
  glowBtnPremiumPack->SetActive(typePack == PremiumPack);
  glowBtnVipPack->SetActive(typePack == VipPack);
}

void Popup3Pack::ChangeDepthSerrverPush(TypePackShowInPopup3Pack typePack) {
  if (PageOf(typePack)) PopupManagerPelar::Instance()->ChangeDepth3PackPopup();
}

void Popup3Pack::PressTab(TypePackShowInPopup3Pack pack) {
  if (!PassPopupGate()) return;
  ShowPackInPopup(pack);
  FirebaseLogVexnor::LogClickButton(EnumText(pack));
}

void Popup3Pack::ButtonBack() {
  if (PassPopupGate()) PopupManagerPelar::Instance()->Hide3PackPopup();
}
