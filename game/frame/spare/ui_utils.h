#pragma once
#include "engine/object/each.h"
#include "engine/ui/button.h"
#include "engine/ui/tweens.h"

namespace Vemlo {

// Helpers for screens: making templates, playing the tweens that data has placed, and listening to elements.
class UIUtils {
 public:
  // An object from content/templates, named after the last part of its path.
  static Ref<SceneObject> LoadPrefab(const std::string& path, bool active, bool keepAcrossScenes);

  // Also returns the object's behaviour of type T in `component`.
  template <class T>
  static Ref<SceneObject> LoadPrefab(Ref<T>& component, const std::string& path, bool active, bool keepAcrossScenes) {
    Ref<SceneObject> made = Make(path, keepAcrossScenes);
    component = made->Get<T>();
    made->SetLocalScale(1);
    made->SetActive(active);
    return made;
  }
  // Loads a screen below the UI root, or at the same scale in a scene without one.
  template <class T>
  static Ref<SceneObject> LoadUIPrefab(Ref<T>& component, const std::string& path, bool active, bool keepAcrossScenes) {
    Ref<SceneObject> made = Make(path, keepAcrossScenes);
    component = made->Get<T>();
    PutOnScreen(*made);
    made->SetActive(active);
    return made;
  }

  // Starts all tween components of a type on an object.
  template <class T>
  static void StartTween(SceneObject& object) {
    Play<T>(object, true);
  }
  template <class T>
  static void RevertTween(SceneObject& object) {
    Play<T>(object, false);
  }

  // Defines a pair of functions that register and unregister a listener's method for a widget's event.
#define LISTENER(Element, Register, UnRegister, Argument, event)                           \
  template <class T>                                                                       \
  static void Register(Ref<Element> element, T* listener, void (T::*method)(Argument)) {   \
    element->event.Add(listener, method);                                                  \
  }                                                                                        \
  template <class T>                                                                       \
  static void UnRegister(Ref<Element> element, T* listener, void (T::*method)(Argument)) { \
    element->event.Remove(listener, method);                                               \
  }
  LISTENER(Button, RegisterButtonListener, UnRegisterButtonListener, , onClick)
  LISTENER(Toggle, RegisterTongleListener, UnRegisterTongleListener, bool, onChange)
  LISTENER(TouchArea, RegisterEventTriggerListener, UnRegisterEventTriggerListener, , onPress)
  LISTENER(Tweener, RegisterTweenFinishListener, UnRegisterTweenFinishListener, , onFinished)
#undef LISTENER
  static void UnRegisterAllButtonListener(Ref<Button> button) { button->onClick.RemoveAll(); }

 private:
  static Ref<SceneObject> Make(const std::string& path, bool keepAcrossScenes);
  static void PutOnScreen(SceneObject& object);

  template <class T>
  static void Play(SceneObject& object, bool forward) {
    ForEach(object.behaviours(), [forward](Behaviour& each) {
      if (auto* tween = dynamic_cast<T*>(&each)) tween->Play(forward);
    });
  }
};

}  // namespace Vemlo

using Vemlo::UIUtils;
