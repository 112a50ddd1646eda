#include "game/hangar/select_device_handler.h"

#include "engine/object/messages.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/workshop.h"
#include "game/locale/filled.h"
#include "game/locale/language_change.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/level_gate.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/state/cache_game.h"
#include "game/state/constant.h"
#include "game/state/hangar_value.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(SelectDeviceHandler)

namespace {

constexpr LevelGate kRightWingmanGate{Constant::UNLOCK_RIGHT_WINGMAN_LEVEL}, kWingGate{Constant::UNLOCK_WING_LEVEL};
constexpr float kPrescribedToastSeconds = 1.8f;

bool PrescribesShip() {
  return GameContext::modeGamePlay == GameContext::ModeGamePlay::Campaign && GameContext::IsExtraLevel();
}

CraftEntry ShipOfLoadout() {
  if (PrescribesShip()) return {Card::kAircraft, CacheGame::GetSpaceShipUserSelectedExtraLevel()};
  return CraftEntry::Equipped(Card::kAircraft);
}

std::string HaveToUse(CraftEntry craft) {
  return Filled(ScriptLocalization::msg_extra_level_have_to_use(), "aircraft_name",
                "[FFFF00FF]" + craft.Name() + "[-]");
}

bool CanImprove(CraftEntry craft) {
  return craft.Exists() && (Workshop::CanUpgrade(craft) || Workshop::CanEvolve(craft));
}

std::string WingmanPicture(CraftEntry wingman) {
  if (!wingman.Exists()) return SelectDeviceHandler::SPRITE_WINGMAN_NOT_CHOSEN;
  return HangarValue::WingmanIconWithBorderSpriteName(WingmanTypeEnum(wingman.type()));
}

// Names the craft in a slot, or the kind of craft that it lacks, or the level that opens it.
void FillFrame(const SelectDeviceHandler::SlotFrame& frame, CraftEntry craft, LevelGate gate = {0}) {
  bool open = gate.IsOpen();
  if (frame.cell) frame.cell->SetPicture(open ? "ui_button_quiet" : "ui_cell_locked");
  if (!frame.words) return;
  std::string kind =
      craft.kind() == Card::kWing ? ScriptLocalization::title_wing() : ScriptLocalization::title_wingman();
  std::string level = ScriptLocalization::level() + " " + std::to_string(gate.level);
  frame.words->SetText(!open ? level : craft.Exists() ? craft.Name() : kind);
  frame.words->SetColour(Colour::Hex(open && craft.Exists() ? 0xf2f7ff : 0x93a7cf));
}

}  // namespace

void SelectDeviceHandler::OnFirstFrame() {
  Messages::Listen(EventName::OnSelectDeviceItemChange, this, &SelectDeviceHandler::LoadUI);
  Messages::Listen(EventName::OnLanguageChange, this, &SelectDeviceHandler::LoadUI);
  LoadUI();
}

void SelectDeviceHandler::ShowPanel() {
  object().SetActive(true);
  LoadUI();
}

// ---- the slots

void SelectDeviceHandler::LoadUI() {
  ShowAircraft();
  ShowLeftWingman();
  ShowRightWingman();
  ShowWing();
  ShowNotices();
}

bool SelectDeviceHandler::LendsWingman() const {
  return eventUI && GameContext::modeGamePlay == GameContext::ModeGamePlay::Events;
}

void SelectDeviceHandler::ShowAircraft() {
  CraftEntry ship = ShipOfLoadout();
  if (aircraftAnimations) aircraftAnimations->PlayAnimations(ship.type(), int(ship.rank()));
  aircraftArrow->SetActive(!PrescribesShip() && CanImprove(ship));
  FillFrame(aircraftFrame, ship);
}

void SelectDeviceHandler::ShowLeftWingman() {
  CraftEntry wingman = CraftEntry::Equipped(Card::kWingman, WingmanPosType::LeftWingman);
  sNotify->SetActive(!wingman.Exists() && !VuroCacheGame::IsAlreadyNotifyLeftWingman());
  leftWingmanIcon->SetPicture(WingmanPicture(wingman));
  leftWingmanArrow->SetActive(CanImprove(wingman));
  FillFrame(leftWingmanFrame, wingman);
}

