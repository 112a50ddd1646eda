#pragma once
#include "engine/object/template.h"
#include "engine/ui/scroll_view.h"
#include "game/events/event_resource.h"
#include "game/events/event_reward_row.h"

// The event popup: a ladder of rewards on one tab, the rules on the other, and the way to the event level.
class PopupAccumulated : public Behaviour {
 public:
  void OnClickBtnAccumulated();
  void OnClickBtnLeaderboard();
  void OnClickBtnPlay();
  void OnClickBtnAdd();
  void OnClickBtnBack();

  void OnEnabled() override;

 private:
  void SelectTab(bool accumulated);

  Ref<SceneObject> paneAccumulated, panelLeaderboard;
  Ref<Label> lCountdown;

  FIELDS(paneAccumulated, panelLeaderboard, lCountdown)
  OPERATIONS(OnClickBtnAccumulated, OnClickBtnLeaderboard, OnClickBtnPlay, OnClickBtnAdd, OnClickBtnBack)
};

// One step of the ladder. It can be claimed once when the accumulated total has reached it, and costs nothing.
class ElementAccumulated : public EventRewardRow {
 public:
  void CreateItem(const std::string& rewardName, int32_t rewardAmount, int32_t requirement,
                  const std::string& resourceName, int32_t index);
  bool IsClaimed() const;
  void UpdateBtnClaimUI();
  void ShowProgress(int32_t total);
  void OnClickBtnClaim();

 private:
  Ref<Label> lClaim;
  Ref<UISprite> sBtnClaim, sProgress;
  Ref<SceneObject> ready;  // highlights a step that can be claimed
  std::string resourceName;

  FIELDS_AND(EventRewardRow, lClaim, sBtnClaim, sProgress, ready)
  OPERATIONS_AND(EventRewardRow, OnClickBtnClaim)
};

// The ladder, with a row for each step of EventAccumulatedSheet. It opens at the first step that is not yet claimed.
class PanelAccumulated : public Behaviour {
 public:
  void ResetScrollViewPosition();
  void AddEventResources() { EventResource{eventItemType}.Add(addResourceAmount); }

  void OnFirstFrame() override;
  void OnEnabled() override;

 private:
  void InitElements();
  void OnChangeResourceAmount(EventItemType changed);
  void ShowTotal();

  EventItemType eventItemType = EventItemType::Circuit_7_2019;
  int32_t addResourceAmount = 10;
  Template elementPrefab;
  Ref<SceneObject> listElementsTrans;  // at the origin of the scroll view
  Ref<Label> lAccumulatedresources;
  Ref<ScrollView> scrollView;
  bool isStarted = false;

  FIELDS(eventItemType, addResourceAmount, elementPrefab, listElementsTrans, lAccumulatedresources, scrollView)
  OPERATIONS(AddEventResources)
};
