#include "game/results/popup_calling_backup.h"

#include <algorithm>

#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"
#include "game/state/hangar_value.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(ElementCallingBackup)
COMPONENT(PopupCallingBackup)

static void RefuseBackup(const std::string& reason) {
  PopupManagerPelar::Instance()->ShowTextNotifiToast(reason, false, 1.5f, 0.1f);
}

// ---- a ship

void ElementCallingBackup::CreateItem(AircraftTypeEnum aircraftType) {
  aircraftType_ = aircraftType;
  const CraftEntry ship = aircraftType;
  const int allowed = GameContext::CALLING_BACKUP_TIMES;
  remainTimes = std::max(allowed - VuroCacheGame::GetAircraftUsedTimePerDay(aircraftType), 0);

  sIcon->SetPicture(ship.Picture());
  sRank->SetPicture(HangarValue::RankSpriteName(ship.rank()));
  lLevel->SetText(std::to_string(ship.level()));
  lRemainTimes->SetText((remainTimes > 0 ? "[FFFFFFFF]" : "[FF0000FF]") + std::to_string(remainTimes) + "[-]/" +
                        std::to_string(allowed));
  lRemainTimes->object().SetActive(ship.IsUnlocked());
  sLock->SetActive(!ship.IsUnlocked());
  sBG->SetPicture(CanBeCalled() ? HangarValue::HangarNormalBGName : HangarValue::HangarDisableBGName);
  sBGMask->SetActive(remainTimes == 0);
  SetAsDeselected();
}

bool ElementCallingBackup::CanBeCalled() const { return remainTimes > 0 && CraftEntry(aircraftType_).IsUnlocked(); }

void ElementCallingBackup::OnClickAircraft() {
  if (sSelected->active()) return;
  SoundManager::PlayClickButton();
  if (!CraftEntry(aircraftType_).IsUnlocked()) return RefuseBackup(ScriptLocalization::notifi_unlock_aircraft_first());
  if (!CanBeCalled()) return RefuseBackup(ScriptLocalization::msg_use_another_aircraft());
  SetAsSelected();
}

void ElementCallingBackup::SetAsSelected() {
  Messages::Send(OnCallingBackup, this);
  sSelected->SetActive(true);
}

// ---- the popup

void PopupCallingBackup::OnEnabled() {
  constexpr int kLivesFewer = GameContext::numLifeInitAircraftFirst - GameContext::numLifeInitAircraftBackup;
  Messages::Listen(OnCallingBackup, WhileEnabled(this), &PopupCallingBackup::OnSelectedCallingBackup);
  lTimePerDay->SetText(Filled(ScriptLocalization::msg_aircraft_used_time_per_day(), "use_time",
                              std::to_string(GameContext::CALLING_BACKUP_TIMES)));
  lReduceLife->SetText(
      Filled(ScriptLocalization::calling_backup_reduce_life(), "life_number", std::to_string(kLivesFewer)));
  InitListElements();
}

// The other ships, highest level first.
void PopupCallingBackup::InitListElements() {
  auto ships = CraftEntry::All(Card::kAircraft);
  std::erase(ships, CraftEntry(AircraftTypeEnum(CacheGame::GetSpaceShipUserSelected())));
  std::ranges::stable_sort(ships, std::greater(), &CraftEntry::level);
  for (size_t i = 0; i < listElements.size(); ++i) listElements[i]->CreateItem(AircraftTypeEnum(ships.at(i).type()));
  OnSelectedCallingBackup({});
  SelectDefault();
}

// The ship called last if it can be called again, else the first that can.
void PopupCallingBackup::SelectDefault() {
  const auto last = AircraftTypeEnum(VuroCacheGame::GetLastCallingBackUpAircraftUsed());
  Ref<ElementCallingBackup> chosen;
  for (auto& element : listElements) {
    if (element->CanBeCalled() && (!chosen || element->AircraftType() == last)) chosen = element;
  }
  if (chosen) chosen->SetAsSelected();
}

void PopupCallingBackup::OnSelectedCallingBackup(Ref<ElementCallingBackup> element) {
  if (selectedCallingBackup) selectedCallingBackup->SetAsDeselected();
  selectedCallingBackup = element;
  btnConfirm->SetPicture(element ? "PVP_btn_fight" : "PVP_btn_fight_d");
  lConfirm->SetColour(Colour::Hex(element ? 0x2a1500 : 0x93a7cf));
}

void PopupCallingBackup::OnClickBtnConfirm() {
  if (!selectedCallingBackup) return RefuseBackup(ScriptLocalization::msg_use_another_aircraft());
  const AircraftTypeEnum type = selectedCallingBackup->AircraftType();
  VuroCacheGame::SetAircraftUsedTimePerDay(type, VuroCacheGame::GetAircraftUsedTimePerDay(type) + 1);
  VuroCacheGame::SetLastCallingBackUpAircraftUsed(int32_t(type));
  PopupManagerPelar::Instance()->HideCallingBackUpPopup();
  AllPlayerManager::LocalPlayer()->InitAircraftBackup(type);
  MainScene::Instance()->GoOn();
  SoundManager::SoundPlayerShow();
}

void PopupCallingBackup::OnClickOutsidePopUp() {
  PopupManagerPelar::Instance()->HideCallingBackUpPopup();
  LevelFlow::Instance()->ShowLose();
}
