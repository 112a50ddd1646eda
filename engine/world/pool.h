#pragma once
#include <unordered_map>
#include <vector>

#include "engine/object/event.h"
#include "engine/object/template.h"

// What comes to an end by itself, such as particles. A pool takes an effect back once all of these on it have finished.
class Finishing {
 public:
  virtual bool Finished() const = 0;

 protected:
  ~Finishing() = default;
};

// A behaviour that wants to know when its object leaves its pool and when it goes back.
class Pooled {
 public:
  virtual void OnSpawned() {}    // active and in place
  virtual void OnDespawned() {}  // about to be deactivated

 protected:
  ~Pooled() = default;
};

// Objects kept for another life: enemies, effects, pick-ups, paths. Each scene has pools of its own, known by name and
// made when first asked for. Data can place one, as an object of that name, and say what lies ready in it.
class Pool : public Behaviour {
 public:
  // Missing only while the scene is torn down.
  static Ref<Pool> Named(Name name);

  // An active object of this template, used again when one lies ready. It stands at a place in the world, with the
  // template's scale, below the parent, or else below the pool.
  Ref<SceneObject> Take(const Template& from, Place place, Ref<SceneObject> parent = {});
  // The same; it comes back by itself when it has finished. Without anything that can finish it stays out.
  Ref<SceneObject> TakeEffect(const Template& from, Place place, Ref<SceneObject> parent = {});
  // Whether this object was taken from here and not given back yet.
  bool IsOut(Ref<SceneObject> object) const;
  // Deactivates it and hangs it below the pool, where it stood. What is not out of this pool is left alone.
  void GiveBack(Ref<SceneObject> object);
  // Makes sure that so many lie ready.
  void Preload(const Template& from, int count);

  Event<SceneObject&> onSpawned, onDespawned;

  void OnCreated() override;
  void OnLateFrame() override;

 private:
  struct Item {
    Ref<SceneObject> object;
    Template made;
    Vec2 scale;
    bool out = false, isEffect = false;
    std::vector<Ref<Finishing>> finishing;
  };
  struct Stock {
    Template what;
    int count = 1;
    FIELDS(what, count)
  };

  Item& Make(const Template& from);
  Item* FindOut(const Ref<SceneObject>& object);

  std::vector<Stock> preload;
  std::unordered_map<const SceneObject*, Item> items_;  // stays in place; an item whose object is gone is used again
  std::unordered_map<Template, std::vector<Ref<SceneObject>>> idle_;
  std::vector<Ref<SceneObject>> effects_;

  FIELDS(preload, onSpawned, onDespawned)
};
