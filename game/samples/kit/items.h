#pragma once
#include <string>

#include "engine/world/collider.h"
#include "engine/world/pool.h"

namespace Zorvik {

enum class ItemType { Star, PowerUp, Weapon };

// A pick-up of the kit's player. What it does follows from its object's name: see DruPlayerState::PickUpItem.
class DruItem : public Behaviour {
 public:
  std::string itemName, description;
  ItemType itemType = ItemType::Star;
  int value = 1;

  virtual void Despawn();
  virtual void OnItemHitPlayer();

  FIELDS(itemName, description, itemType, value)
  OPERATIONS(Despawn)
};

namespace Demo {

// An item that is thrown up, bounces off the sides and falls, until it comes near the ship.
class ItemDemo : public DruItem, public Pooled {
 public:
  Vec2 force;  // the least and the greatest launch speed
  Vec2 angle;  // the least and the greatest launch angle, from straight up
  float timeScale = 2;
  float goToPlayerSpeed = 10;  // grows while it flies to the ship

  void OnFirstFrame() override;
  void OnSpawned() override;
  void OnContact(Collider& other) override;
  void OnContactStay(Collider& other) override;
  void OnFrame() override;

  FIELDS_AND(DruItem, force, angle, timeScale, goToPlayerSpeed)

 private:
  static constexpr float g = 1;

  void Fall();

  Vec2 startVector, startPosition, newPosition, bottomLeft, topRight;
  double startTime = 0;
  bool directV = true;  // false once it has bounced back
  bool goToPlayer = false;
};

}  // namespace Demo
}  // namespace Zorvik
