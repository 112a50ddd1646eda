#include "game/events/popup_accumulated.h"

#include "engine/object/messages.h"
#include "game/events/live_event.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/event_dates.h"
#include "game/state/sheets.h"

COMPONENT(PopupAccumulated)
COMPONENT(ElementAccumulated)
COMPONENT(PanelAccumulated)

// ---- the popup

void PopupAccumulated::OnEnabled() {
  SelectTab(true);
  Start(LiveEvent::CountDownIn(lCountdown, ScriptTerms::end_in, EventDates::Finish()));
}

void PopupAccumulated::SelectTab(bool accumulated) {
  paneAccumulated->SetActive(accumulated);
  panelLeaderboard->SetActive(!accumulated);
}

void PopupAccumulated::OnClickBtnAccumulated() {
  SoundManager::PlayClickButton();
  SelectTab(true);
}

void PopupAccumulated::OnClickBtnLeaderboard() {
  SoundManager::PlayClickButton();
  SelectTab(false);
}

void PopupAccumulated::OnClickBtnPlay() {
  SoundManager::PlayClickButton();
  LiveEvent::OpenPreLevel();
}

void PopupAccumulated::OnClickBtnAdd() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->ShowBuyEventItemPopup();
}

void PopupAccumulated::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideEventPopup();
}

// ---- one step

void ElementAccumulated::CreateItem(const std::string& rewardName, int32_t rewardAmount, int32_t requirement,
                                    const std::string& resourceName, int32_t index) {
  this->rewardName = rewardName;
  this->rewardAmount = rewardAmount;
  this->requirement = requirement;
  this->resourceName = resourceName;
  this->index = index;
  ShowOffer([](int32_t number) { return GameContext::FormatNumber(number); });
  UpdateBtnClaimUI();
}

bool ElementAccumulated::IsClaimed() const {
  return VuroCacheGame::IsAlreadyClaimAccumulatedOfEvent(resourceName, index);
}

void ElementAccumulated::UpdateBtnClaimUI() {
  bool claimed = IsClaimed();
  lClaim->SetTerm(claimed ? ScriptTerms::claimed : ScriptTerms::claim);
  lClaim->SetColour(claimed ? Colour::Hex(0x7a8bbc) : Colour());
  sBtnClaim->SetPicture(claimed ? "btn_green_off" : "btn_green_on");
}

void ElementAccumulated::ShowProgress(int32_t total) {
  bool reached = total >= requirement;
  sProgress->SetFill(reached ? 1 : float(total) / float(requirement));
  sProgress->SetPicture(reached ? "ui_bar_mint" : "ui_bar_blue");
  ready->SetActive(reached && !IsClaimed());
  EventRewards::ShowLocked(*sBtnClaim, !reached && !IsClaimed());
}

void ElementAccumulated::OnClickBtnClaim() {
  SoundManager::PlayClickButton();
  int32_t total = VuroCacheGame::GetEventAccumulatedResources(resourceName);
  if (IsClaimed()) return EventRewards::Refuse(ScriptLocalization::notifi_claimed_reward());
  if (total < requirement) return EventRewards::Refuse(ScriptLocalization::notifi_not_enough_resources());
  EventRewards::GrantAndShow({reward()}, "Event_" + resourceName,
                             [this] { VuroCacheGame::SetAlreadyClaimAccumulatedOfEvent(resourceName, index); });
  UpdateBtnClaimUI();
  ShowProgress(total);
}

// ---- the ladder

void PanelAccumulated::OnFirstFrame() {
  InitElements();
  isStarted = true;
  Messages::Listen(EventName::OnChangeEventResourceAmount, this, &PanelAccumulated::OnChangeResourceAmount);
}

void PanelAccumulated::OnEnabled() {
  if (!isStarted) return;
  ShowTotal();
  ResetScrollViewPosition();
}

void PanelAccumulated::InitElements() {
  for (int k = 0; const auto& [step, row] : EventAccumulatedSheet::GetDictionary()) {
    Ref<SceneObject> element = Instantiate(elementPrefab, listElementsTrans);
    element->SetName("step" + std::to_string(step));
    element->SetLocalPosition({0, float(-12 - 127 * k++)});
    element->Get<ElementAccumulated>()->CreateItem(row.name, row.amount, row.requirement, EnumText(eventItemType),
                                                   step);
  }
  ShowTotal();
  ResetScrollViewPosition();
}

void PanelAccumulated::OnChangeResourceAmount(EventItemType changed) {
  if (changed == eventItemType) ShowTotal();
}

void PanelAccumulated::ShowTotal() {
  int32_t total = EventResource{eventItemType}.Accumulated();
  lAccumulatedresources->SetText(std::to_string(total));
  for (SceneObject* row : listElementsTrans->children()) row->Get<ElementAccumulated>()->ShowProgress(total);
}

void PanelAccumulated::ResetScrollViewPosition() {
  constexpr float kAboveMiddle = 206;  // where the step comes to lie in the window
  Rect content = scrollView->bounds();
  float window = scrollView->Area().Size().y, hidden = content.Size().y - window;
  for (SceneObject* row : listElementsTrans->children()) {
    if (hidden <= 0 || row->Get<ElementAccumulated>()->IsClaimed()) continue;
    float scrolled = content.high.y - window / 2 - (row->localPosition().y - kAboveMiddle);
    return scrollView->SetDragAmount({0, std::clamp(scrolled / hidden, 0.f, 1.f)});
  }
  scrollView->ResetPosition();
}
