#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/object/event.h"

// A scene that is loading in the background: its file is read at once, and only the switch waits, for Release.
class SceneLoad {
 public:
  SceneLoad() = default;
  // From 0 to 0.9 while the scene is made ready, 1 once it is the active one.
  float progress() const;
  void Release();

  struct State;

 private:
  friend class Scenes;
  std::shared_ptr<State> state_;
};

// Scenes are files under content/scenes, loaded by name.
class Scenes {
 public:
  // Makes the data of scenes that have no file of their own.
  struct Maker {
    bool (*knows)(const std::string& name);
    Json (*make)(const std::string& name);
  };
  // In a .cpp file: static const bool known = Scenes::AddMaker(...);
  static bool AddMaker(Maker maker);

  static const std::string& ActiveName();
  static bool Exists(const std::string& name);

  // Replaces the active scene at the end of this frame.
  static void Load(const std::string& name);
  static SceneLoad LoadInBackground(const std::string& name);

  // Raised with the scene's name when all objects of a new scene are enabled, before their OnFirstFrame.
  static Event<std::string>& OnLoaded();

  // While a scene is torn down or the program quits, nothing new is made.
  static bool TearingDown();

  // ---- what all loaded scenes hold, in scene order; only active objects are found

  static Ref<SceneObject> Find(Name name);
  static Ref<SceneObject> FindWithTag(Name tag);
  static std::vector<Ref<SceneObject>> FindAllWithTag(Name tag);
  static std::vector<SceneObject*> Roots();
  // The first active behaviour of a type, base class or interface.
  template <class T>
  static Ref<T> FindFirst() {
    for (SceneObject* root : Roots()) {
      if (Ref<T> found = root->GetInChildren<T>()) return found;
    }
    return {};
  }
  template <class T>
  static std::vector<Ref<T>> FindAll(bool inactive = false) {
    std::vector<Ref<T>> found;
    for (SceneObject* root : Roots()) {
      for (Ref<T>& each : root->GetAll<T>(inactive)) found.push_back(each);
    }
    return found;
  }

 private:
  friend class Engine;
  static void Switch(const std::string& name, const Json& data);
  static bool SwitchIfDue();  // returns whether a new scene has begun
  static void Clear(std::vector<SceneObject*>& roots);
  static void Reset();
};
