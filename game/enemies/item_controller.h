#pragma once
#include <string>

#include "engine/object/behaviour.h"

class Aircraft;

// Something to collect: it falls, and is worth what its kind says once the ship touches it. Coins fly to the ship by
// themselves as soon as they are near it.
class ItemController : public Behaviour {
 public:
  enum class TypeItem { Item, Coin };

  TypeItem typeItem_Coin = TypeItem::Item;
  std::string typeItem;
  float speed = -2;  // upwards, when it appears
  bool goToPlayer = false;

  void OnEnabled() override { SetMove(); }
  void OnContact(Collider& other) override;
  void OnFrame() override;

  void SetMove();
  // Back to its pool.
  void Despawn();
  // Gives the ship what it is worth. The ship calls Despawn afterwards.
  void PlayerTriggerItem(Aircraft& ship);

  FIELDS(typeItem_Coin, typeItem, speed)

 private:
  float goToPlayerSpeed = 5;
  Ref<SceneObject> playerIns;
};
