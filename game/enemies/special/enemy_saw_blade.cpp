/*
 * Moves an enemy that switches between drifting and chasing. StartFindPlayerAction drifts while
 * Prey returns nothing and otherwise awaits FollowTarget, which gives control back once Prey finds
 * no ship; the drift then goes on in the direction last faced.
 */
#include "game/enemies/special/enemy_saw_blade.h"

#include "engine/time/time.h"
#include "engine/world/path_mover.h"
#include "game/frame/helper_halk.h"
#include "game/player/ships/aircraft.h"

COMPONENT(EnemyAction_308LuoiCua)

Routine EnemyAction_308LuoiCua::StartFindPlayerAction() {
  co_await Seconds(1);
  Get<PathMover>()->Stop();
  while (true) {
    if (Prey()) co_await FollowTarget();
    SetPosition(position() - object().up() * (Time::Delta() * normalSpeed));
    co_await NextFrame();
  }
}

Routine EnemyAction_308LuoiCua::FollowTarget() {
  animEnemy->SetTrigger("isAttack1");
  float speedAdd = 1;
  while (Ref<SceneObject> ship = Prey()) {
    // With normalSpeed 2.5 a chase reaches 2.5 * 2.2 = 5.5 units per second after one second; each
    // new chase starts from 1 again.
    speedAdd += Time::Delta() * 1.2f;
    SetPosition(HelperHalk::MovedTowards(position(), ship->position(), Time::Delta() * normalSpeed * speedAdd));
    if (Vec2 way = ship->position() - position(); way != Vec2{}) object().SetAngle(AngleOf(way) + 180);
    co_await NextFrame();
  }
  animEnemy->SetTrigger("isIdle");
}

Ref<SceneObject> EnemyAction_308LuoiCua::Prey() {
  constexpr float kRange = 3;
  Ref<SceneObject> ship = playerTrans.Find();
  if (!ship || Distance(ship->position(), position()) >= kRange) return {};
  auto aircraft = ship->Get<Aircraft>();
  return aircraft && aircraft->aircraftIsReloading ? nullptr : ship;
}
