#include "game/shop/pages/popup_shop.h"

#include "engine/device/log.h"
#include "engine/ui/label.h"
#include "game/frame/sound_manager.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/results/level_flow.h"
#include "game/state/event_dates.h"

COMPONENT(PopupShop)

void PopupManagerPelar::ShowPanelInShop(TypePanelShowInShop typeShow) {
  if (!FindPopup("POPUP_SHOP")) ShowShopPopup();  // the first showing only makes it
  Ref<PopupShop> shop = Open<PopupShop>("POPUP_SHOP");
  shop->CheckFinishEvent();
  shop->ShowPanelInShop(typeShow);
}

void PopupShop::ShowPanelInShop(TypePanelShowInShop typeShow) {
  using enum TypePanelShowInShop;
  PopupManagerPelar::Instance()->HidePopupSaleGoldGem();
  PopupManagerPelar::Instance()->HidePopupPushInfinityPack();
  if (typeShow < IapGold || typeShow > CardRandom) return;
  const struct {
    TypePanelShowInShop type;
    Ref<SceneObject> page, highlight;
  } tabs[] = {{IapGold, panelIAPGold, glowSelectBtnIAPGold},
              {IapGem, panelIAPGem, glowSelectBtnIAPGem},
              {ComboEvent, panelIAPEvent, glowSelectBtnIAPEvent},
              {CardRandom, panelIAPCardRandom, glowSelectBtnIAPCardRandom}};
  for (const auto& tab : tabs) {
    tab.page->SetActive(tab.type == typeShow);
    tab.highlight->SetActive(tab.type == typeShow);
  }
}

void PopupShop::PressTab(TypePanelShowInShop page) {
  SoundManager::PlayClickButton();
  ShowPanelInShop(page);
}

void PopupShop::IAP_Card_Random() {
  if (!Gates::Version(&SCVersionConfig::canRandomCardShop)) return;
  if (Gates::Online()) return PressTab(TypePanelShowInShop::CardRandom);
  SoundManager::PlayClickButton();
}

void PopupShop::BackButton() {
  SoundManager::PlayClickButton();
  if (Scenes::ActiveName() == "LevelTryPlane") return LevelFlow::Instance()->LoadNewSceneFromMain("Home");
  PopupManagerPelar::Instance()->HideShopPopup();
}

// The tabs that show fill the row together, each with the same room beside its words.
void PopupShop::ShareOutTabs() {
  const SceneObject& row = *btnIAPEventObj->parent();
  std::vector<std::pair<SceneObject*, float>> tabs;  // with the width of the words at their full size
  for (SceneObject* tab : row.children()) {
    if (!tab->active()) continue;
    const auto words = tab->FindPart<Label>("words");
    tabs.emplace_back(tab, words->textSize().x * words->fontSize() / words->fittedSize());
  }
  const float width = row.Get<Widget>()->width();
  float room = width, left = -width / 2;
  for (const auto& [tab, words] : tabs) room -= words;
  for (const auto& [tab, words] : tabs) {
    const float own = words + room / float(tabs.size());
    for (const Ref<Widget>& part : {tab->Get<Widget>(), tab->FindPart<Widget>("chosen")})
      part->SetSize({own, part->height()});
    tab->SetLocalPosition({left + own / 2, 0});
    left += own;
  }
}

void PopupShop::CheckFinishEvent() {
  const bool isOver = EventDates::IsOver();
  btnIAPEventObj->SetActive(!isOver);
  ShareOutTabs();
  if (isOver && panelIAPEvent->active()) ShowPanelInShop(TypePanelShowInShop::IapGold);
  const char* form = "MM/dd/yyyy HH:mm:ss";
  Log::Error("PopupShop---CachePvp.dateTime" + CachePvp::dateTime().Text(form) +
             ", EndDate: " + EventDates::Finish().Text(form));
}
