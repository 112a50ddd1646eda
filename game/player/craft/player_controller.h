#pragma once
#include <string>

#include "engine/object/behaviour.h"
#include "engine/object/event.h"

class Aircraft;
class PlayerInit;
struct Touch;

// Moves a player's ship: the fly-in, following the finger, the respawn after a hit, and the fly-out after a victory.
// The partner's ship goes where the match channel says.
class PlayerController : public Behaviour {
 public:
  float playerSpeed = 8;  // how fast the ship catches up with the finger; the levels set it high
  bool lerpMove = true;   // covers a fraction of the distance each frame, instead of playerSpeed units a second

  // Takes over the player's ship, which flies in, or is there at once when it is a backup ship.
  void SetAircraftTrans();
  void PlayerStartShoot();
  void PlayerStopShoot();
  // Handles a hit: costs a life, and respawns the ship if any are left. After a revival it only respawns. The partner's
  // hits come from the match channel (fromServer).
  void PlayerDie(bool fromServer);
  void PlayerWin() { Start(Leave()); }
  // Where the partner's ship is now.
  void PlayerCoOpMove(float x, float y);

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

  FIELDS(playerSpeed, lerpMove)
  OPERATIONS(PlayerStartShoot, PlayerStopShoot)

 private:
  Routine PlayerStart();
  Routine PlayerBackupInit();
  Routine Respawn();
  Routine Leave();
  void LoseLife();
  void ResumeAfterRevival();
  void GameOver();

  void SetSensitivity();
  void PlayerCampaignMove();
  const Touch* GetTouch(int fingerId) const;
  void RelativeMove(Vec2 mousePos);
  // Moves the ship, clamped to the play area.
  void MoveShipTo(Vec2 position);

  Ref<PlayerInit> playerInitIns;
  Ref<Aircraft> ship_;
  float speedSensitivity = 1;
  Vec2 lastMousePos;        // the finger position that the ship has caught up with
  int currentTouchId = -1;  // the finger followed; -1 is none
  bool flagPlayerCoopMove = false;
  Vec2 coopPosition_;
};
