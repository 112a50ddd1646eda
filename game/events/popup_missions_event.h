#pragma once
#include "engine/ui/label.h"
#include "game/events/event_resource.h"

// The event popup for an event with missions, in place of PopupAccumulated: the daily missions on one tab, and on the
// other the boxes that their ice cream buys.
class PopupMissionsEvent : public Behaviour {
 public:
  void OnClickBtnLeft();
  void OnClickBtnRight();
  void OnClickBtnPlay();
  void OnClickBtnAdd();
  void OnClickBtnBack();
  void AddEventResources() { EventResource{eventItemType}.Add(addResourceAmount); }

  void OnEnabled() override;

 private:
  void SelectTab(bool missions);
  void OnChangeResourceAmount(EventItemType changed);
  Routine CountDownEndTime();

  EventItemType eventItemType = EventItemType::IceCream_4_2019;
  int32_t addResourceAmount = 10;
  Ref<Label> lTotalresources, lCountdown;
  Ref<SceneObject> panelMissionsEvent, panelBoxExchangeEvent, btnLeftGlow, btnRightGlow;

  FIELDS(eventItemType, addResourceAmount, lTotalresources, lCountdown, panelMissionsEvent, panelBoxExchangeEvent,
         btnLeftGlow, btnRightGlow)
  OPERATIONS(OnClickBtnLeft, OnClickBtnRight, OnClickBtnPlay, OnClickBtnAdd, OnClickBtnBack, AddEventResources)
};

// One mission: its daily limit, and how much of it was collected today.
class ElementMissionProgress : public Behaviour {
 public:
  void SetProgressValues(int32_t currentValue, int32_t targetValue);

 private:
  Ref<Label> lProgress;
  Ref<SceneObject> progressBar;

  FIELDS(lProgress, progressBar)
};

// Fills the missions' rows each time it is shown.
class PanelMissionsEvent : public Behaviour {
 public:
  void OnEnabled() override;

 private:
  std::vector<Ref<ElementMissionProgress>> elementMissions;

  FIELDS(elementMissions)
};
