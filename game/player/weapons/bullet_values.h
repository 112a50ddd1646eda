#pragma once
#include "engine/draw/sprite.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/player/gun_kinds.h"

class PlayerInit;

// The damage of a player's bullet: enemy hit boxes read its power.
class BulletValue : public Behaviour {
 public:
  int power = 0;

  // Back to the pool.
  void Despawn();

  void OnCreated() override { zelbBulletIns = Get<ZelbBullet>(); }
  void OnContact(Collider& other) override;

  FIELDS(power)

 protected:
  Ref<ZelbBullet> zelbBulletIns;
};

// The damage of a bullet of the ship, a wingman or the wing.
class BulletPlayerValue : public BulletValue {
 public:
  Ref<Sprite> spriteBulletIns;  // its picture; missing where it never changes
  Colour c{1, 1, 1, 0.5f};      // tints the partner's bullets, which deal no damage here

  void SetValueStart(const PictureName& spriteBullet, int powerBullet, Ref<PlayerInit> playerInitScript,
                     TypeGunPlayerShotBulletHell typeGunPlayerShotBulletHell);
  Ref<PlayerInit> PlayerInitIns() const { return playerInitIns_; }
  TypeGunPlayerShotBulletHell TypeGunPlayerShotBulletHellInBullet() const { return gun_; }

  // A bullet that stays inside an enemy damages it at every step.
  void OnContactStay(Collider& other) override;

  FIELDS_AND(BulletValue, spriteBulletIns, c)

 private:
  void TellFromPartners();

  Ref<PlayerInit> playerInitIns_;
  TypeGunPlayerShotBulletHell gun_ = TypeGunPlayerShotBulletHell::None;
};

// The damage of a bullet of an item gun.
class BulletItemValue : public BulletValue {
 public:
  void SetValueStart(int power);
  void OnContact(Collider& other) override;
};

// The bullet of every gun of the player.
class ZelbBulletPlayer : public ZelbBullet {
 public:
  Ref<BulletPlayerValue> bulletPlayerValue;  // missing where power and picture never change

  void SetPower(const PictureName& spriteBullet, int power, Ref<PlayerInit> playerInitScript,
                TypeGunPlayerShotBulletHell typeGunPlayerShotBulletHell);

  FIELDS(bulletPlayerValue)
};
