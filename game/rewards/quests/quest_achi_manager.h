#pragma once
#include "game/frame/singleton.h"
#include "game/popups/back_key.h"

class PopupAchievements;
class PopupDailyQuest;

// The popup with the two tabs of daily quests and achievements. It is made, still closed, when the home screen starts,
// and begins the day's quests half a second later.
class Quest_Achi_Manager : public Singleton<Quest_Achi_Manager>, public AnswersBack {
 public:
  enum class TypePanelShowPopup { DailyQuest, Achi };

  // Opens it on the daily quests.
  void ChangeOpenPanel();
  void ShowPanelInPopup(TypePanelShowPopup typeShow);
  // Updates the marks that say something can be claimed, on the tabs and on the home screen's button, where they exist.
  static void ShowGlowCompleteQuest();
  // Completes the daily quests whose goals have been reached, then updates those marks.
  static void UpdateQuests();

  void DailyQuest_Button();
  void Achievement_Button();
  void Btn_Back();
  bool OnBack() override;
  void OnFirstFrame() override;

 private:
  Ref<SceneObject> Quest_Achi_InviObj, glowSelectBtnDailyQuest, glowSelectBtnAchi, glowBtnQuestInPopup,
      glowBtnAchiInPopup;
  Ref<PopupDailyQuest> scripDailyQuest;
  Ref<PopupAchievements> scripAchievements;

  FIELDS(Quest_Achi_InviObj, glowSelectBtnDailyQuest, glowSelectBtnAchi, glowBtnQuestInPopup, glowBtnAchiInPopup,
         scripDailyQuest, scripAchievements)
  OPERATIONS(DailyQuest_Button, Achievement_Button, Btn_Back)
};

// The home screen's button for that popup.
class PanelBtnQA : public Singleton<PanelBtnQA> {
 public:
  Ref<SceneObject> glowBtnQA;  // shown while something can be claimed

  void Button_Quest_Achi();

  FIELDS(glowBtnQA)
  OPERATIONS(Button_Quest_Achi)
};
