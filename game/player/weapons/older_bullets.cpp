/*
 * Gives bullets their power from the shop data and restarts their growth on each use. The bullet
 * type picks a row of kKinds, which tells OnCreated where the pooled ZelbBullet is and
 * SetValueStart which power to take. SetValueStart runs whenever the bullet is enabled, so a
 * reused bullet picks up the present value.
 */
#include "game/player/weapons/older_bullets.h"

#include "engine/world/collider.h"
#include "game/player/craft/get_data_shop_to_main.h"

COMPONENT(BulletPlayerScale)
COMPONENT(BulletPlayerController)

static void Grow(Ref<TweenScale> tween) {
  if (tween) tween->Restart();
}

void BulletPlayerScale::OnEnabled() {
  // A tween set in the scene wins; otherwise the one on the same object is used.
  if (!tweenScaleBullet) tweenScaleBullet = Get<TweenScale>();
  Grow(tweenScaleBullet);
}

namespace {

using Shop = GetDataShopToMain;

// For each bullet type: where its pooled object is relative to this behaviour, which power it uses, and whether it
// grows.
struct Kind {
  enum { kParent, kSelf, kNone } bullet;
  // Null leaves the bullet's own power field as it is.
  int Shop::*power;
  bool grows = false;
};

// Indexed by TypeBullet, so the rows must keep the order of that enum: WindSlash has value 3 and
// takes the fourth row.
constexpr Kind kKinds[] = {
    {Kind::kParent, &Shop::mainWeaponPower},
    {Kind::kSelf, &Shop::missilePower},
    {Kind::kNone, nullptr},
    {Kind::kParent, &Shop::windSlashPower, true},
    {Kind::kParent, &Shop::powerWingman1Galting},
    {Kind::kParent, &Shop::powerWingman2AutoGalting},
    {Kind::kParent, &Shop::secondaryWeaponPower},
    {Kind::kParent, &Shop::secondaryWeaponPower},
    {Kind::kParent, &Shop::powerWingman4DouleGalting},
    {Kind::kSelf, &Shop::powerWingman5HomingMissile},
    {Kind::kParent, &Shop::secondaryWeaponPower, true},
    {Kind::kParent, &Shop::mainWeaponPower, true},
};

}  // namespace

void BulletPlayerController::OnCreated() {
  const Kind& kind = kKinds[size_t(typeBullet)];
  if (kind.bullet == Kind::kSelf) zelbBulletIns = Get<ZelbBullet>();
  if (kind.bullet == Kind::kParent && parent()) zelbBulletIns = parent()->Get<ZelbBullet>();
  if (kind.grows && !scaleWindSlash) scaleWindSlash = Get<TweenScale>();
}

void BulletPlayerController::SetValueStart() {
  const Kind& kind = kKinds[size_t(typeBullet)];
  if (kind.power) power = (*Shop::Instance()).*kind.power;
  if (kind.grows) Grow(scaleWindSlash);
}

void BulletPlayerController::Despawn() { ZelbObjectPool::Instance()->ReleaseBullet(zelbBulletIns); }

void BulletPlayerController::OnContact(Collider& other) {
  static const Name silk("Boss4SpiderSilk");
  if (other.tag() == silk) Despawn();
}
