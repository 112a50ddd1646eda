#pragma once
#include <optional>
#include <span>

#include "game/frame/singleton.h"
#include "game/levels/waves/game_state_type.h"
#include "game/results/level_result.h"

// The screens around a running level: the pause, the back key, the popups that follow its end (level_endings.cpp) and
// the way to the next scene. It sits beside MainScene, which holds the state of the fight.
class LevelFlow : public Singleton<LevelFlow> {
 public:
  Ref<SceneObject> popupPause, popupLose, popupWin, popupRevival, popupFinishTutorial, popupClanWar;
  FIELDS(popupPause, popupLose, popupWin, popupRevival, popupFinishTutorial, popupClanWar)

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnPause(bool paused) override;
  void OnQuit() override;

  // Opens the pause popup, if the player may pause now. A match with others goes on behind it.
  void Pause();
  void Resume();

  // Opens the defeat popup.
  void ShowLose();
  // Whether the popup of the victory or the defeat is open.
  bool ShowsResult() const;
  // Whether the player is in a level whose result isn't on the screen yet. Nothing may call them away from there.
  static bool IsFighting() { return Instance() && !Instance()->ShowsResult(); }
  // The result of the won level. The first call saves it, whatever happens to the popup that shows it; later calls add
  // what was picked up since.
  const LevelResult& SettleVictory();
  // Counts the level as failed, once, however the player leaves it. Leaving from the pause sends the server no report.
  void TallyFailure(bool reported = true);

  // Both return to the scene where this level is chosen; Retry has its popup opened there.
  void Retry();
  void Leave();
  static bool LeadsToMap();
  void LeaveClanWar();
  // The only way out of a level: a second call is ignored while the first is under way.
  void LoadNewSceneFromMain(const std::string& sceneName);
  bool IsLeaving() const;

 private:
  // A step of an ending, so many seconds of real time after the fight has ended.
  struct Step {
    float after;
    void (LevelFlow::*what)();
  };
  // What follows the end of a fight. The first row that fits is played.
  struct Ending {
    std::optional<GameContext::ModeGamePlay> mode;  // none: any
    std::optional<GameStateType> state;
    bool (*when)();  // none: always
    std::vector<Step> steps;
  };
  static std::span<const Ending> Endings();
  void PlayEnding(GameStateType state);
  Routine Follow(const std::vector<Step>& steps);

  // The steps of endings.
  void FlyOut();
  void Praise();
  void CountPassedLevel();
  void SaveBestWave();
  void OfferRevival();
  void OfferBackup();
  void ReportDeathAtBoss();
  void StopTime();
  void ShowWin();
  void ShowClanWar();
  void FinishTutorial();
  void EndCollection(int wavesEnded);

  void PressBack();
  Routine PauseOnceAllowed();

  bool leaving_ = false;
  bool tallied_ = false, passCounted_ = false;
  std::optional<LevelResult> victory_;
  RoutineHandle ending_;
};
