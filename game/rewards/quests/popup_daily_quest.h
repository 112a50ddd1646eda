#pragma once
#include "engine/ui/button.h"
#include "game/popups/element_item_info.h"
#include "game/rewards/button_readiness.h"
#include "game/rewards/quests/daily_quests.h"

// The row of one quest.
class ItemDailyQuest : public Behaviour {
 public:
  void ShowDataInFillBar(const DailyQuest& quest);
  Ref<Button> rate;  // shown for the quest that asks for a rating

 private:
  Ref<UISprite> tile, icon, sFillBar;
  Ref<Label> title, lFillBar;
  Ref<SceneObject> bar, done;

  FIELDS(rate, tile, icon, sFillBar, title, lFillBar, bar, done)
};

// A chest above the bar of completed quests.
class QuestChest : public Behaviour {
 public:
  void Show(int32_t selected);

 private:
  int32_t number = 1;
  Ref<UISprite> picture;
  Ref<Label> count;
  Ref<SceneObject> chosen, light, tick;

  FIELDS(number, picture, count, chosen, light, tick)
};

// The bar of completed quests with its chests, the gifts of the selected chest, and the claim button.
class InProgressDailyQuest : public Behaviour {
 public:
  // Redraws everything and selects the first chest that hasn't been claimed.
  void ShowDataProgressStart(int32_t numQuestComplete);

  void Btn_BoxGift1() { Select(1); }
  void Btn_BoxGift2() { Tap(2); }
  void Btn_BoxGift3() { Tap(3); }
  void Btn_BoxGift5() { Tap(5); }
  void Btn_Clamp();

 private:
  void Tap(int32_t chest);
  void Select(int32_t chest);
  void SelectFirstUnclaimed();

  Ref<UISprite> bar;
  Ref<SceneObject> preview, allClaimed;
  Ref<ButtonReadiness> claimChest;
  int32_t indexBoxGiftClick1 = 0;  // the selected chest; 0 when all are claimed

  FIELDS(bar, preview, allClaimed, claimChest)
  OPERATIONS(Btn_BoxGift1, Btn_BoxGift2, Btn_BoxGift3, Btn_BoxGift5, Btn_Clamp)
};

// The tab of the daily quests.
class PopupDailyQuest : public Behaviour {
 public:
  // Starts a new quest day if one is due, and redraws.
  void SetDataStartPopup();
  void RateButtonInQuest();

 private:
  Ref<SceneObject> list;
  Ref<InProgressDailyQuest> progress;

  FIELDS(list, progress)
};
