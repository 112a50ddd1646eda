#include "game/player/support/wingman_move.h"

#include "game/player/craft/player_init.h"
#include "game/player/support/wingman.h"

COMPONENT(WingmanMove)

void WingmanMove::WingmanStartMove() {
  auto player = object().GetInParents<PlayerInit>();
  wingmanReadyMove = player && (player->LeftWingman() || player->RightWingman());
  if (!wingmanReadyMove) object().SetActive(false);
}
