/*
 * Opens and closes the three hangar popups and adds what each has beyond the shared
 * PopupSelectCraft. Opening prepares a popup by its name and then calls ShowPopUp; hiding goes
 * through PopupSelectCraft::OnClickBtnBack. The ship hangar reports the ship equipped, the wing
 * hangar changes the bars around it, and the wingman hangar settles its side before it hands over
 * to the shared part.
 */
#include "game/hangar/hangars.h"

#include "engine/object/messages.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/panel_coin_gem.h"

COMPONENT(PopupSelectAircraft)
COMPONENT(PopupSelectWing)
COMPONENT(PopupSelectWingman)

// ---- ships

void PopupManagerPelar::ShowSelectAircraftPopup(OpenSelectFromType fromType, bool needToLoadFromTry) {
  Prepare<PopupSelectCraft>("POPUP_SELECT_AIRCRAFT")->ShowPopUp(fromType, needToLoadFromTry);
}
void PopupManagerPelar::HideSelectAircraftPopup() {
  HideBy<PopupSelectCraft>("POPUP_SELECT_AIRCRAFT", &PopupSelectCraft::OnClickBtnBack);
}

// Added once for the popup's lifetime. The handler captures nothing, so it doesn't depend on this
// object.
void PopupSelectAircraft::OnCreated() {
  Get<PopupSelectCraft>()->OnEquipped.Add(
      [](int32_t ship) { Messages::Send(EventName::ClanWar::ClanWarChooseAirCraft, ship); });
}

// ---- wings

void PopupManagerPelar::ShowSelectWingPopup(OpenSelectFromType fromType, bool needToLoadFromTry) {
  Prepare<PopupSelectCraft>("POPUP_SELECT_WING")->ShowPopUp(fromType, needToLoadFromTry);
}
void PopupManagerPelar::HideSelectWingPopup() {
  HideBy<PopupSelectCraft>("POPUP_SELECT_WING", &PopupSelectCraft::OnClickBtnBack);
}

// OnDisabled takes back both steps, so a change to one needs its counterpart in the other.
void PopupSelectWing::OnEnabled() {
  if (Ref<PanelCoinGem> bar = PanelCoinGem::Instance()) bar->ShowEnergyButton();
  PopupManagerPelar::Instance()->HidePanelBtnVideoTop();
}

// Bar and manager are missing when the scene ends with the hangar open.
void PopupSelectWing::OnDisabled() {
  if (Ref<PanelCoinGem> bar = PanelCoinGem::Instance()) bar->HideEnergyButton();
  if (Ref<PopupManagerPelar> popups = PopupManagerPelar::Instance()) popups->ShowPanelBtnVideoTop();
}

// ---- wingmen

void PopupManagerPelar::ShowSelectWingmanPopup(WingmanPosType wingmanPosType, OpenSelectFromType fromType,
                                               bool needToLoadFromTry) {
  // Goes through PopupSelectWingman, since the side must be known before the shared popup shows.
  // Hiding needs no side and addresses the shared part directly.
  Prepare<PopupSelectWingman>("POPUP_SELECT_WINGMAN")->ShowPopUp(wingmanPosType, fromType, needToLoadFromTry);
}
void PopupManagerPelar::HideSelectWingmanPopup() {
  HideBy<PopupSelectCraft>("POPUP_SELECT_WINGMAN", &PopupSelectCraft::OnClickBtnBack);
}

void PopupSelectWingman::ShowPopUp(WingmanPosType type, OpenSelectFromType fromType, bool needToLoadFromTry) {
  // None keeps the side of the last opening, so the hangar can be shown again without naming it.
  if (type != WingmanPosType::None) wingmanPosType = type;
  bool left = wingmanPosType == WingmanPosType::LeftWingman;
  sPosition->SetPicture(WingmanItem::SpriteOf(wingmanPosType));
  sTitleBG->SetPicture(left ? "Popup_titler_blue" : "Popup_titler_red");
  lPosition->SetTerm(left ? ScriptTerms::side_left : ScriptTerms::side_right);
  // Passes on the stored side and not the argument, which may be None.
  Get<PopupSelectCraft>()->ShowPopUp(fromType, needToLoadFromTry, wingmanPosType);
}
