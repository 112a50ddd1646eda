#include "game/home/change_plane_show.h"

#include "engine/draw/tinted.h"
#include "game/state/cache_game.h"

COMPONENT(ChangePlaneShow)

void ChangePlaneShow::ChangePlaneShowInUI() {
  auto ship = AircraftTypeEnum(CacheGame::GetSpaceShipUserSelected());
  Get<Tinted>()->SetPicture(PictureOf(ship, CacheGame::GetSpaceShipRank(ship)));
}
