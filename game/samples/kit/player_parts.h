#pragma once
#include "engine/object/event.h"
#include "engine/time/tween.h"
#include "game/frame/extension_methods.h"

namespace Zorvik {

class DruItem;

enum class MoveMode {
  Touch,     // the ship flies to the finger
  Relative,  // the ship follows the finger's movement
};

// The four parts of the kit's player, as its items, HUD and enemies know them.

class APlayerAttack : public Behaviour {
 public:
  virtual bool LockShot() const = 0;  // whether the guns are silent
  virtual void SetLockShot(bool lock) = 0;
  virtual int BulletLevel() const { return bulletLevel_; }
  virtual void SetBulletLevel(int level) { onBulletLevelChange(level - std::exchange(bulletLevel_, level)); }
  virtual void UseSkill(const std::string& skillName) { onUseSkill(skillName); }

  Event<int> onBulletLevelChange;  // by how much
  Event<std::string> onUseSkill;

  FIELDS(onBulletLevelChange, onUseSkill)
  OPERATIONS(UseSkill)

 private:
  int bulletLevel_ = 1;
};

class APlayerHealth : public Behaviour {
 public:
  virtual int CurrentHP() const { return currentHP_; }
  virtual void SetCurrentHP(int points) { onCurrentHPChange(points - std::exchange(currentHP_, points)); }
  virtual void Respawn() {}

  int maxHP = 0;
  bool playerCanTakeDamage = true;
  int armor = 0;                 // for subclasses
  Event<int> onCurrentHPChange;  // by how much

  FIELDS(maxHP, armor, onCurrentHPChange)

 private:
  int currentHP_ = 0;
};

class APlayerMove : public Behaviour {
 public:
  using Action = ExtensionMethods::Action;

  virtual bool LockMove() const { return lockMove_; }
  virtual void SetLockMove(bool lock) {
    lockMove_ = lock;
    onLockMoveChange();
  }
  // Flies the ship to a place by itself, from where it is or from another place.
  virtual Tween AutoMove(Vec2 start, Vec2 destination, float t, Action onComplete = {}) {
    SetPosition(start);
    return AutoMove(destination, t, std::move(onComplete));
  }
  virtual Tween AutoMove(Vec2 destination, float t, Action onComplete = {}) = 0;

  float speed = 0;
  MoveMode moveMode = MoveMode::Touch;
  Event<> onLockMoveChange;

  FIELDS(speed, moveMode, onLockMoveChange)

 private:
  bool lockMove_ = false;
};

class APlayerState : public Behaviour {
 public:
  virtual void PickUpItem(DruItem& item) { onPickUpItem(item); }
  virtual int Star() const { return star_; }
  virtual void SetStar(int stars) { onAddStar(stars - std::exchange(star_, stars)); }
  // Protects the ship for so many seconds.
  virtual void SetShieldActive(float activeTime) = 0;

  float itemActiveTime = 0;  // seconds
  Event<DruItem&> onPickUpItem;
  Event<int> onAddStar;  // how many more

  FIELDS(itemActiveTime, onAddStar)

 private:
  int star_ = 0;
};

namespace QuickAccess {

// The scene's player and its parts, wherever they are below it; missing when there is none.
struct Player {
  static constexpr const char* playerTag = "Player";

  static Ref<SceneObject> transform();
  static Ref<APlayerAttack> Attack() { return Part(attack); }
  static Ref<APlayerMove> Move() { return Part(move); }
  static Ref<APlayerState> State() { return Part(state); }
  static Ref<APlayerHealth> Health() { return Part(health); }

 private:
  template <class T>
  static Ref<T> Part(Ref<T>& cached) {
    if (!cached && transform()) cached = transform()->GetInChildren<T>(true);
    return cached;
  }

  static inline Ref<SceneObject> player;
  static inline Ref<APlayerAttack> attack;
  static inline Ref<APlayerMove> move;
  static inline Ref<APlayerState> state;
  static inline Ref<APlayerHealth> health;
};

}  // namespace QuickAccess
}  // namespace Zorvik
