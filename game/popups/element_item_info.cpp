#include "game/popups/element_item_info.h"

#include "game/frame/sound_manager.h"
#include "game/popups/popup_manager_pelar.h"

COMPONENT(ElementItemInfo)

void ElementItemInfo::OnCreated() {
  if (useEditor) Show(Reward(EnumName(itemInfoType), inputQuantity));
}

void ElementItemInfo::Show(const Reward& reward, bool isValuable) {
  SetIcon(reward.Picture());
  Fill(reward, isValuable, false);
}

void ElementItemInfo::CreateItem(const std::string& itemInfoStringType, int32_t quantity, bool isValuable,
                                 bool needChangeIcon, bool needEventIcon) {
  Reward reward(itemInfoStringType, quantity);
  if (needChangeIcon) SetIcon(reward.Picture());
  Fill(reward, isValuable, needEventIcon);
}

void ElementItemInfo::SetIcon(const std::string& picture) {
  if (sIcon) sIcon->SetPicture(picture);
}

void ElementItemInfo::Fill(const Reward& reward, bool isValuable, bool needEventIcon) {
  reward_ = reward;
  if (lName) lName->SetText(reward.Title());
  if (isValueableEffect) isValueableEffect->SetActive(isValuable);
  if (sIconEventTag) sIconEventTag->SetActive(needEventIcon);
  if (lQuantity) {
    lQuantity->object().SetActive(reward.ShowsAmount());
    lQuantity->SetText(GameContext::FormatNumber(reward.amount));
  }
  if (sIcon && fillWithIcon) PlaceIcon(!reward.ShowsAmount());
}

void ElementItemInfo::PlaceIcon(bool alone) {
  if (!iconPlace_) iconPlace_ = sIcon->object().localPosition();
  sIcon->object().SetLocalPosition(alone ? Vec2{} : *iconPlace_);
  sIcon->object().SetLocalScale(alone ? 1.35f : 1);
}

void ElementItemInfo::UpdateQuantity(int32_t quantity) {
  reward_.amount = quantity;
  if (lQuantity) lQuantity->SetText(std::to_string(quantity));
}

void ElementItemInfo::SetClaimed(bool isClaimed) {
  if (claimed) claimed->SetActive(isClaimed);
}

void ElementItemInfo::OnClickItem() {
  SoundManager::PlayClickButton();
  if (reward_) PopupManagerPelar::Instance()->ShowItemInfoPopup(reward_);
}
