/*
 * Keeps objects for reuse, with a record of each in items_ and a stack of idle ones per template
 * in idle_. Take pops or makes an object, places it, marks it out and activates it; GiveBack
 * undoes this and pushes it back. TakeEffect also lists the object in effects_, which OnLateFrame
 * goes through to return what has finished. Notices run other code that may destroy or return the
 * object, so its state is tested again after each.
 */
#include "engine/world/pool.h"

#include "engine/object/each.h"
#include "engine/object/scene.h"

COMPONENT(Pool)

namespace {

std::unordered_map<Name, Ref<Pool>> pools;

// Pooled does not derive from Behaviour, so the dynamic_cast looks across to it in the behaviour's
// full type; behaviours without it are skipped.
void Tell(SceneObject& object, void (Pooled::*notice)()) {
  ForEach(object.behaviours(), [&](Behaviour& behaviour) {
    if (auto* pooled = dynamic_cast<Pooled*>(&behaviour)) {
      Guarded(behaviour.type().name.c_str(), [&] { (pooled->*notice)(); });
    }
    return object.alive();
  });
}

}  // namespace

Ref<Pool> Pool::Named(Name name) {
  // The reference stays valid while OnCreated writes to the same map, since an unordered_map does
  // not move its elements when it grows.
  Ref<Pool>& known = pools[name];
  if (known) return known;
  for (Ref<Pool>& each : Scenes::FindAll<Pool>(true)) {
    if (each->object().name() == name) return known = each;
  }
  if (Ref<SceneObject> made = SceneObject::Make(name)) known = made->Add<Pool>();
  return known;
}

void Pool::OnCreated() {
  pools[object().name()] = this;
  for (const Stock& stock : preload) Preload(stock.what, stock.count);
}

// Makes an object that stays inactive until it is first taken.
Pool::Item& Pool::Make(const Template& from) {
  Ref<SceneObject> made = InstantiateAsleep(from, &object());
  // A new object may have the address of a destroyed one. Assigning the whole item then clears the
  // old `out`, `isEffect` and `finishing`.
  Item& item = items_[made.Get()];
  item = {made, from, made->localScale()};
  return item;
}

Ref<SceneObject> Pool::Take(const Template& from, Place place, Ref<SceneObject> parent) {
  if (Scenes::TearingDown()) return {};
  auto& idle = idle_[from];
  while (!idle.empty() && !idle.back()) idle.pop_back();
  // The most recently returned object is reused first. Make adds nothing to idle_, so the second
  // test of `idle.empty()` still tells whether there is one to pop.
  Item& item = idle.empty() ? Make(from) : items_[idle.back().Get()];
  if (!idle.empty()) idle.pop_back();
  Ref<SceneObject> taken = item.object;
  taken->SetParent(parent ? parent : &object(), false);
  taken->SetLocalScale(item.scale);
  taken->SetPosition(place.position);
  taken->SetAngle(place.angle);
  // Set before activation, so that a GiveBack during it or during the notices takes effect; the
  // IsOut tests then skip the remaining notices.
  item.out = true;
  taken->SetActive(true);
  if (IsOut(taken)) Tell(*taken, &Pooled::OnSpawned);
  if (IsOut(taken)) onSpawned(*taken);
  return taken;
}

Ref<SceneObject> Pool::TakeEffect(const Template& from, Place place, Ref<SceneObject> parent) {
  Ref<SceneObject> taken = Take(from, place, parent);
  Item* item = FindOut(taken);
  if (!item) return taken;
  // Looked up once and kept in the item for later uses of the same object.
  if (item->finishing.empty()) item->finishing = taken->GetAll<Finishing>(true);
  item->isEffect = true;
  effects_.push_back(taken);
  return taken;
}

void Pool::OnLateFrame() {
  // True also for an effect that is no longer out, which only drops it from the list. A destroyed
  // Finishing behaviour counts as finished.
  auto over = [this](const Ref<SceneObject>& effect) {
    Item* item = FindOut(effect);
    if (!item || !item->isEffect) return true;
    for (const Ref<Finishing>& each : item->finishing) {
      if (each && !each->Finished()) return false;
    }
    return !item->finishing.empty();
  };
  for (size_t i = 0; i < effects_.size();) {
    if (!over(effects_[i])) {
      ++i;
      continue;
    }
    // Copied and erased first, because GiveBack erases from effects_ too. The index stays, as the
    // next effect has moved into this place.
    Ref<SceneObject> effect = effects_[i];
    effects_.erase(effects_.begin() + ptrdiff_t(i));
    GiveBack(effect);
  }
}

Pool::Item* Pool::FindOut(const Ref<SceneObject>& object) {
  auto found = items_.find(object.Get());
  return found != items_.end() && found->second.out && found->second.object ? &found->second : nullptr;
}

bool Pool::IsOut(Ref<SceneObject> object) const { return const_cast<Pool*>(this)->FindOut(object); }

void Pool::GiveBack(Ref<SceneObject> given) {
  Item* item = FindOut(given);
  if (!item) return;
  // Cleared before the notices, so that a second GiveBack from one of them returns at once.
  item->out = false;
  if (std::exchange(item->isEffect, false)) std::erase(effects_, given);
  // Copied because a notice may destroy the object, after which its item can be reused for
  // another.
  Template made = item->made;
  Tell(*given, &Pooled::OnDespawned);
  if (given) onDespawned(*given);
  if (given) given->SetActive(false);
  if (!given) return;
  given->SetParent(&object());
  // Comes last, so that a Take from within a notice cannot get an object that is still on its way
  // back.
  idle_[made].push_back(given);
}

void Pool::Preload(const Template& from, int count) {
  auto& idle = idle_[from];
  // Destroyed objects must not count. With a count of 5 and three entries, one of them destroyed,
  // two remain and three are made.
  std::erase_if(idle, [](const Ref<SceneObject>& each) { return !each; });
  while (int(idle.size()) < count) idle.push_back(Make(from).object);
}
