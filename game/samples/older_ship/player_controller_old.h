#pragma once
#include "engine/draw/sprite.h"
#include "engine/ui/tweens.h"
#include "engine/world/collider.h"
#include "game/frame/effect_list.h"
#include "game/frame/singleton.h"
#include "game/player/support/older_wingmen.h"
#include "game/player/weapons/secondary_guns.h"
#include "game/samples/older_ship/player_shoot.h"

// An older player ship, complete in itself. It needs a MainScene, a PanelUITop and the older loadout
// (GetDataShopToMain), but none of the craft of game/player.

// The ship's life: it flies in, loses lives, and flies off when the level is won.
class PlayerControllerOld : public Behaviour {
 public:
  void PlayerStart() { Start(FlyIn()); }
  // What hits the ship calls it.
  void PlayerDie();
  void PlayerWin() { Start(FlyOut()); }
  // Changes the count of lives, which is PanelUITop's.
  static void ChangeLife(int by);

  void OnFirstFrame() override;

  FIELDS(shieldObj, fx_Duoi, wingmanControllerIns, secondaryWeaponControllerIns, posFxVic)

 private:
  Routine FlyIn();
  Routine FlyOut();
  Routine Respawn();
  void GameOver();
  void SetVisible(bool visible);
  void RunSupport(bool run);
  void ShowAtMiddle(Ref<SceneObject> EffectList::*effect);

  Ref<SceneObject> shieldObj;
  Ref<SceneObject> fx_Duoi;  // the engine's flame
  Ref<WingmanController> wingmanControllerIns;
  Ref<SecondaryWeaponController> secondaryWeaponControllerIns;
  Vec2 posFxVic{0, 2};  // where the effects of the start and the victory are shown

  Ref<Sprite> spritePlayer;
  Ref<CircleCollider> collider2DIns;
  Ref<TweenAlpha> tweenAlphaDie;  // makes the ship blink
  Ref<PlayerShoot> playerShootIns;
};

// What the ship touches: enemies and their shots cost a life, pick-ups help.
class PlayerCollision : public Behaviour {
 public:
  void OnCreated() override;
  void OnContact(Collider& other) override;
  void PlayerTriggerItem(const std::string& type);

 private:
  friend struct OlderPickUp;
  Ref<PlayerShoot> playerShootIns;
  Ref<PlayerControllerOld> playerControllerIns;
};

// Drags the ship with the finger. It stands on a touch area that fills the screen.
class PlayerMove : public Singleton<PlayerMove> {
 public:
  Ref<SceneObject> planeUse;  // the ship

  void Press();
  void Drag();
  void Release();

  void OnFirstFrame() override;

  FIELDS(planeUse)
  OPERATIONS(Press, Drag, Release)

 private:
  static bool MayMove();
  static Vec2 PointerInWorld();

  float posMaxMoveLeft = 0, posMaxMoveRight = 0, posMaxMoveTop = 0, posMaxMoveBottom = 0;
  Vec2 curScreenPointStep1, curScreenPointStep2;  // the pointer in this frame and in the last one, in the world
  Vec2 offset;                                    // from the pointer to the ship
  bool held_ = false;                             // a finger drags the ship
};

// Chooses a pair of the older wingmen, by their kinds, where the saved game has none.
class OlderWingmenChoice : public Behaviour {
 public:
  int left = 0, right = 0;
  void OnCreated() override;
  FIELDS(left, right)
};
