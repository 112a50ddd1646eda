#include "game/popups/popup_item_info.h"

#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_manager_pelar.h"

COMPONENT(PopupItemInfo)

void PopupManagerPelar::ShowItemInfoPopup(const Reward& reward) {
  Prepare<PopupItemInfo>("POPUP_ITEM_INFO")->ShowPopup(reward);
}

void PopupManagerPelar::ShowItemInfoPopup(const std::string& type, int32_t quantity) {
  ShowItemInfoPopup(Reward(type, quantity));
}

void PopupItemInfo::ShowPopup(const Reward& reward) {
  SoundManager::PlayShowPopup();
  sIcon->SetPicture(reward.Picture());
  lName->SetText(reward.Title());
  lDescription->SetText(reward.Description());
  std::string number = "[FFFFFF]" + std::to_string(reward.amount) + "[-]";
  lQuantity->SetText("[A6A6A6]" + Filled(ScriptLocalization::quantity_key(), "number", number) + "[-]");
  lQuantity->object().SetActive(reward.ShowsAmount() && reward.amount > 0);
  object().SetActive(true);
}

void PopupItemInfo::OnClickOutSide() {
  PopupManagerPelar::Instance()->HideItemInfoPopup();
  SoundManager::PlayShowPopup();
}
