#pragma once
#include "engine/data/vec.h"
#include "engine/time/clock.h"
#include "game/frame/singleton.h"

class PanelSkillController;

// The running level: what its ship, enemies, bosses and popups share, and where the play area lies.
class MainScene : public Singleton<MainScene> {
 public:
  bool gameStopping = false;  // paused
  bool gameFinished = false;  // won, lost or stopped; a revival clears it
  bool bossDead = false;
  bool useRevival = false;  // the ship's next death call brings it back
  bool completeWithoutDying = true;
  bool activeSkillIsPlaying = false;
  bool playerReloading = false, playerStopMove = false;

  int numEnemyKilled = 0;    // by the player
  int totalEnemyCanDie = 0;  // those that died in any way

  // The edges and two corners of the play area, by their local positions.
  Ref<SceneObject> posAnchorLeft, posAnchorRight, posAnchorTop, posAnchorBottom, posAnchorTopLeft, posAnchorBottomRight;
  Ref<PanelSkillController> skillControllerScript;
  Ref<SceneObject> popupLose, popupRevival;
  // The pace of the player's craft and bullets, which keep theirs while a skill slows the world.
  Ref<Clock> clockPlayer;

  void OnCreated() override;

  // Between the two corners: here the player's weapons look for enemies.
  Rect PlayArea() const;
  void NoteObjPlayerChangeTime() {}

  FIELDS(posAnchorLeft, posAnchorRight, posAnchorTop, posAnchorBottom, posAnchorTopLeft, posAnchorBottomRight,
         skillControllerScript, popupLose, popupRevival)
};
