#include "game/popups/panel_coin_gem.h"

#include <algorithm>
#include <cstdlib>

#include "engine/ui/root.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/frame/tween_extension.h"
#include "game/popups/below_currency_bar.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_pvp.h"

COMPONENT(PanelCoinGem)

void PanelCoinGem::OnCreated() {
  Singleton::OnCreated();
  Purse::OnChanged.Add(this, &PanelCoinGem::Count);
}

// The larger the change, the longer the count takes.
void PanelCoinGem::Count(Purse::Currency currency, int32_t before, int32_t now) {
  auto gain = int32_t(std::clamp<int64_t>(int64_t(now) - before, INT32_MIN + 1, INT32_MAX));
  bool sounds = isActive() && now != before;  // in a level the bar is hidden, and the top panel plays the sound
  if (sounds) currency == Purse::Gold ? SoundManager::SoundGetCoin(gain) : SoundManager::SoundGetCoinSmall();
  Ref<Label> label = std::array{lNumCoinTop, lNumGemTop, lNumEnergyTop}[currency];
  Tweens::End(label);  // an earlier count that takes longer would end on its older total
  // The count begins in the next frame.
  label->SetText(TweenExtension::InGroups(before));
  float seconds = std::min(2.f, std::abs(float(gain)) * 0.003f);
  TweenExtension::TweenLabelNumber(label, before, now, seconds).RealTime();
}

Vec2 PanelCoinGem::PlaceOf(Purse::Currency currency) const {
  return std::array{lNumCoinTop, lNumGemTop, lNumEnergyTop}[currency]->parent()->position();
}

void PanelCoinGem::ShowTotal(Purse::Currency currency) {
  Count(currency, Purse::Total(currency), Purse::Total(currency));
}

void PanelCoinGem::OnFirstFrame() {
  if (alone_) {
    Get<Anchor>()->edge.x = 0;
    object().SetLocalPosition({68, object().localPosition().y});
  }
  for (Purse::Currency currency : {Purse::Gold, Purse::Gem, Purse::Energy}) ShowTotal(currency);
  ShowGlowButtonIapGold();
  ShowGlowButtonIapGem();
}

void PanelCoinGem::OnLateFrame() {
  Panel& panel = *Get<Panel>();
  int order = BelowCurrencyBar::OrderOfBar();
  int lift = std::max(0, order - (panel.drawingOrder() - lift_));
  panel.SetDepth(panel.depth() + lift - std::exchange(lift_, lift));
  float shift = indent * (1 - BelowCurrencyBar::CoverOfScene());
  object().SetLocalPosition(object().localPosition() + Vec2{shift - std::exchange(shift_, shift), 0});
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
  ShowTotal(Purse::Energy);
}

void PanelCoinGem::HideEnergyButton() { energyButton->SetActive(false); }

void PanelCoinGem::Btn_IapCoinTop() { OpenShop(TypePanelShowInShop::IapGold, "IapGoldTop"); }
void PanelCoinGem::Btn_IapGemTop() { OpenShop(TypePanelShowInShop::IapGem, "IapGemTop"); }

void PanelCoinGem::OpenShop(TypePanelShowInShop page, const char* button) {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowPanelInShop(page);
  FirebaseLogVexnor::LogClickButton(button);
}
