#include "game/results/popup_calling_backup.h"

#include <algorithm>

#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"
#include "game/state/hangar_value.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(ElementCallingBackup)
COMPONENT(PopupCallingBackup)

// ---- a ship

void ElementCallingBackup::CreateItem(AircraftTypeEnum aircraftType) {
  const CraftEntry ship = aircraftType;
  const int allowed = GameContext::CALLING_BACKUP_TIMES;
  remainTimes = std::max(allowed - VuroCacheGame::GetAircraftUsedTimePerDay(aircraftType), 0);

  Show(ship, ship.rank(), ship.level());
  lRemainTimes->SetText((remainTimes > 0 ? "[FFFFFFFF]" : "[FF0000FF]") + std::to_string(remainTimes) + "[-]/" +
                        std::to_string(allowed));
  lRemainTimes->object().SetActive(ship.IsUnlocked());
  sLock->SetActive(!ship.IsUnlocked());
  sBG->SetPicture(CanBeCalled() ? HangarValue::HangarNormalBGName : HangarValue::HangarDisableBGName);
  sBGMask->SetActive(remainTimes == 0);
}

bool ElementCallingBackup::CanBeCalled() const { return remainTimes > 0 && craft().IsUnlocked(); }

bool ElementCallingBackup::Admits() const {
  if (!CanBeCalled())
    ShowRefusal(craft().IsUnlocked() ? ScriptLocalization::msg_use_another_aircraft()
                                     : ScriptLocalization::notifi_unlock_aircraft_first());
  return CanBeCalled();
}

// ---- the popup

void PopupCallingBackup::OnEnabled() {
  constexpr int kLivesFewer = GameContext::numLifeInitAircraftFirst - GameContext::numLifeInitAircraftBackup;
  CraftChooser::OnEnabled();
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
  for (size_t i = 0; i < listElements.size(); ++i)
    listElements[i]->Get<ElementCallingBackup>()->CreateItem(AircraftTypeEnum(ships.at(i).type()));
  OnSelectedCallingBackup({});
  SelectDefault();
}

// The ship called last if it can be called again, else the first that can.
void PopupCallingBackup::SelectDefault() {
  const auto last = AircraftTypeEnum(VuroCacheGame::GetLastCallingBackUpAircraftUsed());
  Ref<ElementCallingBackup> chosen;
  for (auto& each : listElements) {
    auto element = each->Get<ElementCallingBackup>();
    if (element->CanBeCalled() && (!chosen || element->AircraftType() == last)) chosen = element;
  }
  if (chosen) chosen->SetAsSelected();
}

void PopupCallingBackup::OnClickBtnConfirm() {
  Ref<CraftChoice> ship = Confirmed();
  if (!ship) return;
  const auto type = AircraftTypeEnum(ship->craft().type());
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
