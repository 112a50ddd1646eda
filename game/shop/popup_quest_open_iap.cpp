/*
 * Tells of lacking gold or gems and, on yes, leads to the matching page of the shop. ShowPopup
 * saves the kind of resource, which the yes button reads later to choose the page.
 */
#include "game/shop/popup_quest_open_iap.h"

#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_manager_pelar.h"

COMPONENT(PopupQuestOpenIAP)

void PopupManagerPelar::ShowQuestOpenIAPPopup(ResourceType type) {
  Prepare<PopupQuestOpenIAP>("POPUP_QUEST_OPEN_IAP")->ShowPopup(type);
}

void PopupQuestOpenIAP::ShowPopup(ResourceType type) {
  resourceType = type;
  object().SetActive(true);
  bool gold = type == ResourceType::Gold;
  // The popup is active by now, so another kind still opens it, with the texts and picture it had.
  // Its yes button then leads to Upgrade.
  if (!gold && type != ResourceType::Gem) return;
  lMessage->SetTerm(gold ? ScriptTerms::notifi_not_enough_coin : ScriptTerms::notifi_not_enough_gem);
  lYes->SetTerm(gold ? ScriptTerms::shop_get_gold : ScriptTerms::shop_get_gems);
  picture->SetPicture(gold ? "hoard_gold_4" : "hoard_gem_4");
}

void PopupQuestOpenIAP::Btn_Yes_OpenIAP() {
  using enum TypePanelShowInShop;
  // Closing leaves resourceType as it is, so the page can still be chosen from it.
  ClosePopup();
  PopupManagerPelar::Instance()->ShowPanelInShop(resourceType == ResourceType::Gold  ? IapGold
                                                 : resourceType == ResourceType::Gem ? IapGem
                                                                                     : Upgrade);
}

void PopupQuestOpenIAP::ClosePopup() {
  SoundManager::PlayClickButton();
  object().SetActive(false);
}
