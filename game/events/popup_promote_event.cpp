#include "game/events/popup_promote_event.h"

#include "game/events/event_resource.h"
#include "game/events/live_event.h"
#include "game/frame/countdown.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/popups/element_item_info.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/craft_entry.h"
#include "game/state/event_dates.h"

COMPONENT(PopupPromoteEvent)
COMPONENT(ButtonPromoteEvent)

namespace {

const std::string kPromotionName = "promote_event_ver1_drone6";
const CraftEntry kPromotedWingman = WingmanTypeEnum::Splasher;

struct PromotionStep {
  std::optional<Rank> rank;  // none for the unlocking
  int32_t gems, gold, cards;

  bool IsReached() const { return rank ? kPromotedWingman.rank() >= *rank : kPromotedWingman.IsUnlocked(); }

  // In the order of their cells.
  std::vector<Reward> Rewards() const {
    if (cards == 0) return {Reward("Gem", gems), Reward("Gold", gold)};
    return {Reward("Gold", gold), Reward("DroneGeneralCard", cards), Reward("Gem", gems)};
  }
};

const PromotionStep& PromotionStepAt(int32_t step) {
  static const std::array<PromotionStep, 4> steps{{
      {std::nullopt, 75, 20000, 0},
      {Rank::S, 150, 50000, 0},
      {Rank::SS, 350, 100000, 15},
      {Rank::SSS, 750, 200000, 30},
  }};
  return steps.at(size_t(step - 1));
}

}  // namespace

// ---- the popup

void PopupPromoteEvent::OnEnabled() {
  LoadUI();
  Start(CountDownEndTime());
}

Routine PopupPromoteEvent::CountDownEndTime() {
  co_await LiveEvent::CountDownIn(lCountdown, ScriptTerms::end_in, EventDates::PromotionFinish());
  object().SetActive(false);
}

void PopupPromoteEvent::LoadUI() {
  std::string title = ScriptLocalization::title_rank_rewards();
  lTitleS->SetText(Filled(title, "rank", ScriptLocalization::rank_s()));
  lTitleSS->SetText(Filled(title, "rank", ScriptLocalization::rank_ss()));
  lTitleSSS->SetText(Filled(title, "rank", ScriptLocalization::rank_sss()));
  lUnlockEvolve->SetText(Filled(ScriptLocalization::msg_unlock_evolve_claim_reward(), "name", kPromotedWingman.Name()));
  for (int32_t step = 1; step <= int32_t(lClaims.size()); ++step) ShowStep(step);
}

void PopupPromoteEvent::ShowStep(int32_t step) {
  const auto i = size_t(step - 1);
  bool claimed = VuroCacheGame::IsPromoteEventClaimed(step, kPromotionName);
  bool reached = PromotionStepAt(step).IsReached();
  lClaims[i]->SetTerm(claimed ? ScriptTerms::claimed : ScriptTerms::claim);
  lClaims[i]->SetColour(claimed ? Colour::Hex(0x7a8bbc) : Colour());
  sBGButtons.at(i)->SetPicture(claimed ? "btn_daily_grey" : "btn_daily_green");
  EventRewards::ShowLocked(*sBGButtons.at(i), !claimed && !reached);
  sGlows.at(i)->SetActive(!claimed && reached);
  for (int k = 0; const Reward& reward : PromotionStepAt(step).Rewards()) {
    Ref<ElementItemInfo> cell = rewardCells.at(i)->child(k++)->Get<ElementItemInfo>();
    cell->object().SetActive(true);
    cell->Show(reward);
    cell->SetClaimed(claimed);
  }
}

void PopupPromoteEvent::Claim(int32_t step) {
  SoundManager::PlayClickButton();
  if (VuroCacheGame::IsPromoteEventClaimed(step, kPromotionName))
    return EventRewards::Refuse(ScriptLocalization::notifi_claimed_reward());
  if (!PromotionStepAt(step).IsReached()) return EventRewards::Refuse(ScriptLocalization::Notifi_Achi_PleaseComplete());
  EventRewards::GrantAndShow(PromotionStepAt(step).Rewards(), "Event_" + kPromotionName,
                             [step] { VuroCacheGame::SetPromoteEventClaimed(step, kPromotionName); });
  ShowStep(step);
}

void PopupPromoteEvent::OnClickBtnPlay() {
  SoundManager::PlayClickButton();
  LiveEvent::Open();
}

void PopupPromoteEvent::OnClickBtnBack() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HidePromoteEventPopup();
}

// ---- its button

Routine ButtonPromoteEvent::CountDownEndTime() {
  if (!EventDates::IsPromotionOver()) {
    insideObjects->SetActive(true);
    co_await CountDown(EventDates::PromotionFinish(), [this](Interval left) {
      lCountdown->SetText((left.days() ? "[FFFF00FF]" : "[FF0000FF]") + DaysClockText(left) + "[-]");
    });
  }
  object().SetActive(false);
}
