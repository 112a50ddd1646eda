/*
 * Draws the wingmen's carrier toward a point half a unit below the ship, closing part of the gap
 * each frame. WingmanStartMove must find the ship first.
 */
#include "game/player/support/wingman_move.h"

#include "engine/time/time.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/player/support/wingman.h"

COMPONENT(WingmanMove)

void WingmanCarrier::FollowShip() {
  if (!playerTrans) return;
  Vec2 behind = playerTrans->position() - Vec2{0, 0.5f};
  // At speed 16 a frame of 0.02 seconds closes 0.32 of the gap. The cap of 1 keeps a long frame
  // from overshooting.
  SetPosition(Lerp(position(), behind, std::min(1.f, Time::Delta() * wingmanSpeed)));
}

void WingmanMove::WingmanStartMove() {
  auto playerInitIns = object().GetInParents<PlayerInit>();
  wingmanReadyMove = playerInitIns->LeftWingman() || playerInitIns->RightWingman();
  if (!wingmanReadyMove) return object().SetActive(false);
  playerTrans = &playerInitIns->Aircraft()->object();
  SetPosition(playerTrans->position());  // or they would sweep in from the middle of the screen
}

void WingmanMove::OnFrame() {
  if (wingmanReadyMove) FollowShip();
}
