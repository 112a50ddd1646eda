#pragma once
#include "engine/object/behaviour.h"
#include "engine/object/scene.h"

namespace Zorvik {

// A behaviour of which a scene has one, reachable from everywhere: class MainScene : public Singleton<MainScene>.
// It lives and dies with its scene. A subclass with a creation step of its own overrides RegisterInstance and calls
// this one first.
template <class T>
class Singleton : public Behaviour {
 public:
  // The scene's instance; missing when it has none. Nothing is created.
  static Ref<T> Instance() {
    if (!instance) instance = Scenes::FindFirst<T>();
    return instance;
  }

  void OnCreated() override { RegisterInstance(); }

 protected:
  virtual void RegisterInstance() { instance = static_cast<T*>(this); }

 private:
  static inline Ref<T> instance;
};

// Another name for Singleton, which the wave and level classes use.
template <class T>
using DruSingleton = Singleton<T>;

// A singleton that lasts for the whole run. The first instance survives all scene changes, later copies destroy
// themselves, and Instance creates one if there is none.
template <class T>
class PersistentSingleton : public Behaviour {
 public:
  static Ref<T> Instance() {
    if (!instance) instance = Scenes::FindFirst<T>();
    if (!instance) {
      if (Ref<SceneObject> made = SceneObject::Make(Type::Of<T>().name)) instance = made->template Add<T>();
    }
    return instance;
  }

  void OnCreated() override { RegisterInstance(); }

 protected:
  virtual void RegisterInstance() {
    if (instance && instance != static_cast<T*>(this)) return object().Destroy();
    instance = static_cast<T*>(this);  // already set if Instance was called before this OnCreated
    object().KeepAcrossScenes();
    _enabled = true;
  }

  bool _enabled = false;

 private:
  static inline Ref<T> instance;
};

}  // namespace Zorvik

using Zorvik::DruSingleton;
using Zorvik::PersistentSingleton;
using Zorvik::Singleton;
