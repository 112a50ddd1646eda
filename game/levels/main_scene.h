#pragma once
#include "engine/data/vec.h"
#include "engine/object/event.h"
#include "engine/time/clock.h"
#include "game/frame/game_context.h"
#include "game/frame/singleton.h"
#include "game/levels/waves/game_state_type.h"

class PanelSkillController;

// The state of the running level: what its ship, enemies and bosses share, where the play area lies, and whether the
// fight has ended. LevelFlow listens to it and shows the screens that follow.
class MainScene : public Singleton<MainScene> {
 public:
  bool gameStopping = false;  // paused
  bool gameFinished = false;  // no hit counts any more; a revival or a backup ship clears it
  bool bossDead = false;
  bool useRevival = false;  // the next PlayerDie call revives the ship instead of costing a life
  bool completeWithoutDying = true;
  bool revivalOffered = false;  // the revival popup is open
  bool activeSkillIsPlaying = false;
  bool playerReloading = false, playerStopMove = false;

  int numEnemyKilled = 0;    // by the player
  int totalEnemyCanDie = 0;  // those that died in any way
  int numUseRevival = 0;     // game overs so far
  int timePlayLevel = 0;     // seconds of real time, pauses included

  // The edges and two corners of the play area, by their local positions.
  Ref<SceneObject> posAnchorLeft, posAnchorRight, posAnchorTop, posAnchorBottom, posAnchorTopLeft, posAnchorBottomRight;
  Ref<PanelSkillController> skillControllerScript;
  // The clock of the player's craft and bullets, which keep their speed while a skill slows the world.
  Ref<Clock> clockPlayer;

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnFrame() override;

  // The rectangle between the two corner anchors, in which the player's weapons look for enemies.
  Rect PlayArea() const;
  void NoteObjPlayerChangeTime() {}

  bool MayPause() const;
  // Stops game time, or lets it run again.
  void SetStopped(bool stopped);

  // Ends the fight, unless it has ended already, and raises OnFinished. If it was decided before, that stands.
  void SetupStateFinishGame(GameStateType state);
  // The same without the event, for one who leaves the level by itself. Returns false if the fight was decided before.
  bool Stop(GameStateType state);
  // The fight is won, but its last enemy has yet to fall. Nothing takes the victory back. After a game over it counts
  // only if the fight goes on.
  void Win();
  // Resumes the fight after a game over, for a revival or a backup ship. A victory won meanwhile takes effect next.
  void GoOn();
  // Decided once, by whoever comes first: Playing until then. Only a revival or a backup ship takes a defeat back.
  GameStateType outcome() const { return outcome_; }
  Event<GameStateType> OnFinished;
  Event<> OnResumed;

  // Removes the enemies' shots and draws all coins to the ship.
  void ClearSky();
  // Calls ClearSky, and lets the winning ship fly off the screen.
  void FlyOut();

  FIELDS(posAnchorLeft, posAnchorRight, posAnchorTop, posAnchorBottom, posAnchorTopLeft, posAnchorBottomRight,
         skillControllerScript)

 private:
  Routine CountSeconds();

  GameStateType outcome_ = GameStateType::Playing;
  bool isWon_ = false;         // Win was called
  bool victoryWaits_ = false;  // the level has ended with a victory during a game over
};
