#pragma once
#include "engine/data/vec.h"
#include "engine/object/messages.h"
#include "engine/time/routine.h"
#include "engine/object/behaviour.h"

class Aircraft;
class PlayerInit;

// Flies a player's ship: in at the start, then under the finger, back after a hit, out in triumph. The partner's ship
// goes where the match channel says.
class PlayerController : public Behaviour {
 public:
  float playerSpeed = 8;  // how soon the ship makes up for the finger's way; our levels want it at once
  bool lerpMove = true;   // a share of the way in each frame, else up to playerSpeed units a second

  // Takes over the player's ship, which flies in, or is there at once when it is a backup ship.
  void SetAircraftTrans();
  void PlayerStartShoot();
  void PlayerStopShoot();
  // A hit: the ship goes, and comes back if it has lives left. After a revival it only comes back. The partner's hits
  // come from the match channel (fromServer).
  void PlayerDie(bool fromServer);
  void PlayerWin();

  // Where the partner's ship is now.
  void PlayerCoOpMove(float x, float y);
  // The partner was hit.
  void PlayerCoopDie(int life);

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

  FIELDS(playerSpeed, lerpMove)
  OPERATIONS(PlayerStartShoot, PlayerStopShoot)

 private:
  Routine PlayerStart();
  Routine PlayerBackupInit();
  Routine Respawn(bool fromServer);
  Routine Leave();
  void GameOver(bool fromServer);

  void OnChangeSpeedSensitivity(const Message& message);
  void PlayerCampaignMove();
  void RelativeMove(Vec2 mousePos, float step);
  // Within the play area.
  void MoveShipTo(Vec2 position);

  Ref<PlayerInit> playerInitIns;
  Ref<Aircraft> aircraft_;
  float speedSensitivity = 1;
  Vec2 lastMousePos;
  int currentTouchId = -1;
  bool flagPlayerCoopMove = false;
  Vec2 coopPosition_;
};
