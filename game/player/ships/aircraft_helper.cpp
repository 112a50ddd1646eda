#include "game/player/ships/aircraft_helper.h"

#include <algorithm>

#include "engine/time/time.h"
#include "engine/world/collider.h"

COMPONENT(AircraftHelper)

static bool IsShip(const Collider& other) {
  static const Name player("player");
  return other.tag() == player;
}

void AircraftHelper::OnFirstFrame() {
  uISprite = Get<UISprite>();
  uISprite->SetFill(0);
}

void AircraftHelper::OnContact(Collider& other) { isCheck |= IsShip(other); }
void AircraftHelper::OnContactEnd(Collider& other) { isCheck &= !IsShip(other); }

void AircraftHelper::OnFrame() {
  timeCache = std::max(timeCache + (isCheck ? Time::Delta() : -Time::Delta()), 0.f);
  bool full = timeCache >= time;
  if (full) timeCache = 0, isCheck = false;
  uISprite->SetFill(timeCache / time);
  if (full) object().SetActive(false);
}
