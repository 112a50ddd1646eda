#pragma once
#include "game/frame/singleton.h"
#include "game/popups/shop_pages.h"

// The shop: four pages under a row of tabs. The object itself stays active for the whole scene; opening and closing
// switch `popupShopObjInvi`, so the shop reopens on the page that it showed last.
class PopupShop : public Singleton<PopupShop> {
 public:
  void ShowPanelInShop(TypePanelShowInShop typeShow);

  void Upgrade_Button() { PressTab(TypePanelShowInShop::Upgrade); }
  void IAP_Gold_Button() { PressTab(TypePanelShowInShop::IapGold); }
  void IAP_Gem_Button() { PressTab(TypePanelShowInShop::IapGem); }
  void IAP_Event_Button() { PressTab(TypePanelShowInShop::ComboEvent); }
  void IAP_Card_Random();
  void BackButton();

  // Offers the event page only until the live event ends. Runs each time the shop is opened.
  void CheckFinishEvent();

 private:
  void PressTab(TypePanelShowInShop page);
  void ShareOutTabs();

  Ref<SceneObject> panelIAPGold, panelIAPGem, panelIAPEvent, panelIAPCardRandom;
  Ref<SceneObject> glowSelectBtnIAPGold, glowSelectBtnIAPGem, glowSelectBtnIAPEvent, glowSelectBtnIAPCardRandom;
  Ref<SceneObject> btnIAPEventObj;

  FIELDS(panelIAPGold, panelIAPGem, panelIAPEvent, panelIAPCardRandom, glowSelectBtnIAPGold, glowSelectBtnIAPGem,
         glowSelectBtnIAPEvent, glowSelectBtnIAPCardRandom, btnIAPEventObj)
  OPERATIONS(Upgrade_Button, IAP_Gold_Button, IAP_Gem_Button, IAP_Event_Button, IAP_Card_Random, BackButton,
             CheckFinishEvent)
};
