#pragma once
#include <unordered_map>
#include <vector>

#include "engine/object/event.h"
#include "engine/object/template.h"

// The interface of behaviours that end by themselves, such as particles. A pool takes an effect back once all of these
// on it have finished.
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

// An object pool for enemies, effects, pick-ups and paths. Each scene has its own pools, known by name and created on
// first use. Data can place one, as an object of that name, and list what to preload.
class Pool : public Behaviour {
 public:
  // Missing only while the scene is torn down.
  static Ref<Pool> Named(Name name);

  // Returns an active object of this template, reusing an idle one if possible. It gets the given world position and
  // the template's scale, and becomes a child of `parent`, or else of the pool.
  Ref<SceneObject> Take(const Template& from, Place place, Ref<SceneObject> parent = {});
  // Like Take, but the object returns by itself when it has finished. One without a Finishing behaviour never returns.
  Ref<SceneObject> TakeEffect(const Template& from, Place place, Ref<SceneObject> parent = {});
  // Whether this object was taken from here and not given back yet.
  bool IsOut(Ref<SceneObject> object) const;
  // Deactivates the object and reparents it to the pool. Does nothing for an object that is not out of this pool.
  void GiveBack(Ref<SceneObject> object);
  // Makes sure that this many idle objects exist.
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
  // Addresses are stable; the entry of a destroyed object is reused.
  std::unordered_map<const SceneObject*, Item> items_;
  std::unordered_map<Template, std::vector<Ref<SceneObject>>> idle_;
  std::vector<Ref<SceneObject>> effects_;

  FIELDS(preload, onSpawned, onDespawned)
};