void SelectDeviceHandler::ShowRightWingman() {
  bool lent = LendsWingman();
  LevelGate gate = lent ? LevelGate{0} : kRightWingmanGate;
  CraftEntry wingman = lent ? kEventWingman : CraftEntry::Equipped(Card::kWingman, WingmanPosType::RightWingman);
  rightWingmanIcon->SetPicture(gate.IsOpen() ? WingmanPicture(wingman) : SPRITE_LOCK);
  rightWingmanArrow->SetActive(!lent && gate.IsOpen() && CanImprove(wingman));
  FillFrame(rightWingmanFrame, wingman, gate);
}

void SelectDeviceHandler::ShowWing() {
  CraftEntry wing = CraftEntry::Equipped(Card::kWing);
  bool open = kWingGate.IsOpen(), shown = open && wing.Exists();
  btnWingBG->SetPicture(shown ? SPRITE_WING_CHOOSEN_BG : open ? SPRITE_WING_NOT_CHOSEN : SPRITE_LOCK);
  wingAnimations->object().SetActive(shown);
  if (shown) wingAnimations->PlayAnimations(wing.type(), int(wing.rank()));
  wingArrow->SetActive(shown && CanImprove(wing));
  FillFrame(wingFrame, wing, kWingGate);
}

// The notices may lie outside this object, and are hidden together with it.
void SelectDeviceHandler::ShowNotices() {
  if (extraLevelUI) {
    extraLevelUI->SetActive(object().active() && PrescribesShip());
    lHaveToUseExtra->SetText(HaveToUse(ShipOfLoadout()));
  }
  if (eventUI) {
    eventUI->SetActive(object().active() && LendsWingman());
    lHaveToUseEvent->SetText(HaveToUse(kEventWingman));
  }
}

// ---- the way into the hangars

void SelectDeviceHandler::OnClickBtnAircraft() {
  if (PrescribesShip()) {
    ShowRefusal(HaveToUse(ShipOfLoadout()), kPrescribedToastSeconds);
  } else if (GameContext::readyClickShowPopup) {
    OpenHangar(Card::kAircraft, WingmanPosType::None, "Aircraft");
  }
}

void SelectDeviceHandler::OnClickBtnLeftWingman() {
  if (!GameContext::readyClickShowPopup) return;
  VuroCacheGame::SetAlreadyNotifyLeftWingman();
  sNotify->SetActive(false);
  OpenHangar(Card::kWingman, WingmanPosType::LeftWingman, "LeftWingman");
}

void SelectDeviceHandler::OnClickBtnRightWingman() {
  SoundManager::PlayClickButton();
  if (LendsWingman()) {
    ShowRefusal(HaveToUse(kEventWingman), kPrescribedToastSeconds);
  } else if (GameContext::readyClickShowPopup && kRightWingmanGate.Admits()) {
    OpenHangar(Card::kWingman, WingmanPosType::RightWingman, "RightWingman");
  }
}

void SelectDeviceHandler::OnClickBtnWing() {
  if (!GameContext::readyClickShowPopup) return;
  if (!kWingGate.Admits()) return SoundManager::PlayClickButton();
  OpenHangar(Card::kWing, WingmanPosType::None, "Wing");
}

void SelectDeviceHandler::OpenHangar(CraftEntry::Kind kind, WingmanPosType place, const char* button) {
  SoundManager::PlayShowPopup();
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  popups.HideSelectLevelPopup();
  if (kind == Card::kAircraft) popups.ShowSelectAircraftPopup(openSelectFromType, false);
  if (kind == Card::kWingman) popups.ShowSelectWingmanPopup(place, openSelectFromType, false);
  if (kind == Card::kWing) popups.ShowSelectWingPopup(openSelectFromType, false);
  FirebaseLogVexnor::LogClickButton(button);
}
