#include "game/rewards/quests/popup_daily_quest.h"

#include "engine/object/template.h"
#include "engine/ui/tweens.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/pvp_util.h"
#include "game/popups/popup_item_reward.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/popup_rate.h"
#include "game/popups/store_page.h"
#include "game/popups/toast.h"
#include "game/rewards/quests/quest_achi_manager.h"

COMPONENT(ItemDailyQuest)
COMPONENT(QuestChest)
COMPONENT(InProgressDailyQuest)
COMPONENT(PopupDailyQuest)

namespace {

Colour QuestInk(bool bright) { return Colour::Hex(bright ? 0xf2f7ff : 0x93a7cf); }

}  // namespace

void ItemDailyQuest::ShowDataInFillBar(const DailyQuest& quest) {
  Get<UISprite>()->SetPicture(quest.done ? "ui_row_done" : "ui_row");
  tile->SetPicture(quest.done ? "ui_cell_done" : "ui_cell_owned");
  icon->SetPicture(quest.icon);
  icon->SetAlpha(quest.done ? 0.5f : 1);
  title->SetTerm(quest.term);
  title->SetColour(QuestInk(!quest.done));
  sFillBar->SetFill(std::min(quest.Ratio(), 1.f));
  lFillBar->SetText(quest.ProgressText());
  bar->SetActive(!quest.done);
  done->SetActive(quest.done);
  rate->object().SetActive(!quest.done && quest.kind == GameContext::TypeItemDailyQuest::RateGame);
}

void QuestChest::Show(int32_t selected) {
  DailyQuests::ChestStatus status = DailyQuests::StatusOf(number);
  bool ready = status == DailyQuests::Claimable, claimed = status == DailyQuests::Claimed;
  picture->SetPicture("icon_box" + std::to_string(number) + (ready ? "" : claimed ? "_d" : "_x"));
  Ref<TweenRotation> rattle = picture->Get<TweenRotation>();
  rattle->Restart();
  rattle->SetEnabled(ready);
  light->SetActive(ready);
  tick->SetActive(claimed);
  chosen->SetActive(number == selected);
  count->SetText(std::to_string(number));
  count->SetColour(QuestInk(number == selected));
  Get<Button>()->SetEnabled(!claimed);
}

void InProgressDailyQuest::ShowDataProgressStart(int32_t numQuestComplete) {
  bar->SetFill(float(numQuestComplete) / DailyQuests::kQuests);
  SelectFirstUnclaimed();
}

void InProgressDailyQuest::SelectFirstUnclaimed() {
  auto first = std::ranges::find_if(DailyQuests::kChests,
                                    [](int32_t chest) { return DailyQuests::StatusOf(chest) != DailyQuests::Claimed; });
  Select(first == DailyQuests::kChests.end() ? 0 : *first);
}

void InProgressDailyQuest::Tap(int32_t chest) {
  SoundManager::PlayClickButton();
  Select(chest);
}

void InProgressDailyQuest::Select(int32_t chest) {
  indexBoxGiftClick1 = chest;
  for (const Ref<QuestChest>& each : object().GetAll<QuestChest>(true)) each->Show(chest);
  std::vector<Reward> gifts = chest ? DailyQuests::GiftsOf(chest) : std::vector<Reward>();
  for (size_t i = 0; const Ref<ElementItemInfo>& cell : preview->GetAll<ElementItemInfo>(true)) {
    cell->object().SetActive(i < gifts.size());
    if (i < gifts.size()) cell->Show(gifts[i++]);
  }
  allClaimed->SetActive(chest == 0);
  claimChest->Set(DailyQuests::StatusOf(chest) == DailyQuests::Claimable);
}

void InProgressDailyQuest::Btn_Clamp() {
  if (!PopupManagerPelar::Instance()->readyShowNotifi()) return;
  SoundManager::PlayClickButton();
  if (DailyQuests::StatusOf(indexBoxGiftClick1) != DailyQuests::Claimable)
    return ShowRefusal(ScriptLocalization::Notifi_DailyQuest_PleaseComplete(), kShortToast);
  PopupItemReward::Show(DailyQuests::Claim(indexBoxGiftClick1));
  SoundManager::SoundChestOpen();
  SelectFirstUnclaimed();
  Quest_Achi_Manager::ShowGlowCompleteQuest();
  PvpUtil::SendUpdatePlayer("Btn_Clamp_DailyQuest", "");
}

void PopupDailyQuest::SetDataStartPopup() {
  std::vector<DailyQuest> quests = DailyQuests::Refresh();
  while (list->childCount() < DailyQuests::kQuests) {
    Ref<SceneObject> row = Instantiate("rewards/quest", list);
    row->SetLocalPosition({0, -120 * float(row->siblingIndex())});
    row->Get<ItemDailyQuest>()->rate->onClick.Add(this, &PopupDailyQuest::RateButtonInQuest);
  }
  for (size_t i = 0; SceneObject * row : list->children()) {
    row->SetActive(i < quests.size());
    if (i < quests.size()) row->Get<ItemDailyQuest>()->ShowDataInFillBar(quests[i++]);
  }
  progress->ShowDataProgressStart(int32_t(std::ranges::count_if(quests, &Goal::done)));
  Quest_Achi_Manager::ShowGlowCompleteQuest();
}

void PopupDailyQuest::RateButtonInQuest() {
  SoundManager::PlayClickButton();
  OpenStorePage();
  FirebaseLogVexnor::LogClickButton("Rate");
  PopupRate::Remember();
  SetDataStartPopup();
}
