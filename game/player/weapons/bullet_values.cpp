/*
 * Holds the damage of the player's bullets and sends them back to the pool when they touch certain
 * objects. ZelbBulletPlayer::SetPower hands power, picture and owner on to BulletPlayerValue. In
 * pair mode a power of 0 marks a partner's bullet and gives it another look.
 */
#include "game/player/weapons/bullet_values.h"

#include "engine/draw/trail.h"
#include "engine/world/collider.h"
#include "game/frame/mode_rules.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/weapons/targets.h"

COMPONENT(BulletPlayerValue)
COMPONENT(BulletItemValue)
COMPONENT(ZelbBulletPlayer)

void BulletValue::Despawn() { ZelbObjectPool::Instance()->ReleaseBullet(zelbBulletIns); }

void BulletValue::OnContact(Collider& other) {
  static const Name silk("Boss4SpiderSilk"), stone("BulletBoss7_Stone"), satellite("Boss10VeTinh");
  Name tag = other.tag();
  if (tag == silk || tag == stone || tag == satellite) Despawn();
}

void BulletPlayerValue::SetValueStart(const PictureName& spriteBullet, int powerBullet,
                                      Ref<PlayerInit> playerInitScript,
                                      TypeGunPlayerShotBulletHell typeGunPlayerShotBulletHell) {
  power = powerBullet;
  // The power must be stored first, because the look is chosen by it.
  if (ModeRules::Now().isPair) TellFromPartners();
  if (spriteBulletIns && spriteBullet) spriteBulletIns->picture = spriteBullet;
  gun_ = typeGunPlayerShotBulletHell;
  playerInitIns_ = playerInitScript;
}

void BulletPlayerValue::TellFromPartners() {
  // A bullet with power gets the default colour again, in case it last wore the partner's tint.
  Colour tint = power ? Colour() : c;
  if (spriteBulletIns) return spriteBulletIns->SetColour(tint);
  auto trail = Get<Trail>();
  if (!trail) return;
  // Entry 0 is for bullets that deal damage, entry 1 for the partner's; at() throws if the entry
  // is missing.
  trail->picture = AllPlayerManager::Instance()->listMaterial.at(power ? 0 : 1);
  if (auto first = object().child(0)) {
    if (auto sprite = first->Get<Sprite>()) sprite->SetColour(tint);
  }
}

void BulletPlayerValue::OnContactStay(Collider& other) { HitByLastingContact(other, power); }

void BulletItemValue::SetValueStart(int powerBullet) { power = ModeRules::Now().isPair ? 0 : powerBullet; }

void BulletItemValue::OnContact(Collider& other) {
  static const Name hazard("Hazzard");
  // The tags checked in the base differ from this one, so one contact releases the bullet at most
  // once.
  BulletValue::OnContact(other);
  if (other.tag() == hazard) Despawn();
}

void ZelbBulletPlayer::SetPower(const PictureName& spriteBullet, int power, Ref<PlayerInit> playerInitScript,
                                TypeGunPlayerShotBulletHell typeGunPlayerShotBulletHell) {
  if (!bulletPlayerValue) return;
  bulletPlayerValue->SetValueStart(spriteBullet, power, playerInitScript, typeGunPlayerShotBulletHell);
}
