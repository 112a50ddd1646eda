#pragma once
#include <string>

#include "engine/object/behaviour.h"
#include "engine/object/event.h"

class Aircraft;
class PlayerInit;
struct Touch;

// Flies a player's ship: in at the start, then under the finger, back after a hit, out in triumph. The partner's ship
// goes where the match channel says.
class PlayerController : public Behaviour {
 public:
  float playerSpeed = 8;  // how soon the ship makes up for the finger's way; our levels want it at once
  bool lerpMove = true;   // a share of the way in each frame, else up to playerSpeed units a second

  // The local player lost a life in the wave of this name.
  static inline Event<const std::string&> OnUserDead;

  // Takes over the player's ship, which flies in, or is there at once when it is a backup ship.
  void SetAircraftTrans();
  void PlayerStartShoot();
  void PlayerStopShoot();
  // A hit: the ship goes, and comes back if it has lives left. After a revival it only comes back. The partner's hits
  // come from the match channel (fromServer).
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
  void GameOver(bool fromServer);

  void SetSensitivity();
  void PlayerCampaignMove();
  const Touch* GetTouch(int fingerId) const;
  void RelativeMove(Vec2 mousePos);
  // As near as the play area allows.
  void MoveShipTo(Vec2 position);

  Ref<PlayerInit> playerInitIns;
  Ref<Aircraft> ship_;
  float speedSensitivity = 1;
  Vec2 lastMousePos;        // the point that the ship follows, as the finger was when the ship had caught up
  int currentTouchId = -1;  // the finger followed; -1 is none
  bool flagPlayerCoopMove = false;
  Vec2 coopPosition_;

  STATICS(OnUserDead)
};
