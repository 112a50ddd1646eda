// Behaviours of the older hangar that layouts may still name. No screen of the game uses them.

#include "engine/object/behaviour.h"

// Holds the animated previews of wingmen and weapons.
class PopupSelectItemAnimations : public Behaviour {
 public:
  void HideAllAnimations() {
    for (auto* list : {&leftWingmanAnimations, &rightWingmanAnimations, &weaponAnimation}) {
      for (Ref<SceneObject>& preview : *list) preview->SetActive(false);
    }
  }

 private:
  std::vector<Ref<SceneObject>> leftWingmanAnimations, rightWingmanAnimations, weaponAnimation;

  FIELDS(leftWingmanAnimations, rightWingmanAnimations, weaponAnimation)
  OPERATIONS(HideAllAnimations)
};

// Marks the popup of a try-out; it has no logic.
class PopupTryPlane : public Behaviour {};

COMPONENT(PopupSelectItemAnimations)
COMPONENT(PopupTryPlane)
