#include "game/popups/panel_coin_gem.h"

#include <algorithm>
#include <cstdlib>

#include "engine/ui/root.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/frame/tween_extension.h"
#include "game/levels/main_scene.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"

COMPONENT(PanelCoinGem)

// The longer, the more there is to count; with nothing to count it takes as long as the last time.
void PanelCoinGem::Add(int32_t more, Text why, Text where, const Currency& currency) {
  if (more != 0) currency.duration = std::min(2.f, std::abs(float(more)) * 0.003f);
  int32_t before = currency.total();
  Tweens::End(currency.label);  // an earlier count that takes longer would leave its own end standing
  TweenExtension::TweenLabelNumber(currency.label, before, before + more, currency.duration).RealTime();
  currency.save(before + more, why, where);
}

void PanelCoinGem::AddCoinTop(int32_t numCoinAdd, Text whyLogFirebase, Text whereLogFirebase) {
  SoundManager::SoundGetCoin(numCoinAdd);
  Add(numCoinAdd, whyLogFirebase, whereLogFirebase,
      {lNumCoinTop, timeDurationAddCoin, CacheGame::GetTotalCoin, CacheGame::SetTotalCoin});
}

void PanelCoinGem::AddGemTop(int32_t numGemAdd, Text whyLogFirebase, Text whereLogFirebase) {
  if (numGemAdd != 0) SoundManager::SoundGetCoinSmall();
  Add(numGemAdd, whyLogFirebase, whereLogFirebase,
      {lNumGemTop, timeDurationAddGem, CacheGame::GetTotalGem, CacheGame::SetTotalGem});
}

void PanelCoinGem::AddEnergyTop(int32_t numEnergyAdd, Text whyLogFirebase, Text whereLogFirebase) {
  if (numEnergyAdd != 0) SoundManager::SoundGetCoinSmall();
  Add(numEnergyAdd, whyLogFirebase, whereLogFirebase,
      {lNumEnergyTop, timeDurationAddEnergy, CacheGame::GetTotalEnergy, CacheGame::SetTotalEnergy});
}

void PanelCoinGem::OnFirstFrame() {
  if (MainScene::Instance()) {  // where no buttons stand beside it
    Get<Anchor>()->edge.x = 0;
    object().SetLocalPosition({68, object().localPosition().y});
  }
  AddCoinTop(0, "unknown", "unknown");
  AddGemTop(0, "unknown", "unknown");
  AddEnergyTop(0, "unknown", "unknown");
  ShowGlowButtonIapGold();
  ShowGlowButtonIapGem();
}

void PanelCoinGem::ShowGlowButtonIapGold() {
  glowPackSeverX2AllGold->SetActive(CachePvp::serverX2PurchaseGold == 1);
  glowPackX2Gold->SetActive(CachePvp::serverX2PurchaseGold != 1);
}

void PanelCoinGem::ShowGlowButtonIapGem() {
  glowPackSeverX2AllGem->SetActive(CachePvp::serverX2PurchaseGem == 1);
  glowPackX2Gem->SetActive(CachePvp::serverX2PurchaseGem != 1);
}

void PanelCoinGem::ShowEnergyButton() {
  energyButton->SetActive(true);
  AddEnergyTop(0, "unknown", "unknown");
}

void PanelCoinGem::HideEnergyButton() { energyButton->SetActive(false); }

void PanelCoinGem::Btn_IapCoinTop() { OpenShop("IapGoldTop"); }
void PanelCoinGem::Btn_IapGemTop() { OpenShop("IapGemTop"); }

void PanelCoinGem::OpenShop(const char* button) {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowShopPopup();
  FirebaseLogVexnor::LogClickButton(button);
}
