/*
 * Lets pick-ups fly, reach the ship and return to their pool. An item is thrown on spawning and
 * falls until it touches "ItemCheck", then heads for the ship at growing speed. Touching
 * "BulletCheck" hands it to the player's state and despawns it.
 */
#include "game/samples/kit/items.h"

#include "engine/data/random.h"
#include "engine/draw/camera.h"
#include "engine/time/time.h"
#include "game/frame/const.h"
#include "game/frame/fu.h"
#include "game/frame/helper_halk.h"
#include "game/samples/kit/player_parts.h"

COMPONENT(Zorvik::DruItem)
COMPONENT(Zorvik::Demo::ItemDemo)

namespace Zorvik {

void DruItem::Despawn() { Pool::Named(Const::itemPoolName)->GiveBack(&object()); }

void DruItem::OnItemHitPlayer() {
  if (auto state = QuickAccess::Player::State()) state->PickUpItem(*this);
}

namespace Demo {

void ItemDemo::OnFirstFrame() {
  Rect view = Camera::MainView().Area();
  bottomLeft = view.low, topRight = view.high;
}

void ItemDemo::OnSpawned() {
  directV = true, goToPlayer = false;
  startVector = Fu::RotateVector2({0, Random::Between(force.x, force.y)}, Random::Between(angle.x, angle.y));
  startPosition = newPosition = position();
  startTime = Time::Now();
}

void ItemDemo::OnFrame() {
  auto ship = QuickAccess::Player::transform();
  if (goToPlayer && ship) {
    goToPlayerSpeed += 50 * Time::Delta();
    SetPosition(HelperHalk::MovedTowards(position(), ship->position(), goToPlayerSpeed * Time::Delta()));
  } else {
    Fall();
  }
  // The lower edge alone ends an item; above the view it is still on its way.
  if (position().y < bottomLeft.y - 1) Despawn();
}

void ItemDemo::Fall() {
  float way = directV ? startVector.x : -startVector.x, x = position().x;
  // Turns back just when it is outside and still moving outwards; otherwise it would flip in each
  // frame until it is inside again.
  if ((x > topRight.x && way > 0) || (x < bottomLeft.x && way < 0)) directV = !directV, way = -way;
  float t = timeScale * float(Time::Now() - startTime);
  newPosition.x += Time::Delta() * timeScale * way;
  // Height follows from the time since the launch, while x is summed up because its direction
  // changes. With a launch speed of 3 and t = 2 the item is 3 * 2 - 2 * 2 / 2 = 4 units up.
  newPosition.y = startPosition.y + startVector.y * t - g * t * t / 2;
  SetPosition(newPosition);
}

void ItemDemo::OnContact(Collider& other) {
  if (other.object().name() == "BulletCheck") {
    OnItemHitPlayer();
    Despawn();
  }
  OnContactStay(other);
}

// Once set it stays set, so an item that has noticed the ship keeps following when the contact
// ends.
void ItemDemo::OnContactStay(Collider& other) { goToPlayer |= other.object().name() == "ItemCheck"; }

}  // namespace Demo
}  // namespace Zorvik
