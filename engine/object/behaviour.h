#pragma once
#include "engine/object/loader.h"
#include "engine/object/object.h"
#include "engine/object/type.h"
#include "engine/time/routine.h"

class Collider;
class Layer;
class Visual;

// Whatever is attached to a scene object: what it does, how it looks, what it touches. The engine calls the On...
// operations below; override the ones you need, in the public part of the class. An exception that leaves one of
// them is logged, and the game goes on.
class Behaviour : public Living {
 public:
  Behaviour();
  ~Behaviour() override;

  // Once, at the object's first activation, inside the call that activates it. Fields are set, parents in reach.
  virtual void OnCreated() {}
  // At every activation, inside the activating call.
  virtual void OnEnabled() {}
  // Once ever, before the first frame update and before it is first drawn, in the order of creation.
  virtual void OnFirstFrame() {}
  virtual void OnFrame() {}
  // After routines and tweens, before late updates: whatever moves or changes by itself takes its next step.
  virtual void OnAnimation() {}
  virtual void OnLateFrame() {}
  // Every 0.02 s of game time, before contacts are looked for.
  virtual void OnStep() {}
  // At every deactivation, inside the deactivating call.
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}
  // A collider of this very object touches another one: once, then at every later step, then when it has ended.
  virtual void OnContact(Collider& other) {}
  virtual void OnContactStay(Collider& other) {}
  virtual void OnContactEnd(Collider& other) {}
  // The object, or one above it, now hangs elsewhere in the tree.
  virtual void OnParentChanged() {}
  // Whether the camera sees any picture on this object or below it.
  virtual void OnSeen() {}
  virtual void OnUnseen() {}
  // The program goes to the background (true) or returns; it ends.
  virtual void OnPause(bool paused) {}
  virtual void OnQuit() {}

  SceneObject& object() const { return *object_; }
  const Type& type() const { return *type_; }

  // Its own switch. Routines go on while only this is off.
  bool enabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  // Switched on, on an object active in the tree.
  bool isActive() const { return awake_; }

  // Runs the routine at once up to its first wait; it ends with the deactivation of the object. On an inactive
  // object nothing starts, which is logged.
  RoutineHandle Start(Routine routine);
  void StopRoutines();

  // Calls an operation that the class lists in OPERATIONS.
  void Call(std::string_view operation, const Json& argument = {});

  // Shorthands for the object's own.
  Vec2 position() const { return object_->position(); }
  void SetPosition(Vec2 position) { object_->SetPosition(position); }
  Ref<SceneObject> parent() const { return object_->parent(); }
  template <class T>
  Ref<T> Get() const {
    return object_->Get<T>();
  }

 private:
  friend class SceneObject;
  friend class Engine;
  friend class Routines;

  // Wakes it up or lets it sleep, as its object and its own switch stand now.
  void Settle();
  void FallAsleep();
  void End();

  SceneObject* object_ = nullptr;
  const Type* type_ = nullptr;
  struct RoutineState* routines_ = nullptr;
  uint64_t serial_ = 0;     // the order of creation
  uint32_t places_[5] = {};  // in the engine's lists of whom to call, counted from 1
  bool enabled_ = true, created_ = false, awake_ = false, started_ = false, queued_ = false;
};

// Runs game code that the engine calls: an exception ends here, as an entry in the log.
template <class Action>
void Guarded(const char* what, Action&& action) {
  try {
    action();
  } catch (...) {
    ReportException(what);
  }
}

template <class T>
Ref<T> SceneObject::Add() {
  T* made = new T;
  Attach(*made, Type::Of<T>());
  return made;
}

template <class T>
T* SceneObject::Find() const {
  for (Behaviour* each : behaviours_) {
    if (T* found = dynamic_cast<T*>(each)) return found;
  }
  return nullptr;
}

template <class T>
void SceneObject::Collect(std::vector<Ref<T>>& found, bool inactive) const {
  if (!inactive && !activeInTree()) return;
  for (Behaviour* each : behaviours_) {
    if (T* match = dynamic_cast<T*>(each)) found.push_back(match);
  }
  for (SceneObject* child : children_) child->Collect(found, inactive);
}

template <class T>
Ref<T> SceneObject::GetInChildren(bool inactive) const {
  if (!inactive && !activeInTree()) return {};
  if (T* found = Find<T>()) return found;
  for (SceneObject* child : children_) {
    if (Ref<T> found = child->GetInChildren<T>(inactive)) return found;
  }
  return {};
}

