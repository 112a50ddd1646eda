#include "game/rewards/quests/quest_achi_manager.h"

#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/extension_methods.h"
#include "game/frame/sound_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/rewards/quests/popup_achievements.h"
#include "game/rewards/quests/popup_daily_quest.h"

COMPONENT(Quest_Achi_Manager)
COMPONENT(PanelBtnQA)

// The first call only makes the popup.
void PopupManagerPelar::ShowQAPopup() {
  bool made = bool(FindPopup("POPUP_QA"));
  Ref<Quest_Achi_Manager> popup = Open<Quest_Achi_Manager>("POPUP_QA");
  if (made) popup->ChangeOpenPanel();
}

void Quest_Achi_Manager::OnFirstFrame() { ExtensionMethods::Delay(*this, 0.5f, UpdateQuests); }

void Quest_Achi_Manager::UpdateQuests() {
  DailyQuests::Refresh();
  ShowGlowCompleteQuest();
}

void Quest_Achi_Manager::ChangeOpenPanel() {
  Quest_Achi_InviObj->SetActive(true);
  ShowPanelInPopup(TypePanelShowPopup::DailyQuest);
}

void Quest_Achi_Manager::ShowPanelInPopup(TypePanelShowPopup typeShow) {
  bool quests = typeShow == TypePanelShowPopup::DailyQuest;
  scripDailyQuest->object().SetActive(quests);
  glowSelectBtnDailyQuest->SetActive(quests);
  scripAchievements->object().SetActive(!quests);
  glowSelectBtnAchi->SetActive(!quests);
  quests ? scripDailyQuest->SetDataStartPopup() : scripAchievements->ShowDataStartAllItem();
}

void Quest_Achi_Manager::ShowGlowCompleteQuest() {
  bool chest = DailyQuests::HasClaimableChest(), achievement = Achievement::IsAnyClaimable();
  if (Ref<PanelBtnQA> button = PanelBtnQA::Instance()) button->glowBtnQA->SetActive(chest || achievement);
  if (Ref<Quest_Achi_Manager> popup = Instance()) {
    popup->glowBtnQuestInPopup->SetActive(chest);
    popup->glowBtnAchiInPopup->SetActive(achievement);
  }
}

void Quest_Achi_Manager::DailyQuest_Button() {
  SoundManager::PlayClickButton();
  ShowPanelInPopup(TypePanelShowPopup::DailyQuest);
}

void Quest_Achi_Manager::Achievement_Button() {
  SoundManager::PlayClickButton();
  ShowPanelInPopup(TypePanelShowPopup::Achi);
}

void Quest_Achi_Manager::Btn_Back() {
  SoundManager::PlayClickButton();
  OnBack();
}

bool Quest_Achi_Manager::OnBack() {
  PopupManagerPelar::Instance()->HideQAPopup();
  ShowGlowCompleteQuest();
  PopupManager::Instance()->ShowChatWorldPopup();
  return true;
}

void PanelBtnQA::Button_Quest_Achi() {
  if (GameContext::readyClickShowPopup) {
    SoundManager::PlayShowPopup();
    PopupManagerPelar::Instance()->ShowQAPopup();
    Quest_Achi_Manager::Instance()->ChangeOpenPanel();
  }
  PopupManager::Instance()->HideChatWorldPopup();
  FirebaseLogVexnor::LogClickButton("QA");
}
