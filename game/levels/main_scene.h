#pragma once
#include <optional>
#include <span>

#include "engine/data/vec.h"
#include "engine/time/clock.h"
#include "game/frame/game_context.h"
#include "game/frame/singleton.h"
#include "game/levels/waves/game_state_type.h"
#include "game/results/level_result.h"

class PanelSkillController;

// The running level: what its ship, enemies, bosses and popups share, where the play area lies, and what the player
// sees once it ends.
class MainScene : public Singleton<MainScene> {
 public:
  bool gameStopping = false;  // paused
  bool gameFinished = false;  // won, lost or stopped; a revival or a backup ship clears it
  bool bossDead = false;
  bool useRevival = false;  // the ship's next death call brings it back
  bool completeWithoutDying = true;
  bool activeSkillIsPlaying = false;
  bool playerReloading = false, playerStopMove = false;

  int numEnemyKilled = 0;    // by the player
  int totalEnemyCanDie = 0;  // those that died in any way
  int numUseRevival = 0;     // game overs so far
  int timePlayLevel = 0;     // seconds of real time, pauses included

  // The edges and two corners of the play area, by their local positions.
  Ref<SceneObject> posAnchorLeft, posAnchorRight, posAnchorTop, posAnchorBottom, posAnchorTopLeft, posAnchorBottomRight;
  Ref<PanelSkillController> skillControllerScript;
  Ref<SceneObject> popupPause, popupLose, popupWin, popupRevival, popupFinishTutorial, popupClanWar;
  // The pace of the player's craft and bullets, which keep theirs while a skill slows the world.
  Ref<Clock> clockPlayer;

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void OnPause(bool paused) override;
  void OnQuit() override;

  // Between the two corners: here the player's weapons look for enemies.
  Rect PlayArea() const;
  void NoteObjPlayerChangeTime() {}

  // Opens the pause popup, if the player may pause now. A match with others goes on behind it.
  void Pause();
  void Resume();

  // ---- the end of a level

  // What follows an end state. The first that fits counts; its steps come so many seconds of real time after it.
  struct Step {
    float after;
    void (MainScene::*what)();
  };
  struct Ending {
    std::optional<GameContext::ModeGamePlay> mode;  // none: any
    std::optional<GameStateType> state;
    bool (MainScene::*when)() const;  // none: always
    std::vector<Step> steps;
  };
  static std::span<const Ending> Endings();

  void SetupStateFinishGame(GameStateType state);
  // The ship is back after a game over: nothing of that is left, and what was won meanwhile counts now.
  void GoOn();
  // It is not: the level is lost.
  void ShowLose();

  // What the level brought. The first call records it, whatever happens to the popup that tells of it.
  const LevelResult& SettleVictory();
  // The level counts once, however the player leaves it. A pause sends no report to the server.
  void TallyFailure(bool reported = true);

  // Where the player goes from here: back to where this level is chosen, with its popup open or without.
  void Retry();
  void Leave();
  static bool LeadsToMap();
  void LeaveClanWar(bool won);
  // The only way out of a level: a second one is ignored while the first is under way.
  void LoadNewSceneFromMain(const std::string& sceneName);
  bool IsLeaving() const;
  static bool CanShowPopupRate();

  FIELDS(posAnchorLeft, posAnchorRight, posAnchorTop, posAnchorBottom, posAnchorTopLeft, posAnchorBottomRight,
         skillControllerScript, popupPause, popupLose, popupWin, popupRevival, popupFinishTutorial, popupClanWar)

 private:
  Routine CountSeconds();
  Routine Follow(const std::vector<Step>& steps);

  // Which ending it is.
  bool InTutorial() const { return GameContext::inSceneTutorial(); }
  bool IsFirstGameOver() const { return numUseRevival == 1; }
  bool MayCallBackup() const;

  // What an ending is made of.
  void FlyOut();
  void ClearSky();
  void Praise();
  void CountPassedLevel();
  void OfferRevival();
  void OfferBackup();
  Routine LoseWithoutBackup();
  void ReportDeathAtBoss();
  void StopTime();
  void ShowWin();
  // In place of the counts and buttons of the fight.
  void ShowResult(Ref<SceneObject> popup);
  void ShowClanWar();
  void EndCollection(int wavesEnded);
  void FinishTutorial();
  void LeaveClanWarWon() { LeaveClanWar(true); }
  void LeaveClanWarLost() { LeaveClanWar(false); }

  bool MayPause() const;
  void PressBack();

  bool readyClickBack = false;
  bool leaving_ = false;
  GameStateType end_ = GameStateType::Playing;  // how it ended
  bool victoryWaits_ = false;                   // won while a game over was open
  bool tallied_ = false;
  std::optional<LevelResult> victory_;
  RoutineHandle ending_;
};
