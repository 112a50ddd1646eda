#include "game/popups/craft_choice.h"

#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/popups/toast.h"
#include "game/state/hangar_value.h"

// ---- a craft

void CraftChoice::Show(CraftEntry craft, Rank rank, int32_t level) {
  craft_ = craft;
  sIcon->SetPicture(craft.Picture(rank));
  sRank->SetPicture(HangarValue::RankSpriteName(rank));
  lLevel->SetText(std::to_string(level));
  SetAsDeselected();
}

void CraftChoice::OnClickAircraft() {
  if (sSelected->active()) return;
  SoundManager::PlayClickButton();
  if (Admits()) SetAsSelected();
}

void CraftChoice::SetAsSelected() {
  Messages::Send(OnCallingBackup, this);
  sSelected->SetActive(true);
}

// ---- the choice

void CraftChooser::OnEnabled() {
  Messages::Listen(OnCallingBackup, WhileEnabled(this), &CraftChooser::OnSelectedCallingBackup);
}

void CraftChooser::OnSelectedCallingBackup(Ref<CraftChoice> element) {
  if (selected_) selected_->SetAsDeselected();
  selected_ = element;
  btnConfirm->SetPicture(element ? "PVP_btn_fight" : "PVP_btn_fight_d");
  lConfirm->SetColour(Colour::Hex(element ? 0x2a1500 : 0x93a7cf));
}

Ref<CraftChoice> CraftChooser::Confirmed() const {
  if (!selected_) ShowRefusal(ScriptLocalization::msg_use_another_aircraft());
  return selected_;
}
