#include "game/events/popup_missions_event.h"

#include "engine/object/messages.h"
#include "game/events/live_event.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/event_dates.h"

COMPONENT(PopupMissionsEvent)
COMPONENT(ElementMissionProgress)
COMPONENT(PanelMissionsEvent)

void PopupMissionsEvent::OnEnabled() {
  SelectTab(true);
  OnChangeResourceAmount(eventItemType);
  Messages::Listen(EventName::OnChangeEventResourceAmount, WhileEnabled(this),
                   &PopupMissionsEvent::OnChangeResourceAmount);
  Start(CountDownEndTime());
}

Routine PopupMissionsEvent::CountDownEndTime() {
  return LiveEvent::CountDownIn(lCountdown, ScriptTerms::end_in, EventDates::Finish());
}

void PopupMissionsEvent::OnChangeResourceAmount(EventItemType changed) {
  if (changed != eventItemType) return;
  std::string balance = std::to_string(EventResource{eventItemType}.Balance());
  lTotalresources->SetText(Filled(ScriptLocalization::label_total(), "numer", balance));
}

void PopupMissionsEvent::SelectTab(bool missions) {
  for (const Ref<SceneObject>& part : {panelMissionsEvent, btnLeftGlow}) part->SetActive(missions);
  for (const Ref<SceneObject>& part : {panelBoxExchangeEvent, btnRightGlow}) part->SetActive(!missions);
}

void PopupMissionsEvent::OnClickBtnLeft() {
  SoundManager::PlayClickButton();
  SelectTab(true);
}

void PopupMissionsEvent::OnClickBtnRight() {
  SoundManager::PlayClickButton();
  SelectTab(false);
}

void PopupMissionsEvent::OnClickBtnPlay() {
  SoundManager::PlayClickButton();
  LiveEvent::OpenPreLevel();
}

void PopupMissionsEvent::OnClickBtnAdd() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->ShowBuyEventItemPopup();
}

void PopupMissionsEvent::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  object().SetActive(false);
}

void ElementMissionProgress::SetProgressValues(int32_t currentValue, int32_t targetValue) {
  std::string numbers = std::to_string(targetValue) + "(" + std::to_string(currentValue) + ")";
  lProgress->SetText(Filled(ScriptLocalization::up_to_number(), "number", numbers));
  float share = targetValue > 0 ? std::clamp(float(currentValue) / float(targetValue), 0.f, 1.f) : 0;
  progressBar->SetLocalScale({share, 1});
}

void PanelMissionsEvent::OnEnabled() {
  for (int32_t mission = 1; const Ref<ElementMissionProgress>& row : elementMissions) {
    int32_t target = VuroCacheGame::GetEventMissionMaxProgress(mission);
    row->SetProgressValues(target - VuroCacheGame::GetEventMissionRemainProgress(mission), target);
    ++mission;
  }
}