namespace types {

template <class Argument>
Operation::Argument KindOf() {
  using Plain = std::decay_t<Argument>;
  if constexpr (std::is_same_v<Plain, bool>) return Operation::kBool;
  else if constexpr (std::is_integral_v<Plain> || std::is_enum_v<Plain>) return Operation::kWhole;
  else if constexpr (std::is_floating_point_v<Plain>) return Operation::kNumber;
  else return Operation::kText;
}

// A routine is started on its behaviour; any other result is dropped.
template <class T, class Run>
void Invoke(T& self, Run&& run) {
  if constexpr (std::is_same_v<decltype(run()), Routine>) self.Start(run());
  else run();
}

template <class T, class Result, class Class>
Operation Describe(const char* name, Result (Class::*method)()) {
  return {name, Operation::kNone, [method](Behaviour& on, const Json&) {
            T& self = static_cast<T&>(on);
            Invoke(self, [&] { return (self.*method)(); });
          }};
}

template <class T, class Result, class Class, class Argument>
Operation Describe(const char* name, Result (Class::*method)(Argument)) {
  return {name, KindOf<Argument>(), [method](Behaviour& on, const Json& json) {
            T& self = static_cast<T&>(on);
            auto argument = json.IsNull() ? std::decay_t<Argument>() : FromJson<std::decay_t<Argument>>(json);
            Invoke(self, [&] { return (self.*method)(argument); });
          }};
}

// Sets the fields that data gives; reports those that the type lacks.
void CheckFieldNames(const Json& data, const std::vector<const char*>& names, Loader& loader);
void SetField(Loader& loader, const char* name, const std::function<void()>& set);

template <class T>
struct TargetOf {};
template <class T>
struct TargetOf<Ref<T>> {
  using Type = T;
};

}  // namespace types

template <class T>
Type Type::Describe() {
  Type type;
  auto answer = [&](auto method, auto inherited, Answers bit) {
    if constexpr (!std::is_same_v<decltype(method), decltype(inherited)>) type.answers |= bit;
  };
  answer(&T::OnFirstFrame, &Behaviour::OnFirstFrame, kFirstFrame);
  answer(&T::OnFrame, &Behaviour::OnFrame, kFrame);
  answer(&T::OnAnimation, &Behaviour::OnAnimation, kAnimation);
  answer(&T::OnLateFrame, &Behaviour::OnLateFrame, kLateFrame);
  answer(&T::OnStep, &Behaviour::OnStep, kStep);
  answer(&T::OnContact, &Behaviour::OnContact, kContact);
  answer(&T::OnContactStay, &Behaviour::OnContactStay, kContactStay);
  answer(&T::OnContactEnd, &Behaviour::OnContactEnd, kContactEnd);
  answer(&T::OnParentChanged, &Behaviour::OnParentChanged, kParent);
  answer(&T::OnSeen, &Behaviour::OnSeen, kSeen);
  answer(&T::OnUnseen, &Behaviour::OnUnseen, kSeen);
  answer(&T::OnPause, &Behaviour::OnPause, kProgram);
  answer(&T::OnQuit, &Behaviour::OnQuit, kProgram);
  if constexpr (std::is_base_of_v<Visual, T>) type.answers |= Type::kDraw;
  if constexpr (std::is_base_of_v<Layer, T>) type.answers |= Type::kLayer;
  if constexpr (std::is_default_constructible_v<T>) {
    type.make = [] { return static_cast<Behaviour*>(new T); };
  }
  if constexpr (fields::Listed<T>) {
    type.setFields = [](Behaviour& on, const Json& data, Loader& loader) {
      T& self = static_cast<T&>(on);
      std::vector<const char*> names;
      T::EachField(self, [&]<class Field>(const char* name, Field& field) {
        names.push_back(name);
        if (const Json* value = data.Find(name)) {
          types::SetField(loader, name, [&] { ReadJson(*value, field); });
        } else if constexpr (requires { typename types::TargetOf<Field>::Type; }) {
          if (!field) field = on.object().template FindPart<typename types::TargetOf<Field>::Type>(name);
        }
      });
      types::CheckFieldNames(data, names, loader);
    };
  }
  if constexpr (requires { T::template EachOperation<T>([](auto...) {}); }) {
    T::template EachOperation<T>(
        [&](const char* name, auto method) { type.operations.push_back(types::Describe<T>(name, method)); });
  }
  return type;
}

template <class T>
void Ref<T>::ReadJson(const Json& json) {
  if (json.IsNull()) return void(*this = {});
  SceneObject& object = Loader::Resolve(json.Text());
  if constexpr (std::is_same_v<T, SceneObject>) {
    *this = &object;
  } else {
    *this = object.Get<T>();
    if (!*this) throw DataError('"' + json.Text() + "\" lacks the behaviour that belongs here");
  }
}

template <class T>
void RefList<T>::ReadJson(const Json& json) {
  Clear();
  for (const Json& item : json.Items()) Add(FromJson<Ref<T>>(item));
}
