#include "game/popups/popup_force_update_version.h"

#include "game/popups/popup_manager.h"
#include "game/popups/store_page.h"

COMPONENT(PopupForceUpdateVersion)

void PopupManager::ShowForceUpdatePopup(bool isMaintain) {
  Open<PopupForceUpdateVersion>("update")->SetData(isMaintain);
}

void PopupForceUpdateVersion::SetData(bool isMaintain) {
  gUpdate->SetActive(!isMaintain);
  lUpdate->SetActive(!isMaintain);
  gMaintain->SetActive(isMaintain);
  lMaintain->SetActive(isMaintain);
}

void PopupForceUpdateVersion::ButtonYes() { OpenStorePage(); }

void PopupForceUpdateVersion::ButtonNo() { PopupManager::Instance()->HideForceUpdatePopup(); }
