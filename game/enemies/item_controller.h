#pragma once
#include <string>

#include "engine/object/behaviour.h"

class Aircraft;

// A pick-up: it falls, and grants its kind's reward when the ship touches it. Coins near the ship fly to it.
class ItemController : public Behaviour {
 public:
  enum class TypeItem { Item, Coin };

  TypeItem typeItem_Coin = TypeItem::Item;
  std::string typeItem;
  float speed = -2;  // the initial vertical speed; positive is up
  bool goToPlayer = false;

  void OnEnabled() override { SetMove(); }
  void OnContact(Collider& other) override;
  void OnFrame() override;

  void SetMove();
  // Flies to this place first; the pull towards the ship waits until it is there.
  void ThrowTo(Vec2 place) { throw_ = Start(Throw(place)); }
  // Back to its pool.
  void Despawn();
  // Grants the reward. The ship calls Despawn afterwards.
  void PlayerTriggerItem(Aircraft& ship);

  FIELDS(typeItem_Coin, typeItem, speed)

 private:
  Routine Throw(Vec2 place);

  RoutineHandle throw_;
  float goToPlayerSpeed = 5;
  Ref<SceneObject> playerIns;
};
