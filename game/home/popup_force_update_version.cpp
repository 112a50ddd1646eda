#include "game/home/popup_force_update_version.h"

#include "game/home/popup_manager.h"
#include "game/home/store_page.h"

COMPONENT(PopupForceUpdateVersion)

void PopupForceUpdateVersion::SetData(bool isMaintain) {
  gUpdate->SetActive(!isMaintain);
  lUpdate->SetActive(!isMaintain);
  gMaintain->SetActive(isMaintain);
  lMaintain->SetActive(isMaintain);
}

void PopupForceUpdateVersion::ButtonYes() { OpenStorePage(); }

void PopupForceUpdateVersion::ButtonNo() { PopupManager::Instance()->HideForceUpdatePopup(); }
