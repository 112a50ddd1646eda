// What follows the end of a fight, in each mode.

#include "engine/time/time.h"
#include "game/frame/effect_list.h"
#include "game/frame/mode_rules.h"
#include "game/frame/sound_manager.h"
#include "game/levels/level_news.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/player/craft/player_init.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/results/level_flow.h"
#include "game/results/popup_revival.h"
#include "game/state/cache_game.h"

namespace {

bool InTutorial() { return GameContext::inSceneTutorial(); }
bool IsFirstGameOver() { return MainScene::Instance()->numUseRevival == 1; }

bool MayCallBackup() {
  return !AllPlayerManager::LocalPlayer()->usingAircraftBackup && CacheGame::GetMaxLevel3Difficult() >= 14 &&
         !GameContext::IsExtraLevel();
}

// Opens a result popup in place of the counters and buttons of the fight.
void ShowResult(Ref<SceneObject> popup) {
  if (auto panel = PanelUITop::Instance()) panel->object().SetActive(false);
  if (auto skills = MainScene::Instance()->skillControllerScript) skills->object().SetActive(false);
  popup->SetActive(true);
}

}  // namespace

std::span<const LevelFlow::Ending> LevelFlow::Endings() {
  using enum GameContext::ModeGamePlay;
  using enum GameStateType;
  using Flow = LevelFlow;
  // A wave that ends before the result opens counts, too.
  static const std::vector<Step> kEndOfRun{
      {0, &Flow::SaveBestWave}, {1, &Flow::SaveBestWave}, {1, &Flow::ShowLose}, {1, &Flow::StopTime}};
  static const Ending endings[] = {
      {{}, Victory, InTutorial, {{0.3f, &Flow::Praise}, {2, &Flow::FinishTutorial}, {2, &Flow::StopTime}}},
      {{}, {}, InTutorial, {{2, &Flow::FinishTutorial}, {2, &Flow::StopTime}}},
      {Campaign, Victory, {}, {{0, &Flow::FlyOut}, {0, &Flow::CountPassedLevel}, {5, &Flow::ShowWin}}},
      {Campaign, GameOver, IsFirstGameOver, {{0, &Flow::OfferRevival}, {1, &Flow::StopTime}}},
      {Campaign, GameOver, MayCallBackup, {{0, &Flow::OfferBackup}, {1, &Flow::StopTime}}},
      {Campaign, GameOver, {}, {{1, &Flow::ShowLose}, {1, &Flow::StopTime}}},
      {EndLess, Victory, {}, kEndOfRun},
      {EndLess, GameOver, {}, kEndOfRun},
      {Events, Victory, {}, {{1, &Flow::ShowLose}, {1, &Flow::StopTime}}},
      {Events, GameOver, {}, {{1, &Flow::ShowLose}, {1, &Flow::StopTime}}},
      {TryPlane, {}, {}, {{1, &Flow::Leave}}},
      {ClanWarCollection, GameOver, {}, {{1, &Flow::ShowClanWar}, {2.5f, &Flow::LeaveClanWar}}},
      {ClanWarBoss, Victory, {}, {{1, &Flow::FlyOut}, {6.5f, &Flow::ShowClanWar}, {7.5f, &Flow::LeaveClanWar}}},
      {ClanWarBoss, GameOver, {}, {{0, &Flow::ReportDeathAtBoss}, {1, &Flow::ShowClanWar}, {2, &Flow::LeaveClanWar}}},
      {ClanWarBoss, StopFromServer, {}, {{1, &Flow::ShowClanWar}, {2, &Flow::LeaveClanWar}}},
  };
  return endings;
}

void LevelFlow::PlayEnding(GameStateType state) {
  if (ModeRules::Now().isMatch) return;
  for (const Ending& ending : Endings()) {
    bool fits = (!ending.mode || ending.mode == GameContext::modeGamePlay) && (!ending.state || ending.state == state);
    if (!fits || (ending.when && !ending.when())) continue;
    ending_ = Start(Follow(ending.steps));
    return;
  }
}

Routine LevelFlow::Follow(const std::vector<Step>& steps) {
  float passed = 0;
  for (const Step& step : steps) {
    if (step.after > passed) co_await RealSeconds(step.after - passed);
    passed = step.after;
    (this->*step.what)();
  }
}

// A clan-war collection level is won when its twelfth wave ends.
void LevelFlow::EndCollection(int wavesEnded) {
  static const std::vector<Step> kWon = {{1, &LevelFlow::FlyOut}, {6.5f, &LevelFlow::LeaveClanWar}};
  if (wavesEnded != 12) return;
  MainScene::Instance()->SetupStateFinishGame(GameStateType::Victory);
  if (MainScene::Instance()->outcome() == GameStateType::Victory) Start(Follow(kWon));
}

// ---- the steps

void LevelFlow::FlyOut() { MainScene::Instance()->FlyOut(); }
void LevelFlow::ReportDeathAtBoss() { LevelNews::OnDiedAtBoss(); }
void LevelFlow::StopTime() { Time::SetScale(0); }
void LevelFlow::ShowWin() { ShowResult(popupWin); }
void LevelFlow::ShowLose() { ShowResult(popupLose); }
void LevelFlow::ShowClanWar() { popupClanWar->SetActive(true); }
void LevelFlow::FinishTutorial() { popupFinishTutorial->SetActive(true); }

void LevelFlow::Praise() {
  MainScene::Instance()->ClearSky();
  EffectList::Show(&EffectList::fxVictory, 1.5f);
  SoundManager::PlayGameWinText();
}

void LevelFlow::SaveBestWave() {
  int waves = PanelUITop::Instance()->numWaveEndlessPassed;
  if (waves > CacheGame::GetMaxWavesEndlessReached()) CacheGame::SetMaxWavesEndlessReached(waves);
}

void LevelFlow::CountPassedLevel() {
  if (std::exchange(passCounted_, true)) return;
  using enum GameContext::TypeItemDailyQuest;
  CacheGame::Count({PassLevelEasy, PassLevelHard});
}

void LevelFlow::OfferRevival() {
  popupRevival->SetActive(true);
  popupRevival->GetInChildren<PopupRevival>()->StartTimeRevival();
}

void LevelFlow::OfferBackup() {
  PopupManagerPelar::Instance()->ShowCallingBackUpPopup();
  AllPlayerManager::LocalPlayer()->usingAircraftBackup = true;
}
