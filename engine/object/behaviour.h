#pragma once
#include <memory>
#include <tuple>

#include "engine/object/loader.h"
#include "engine/object/object.h"
#include "engine/object/statics.h"
#include "engine/object/type.h"
#include "engine/time/routine.h"

class Collider;
class Layer;
class Visual;

// A component of a scene object: its logic, its picture, its collider. The engine calls the On... callbacks below;
// override the ones you need, in the public part of the class. An exception that escapes a callback is logged, and the
// game goes on.
class Behaviour : public Living {
 public:
  Behaviour();
  ~Behaviour() override;

  // Once, at the object's first activation, inside the call that activates it. Fields are set and parents exist.
  virtual void OnCreated() {}
  // At every activation, inside the activating call.
  virtual void OnEnabled() {}
  // Once ever, before the first frame update and before it is first drawn, in the order of creation.
  virtual void OnFirstFrame() {}
  virtual void OnFrame() {}
  // Each frame, after routines and tweens and before OnLateFrame. Animators and particles advance here.
  virtual void OnAnimation() {}
  virtual void OnLateFrame() {}
  // Every 0.02 s of game time, before contacts are looked for.
  virtual void OnStep() {}
  // At every deactivation, inside the deactivating call.
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}
  // A collider on this object (not on a child) touches another: once at the start, at every later step, and at the end.
  virtual void OnContact(Collider& other) {}
  virtual void OnContactStay(Collider& other) {}
  virtual void OnContactEnd(Collider& other) {}
  // The object or one of its ancestors got a new parent.
  virtual void OnParentChanged() {}
  // A visual on this object or its descendants came on screen, or the last one left it.
  virtual void OnSeen() {}
  virtual void OnUnseen() {}
  // OnPause: the program goes to the background (true) or returns (false). OnQuit: it is about to end.
  virtual void OnPause(bool paused) {}
  virtual void OnQuit() {}

  SceneObject& object() const { return *object_; }
  const Type& type() const { return *type_; }

  // The component's own switch. Disabling only the component does not stop its routines.
  bool enabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  // Whether it is enabled and its object is active in the tree.
  bool isActive() const { return awake_; }

  // Lives until this behaviour is next disabled; missing while it is disabled. See WhileEnabled.
  Ref<Living> enabledPeriod();

  // Runs the routine at once up to its first wait; it ends with the deactivation of the object. On an inactive
  // object nothing starts, which is logged.
  RoutineHandle Start(Routine routine);
  void StopRoutines();

  // Calls an operation that the class lists in OPERATIONS.
  void Call(std::string_view operation, const Json& argument = {});

  // Shorthands for the object's methods.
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

  // Calls OnEnabled or OnDisabled if the object's active state and the component's switch now require it.
  void Settle();
  void FallAsleep();
  void End();

  SceneObject* object_ = nullptr;
  const Type* type_ = nullptr;
  struct RoutineState* routines_ = nullptr;
  std::unique_ptr<Living> enabledPeriod_;
  uint64_t serial_ = 0;      // the order of creation
  uint32_t places_[5] = {};  // indexes in the engine's call lists, from 1; 0 when not listed
  bool enabled_ = true, created_ = false, awake_ = false, started_ = false, queued_ = false, dying_ = false;
};

// An owner for listeners that are removed when the behaviour is disabled. Add them in OnEnabled; they need no removal:
//
//   Messages::Listen(EventName::Shop::MyShop, WhileEnabled(this), &ShopPage::Refresh);
//   LevelManager::OnNextWave.Add(WhileEnabled(this), [this](int wave) { Show(wave); });
template <class T>
class WhileEnabled {
 public:
  explicit WhileEnabled(T* behaviour) : behaviour_(behaviour) {}
  operator Ref<Living>() const { return behaviour_->enabledPeriod(); }
  T& operator*() const { return *behaviour_; }

 private:
  T* behaviour_;
};

// Runs game code for the engine: an exception is caught here and logged.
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

template <class Method>
struct Signature;
template <class Result, class Class>
struct Signature<Result (Class::*)()> {
  using Returned = Result;
  static constexpr Operation::Argument kArgument = Operation::kNone;
};
template <class Result, class Class, class Argument>
struct Signature<Result (Class::*)(Argument)> {
  using Returned = Result;
  using Taken = std::decay_t<Argument>;
  static constexpr Operation::Argument kArgument =
      std::is_arithmetic_v<Taken> || std::is_enum_v<Taken> ? Operation::kValue : Operation::kText;
};
template <class Result, class Class, class... Arguments>
requires(sizeof...(Arguments) > 1) struct Signature<Result (Class::*)(Arguments...)> {
  using Returned = Result;
  using Taken = std::tuple<std::decay_t<Arguments>...>;
  static constexpr Operation::Argument kArgument = Operation::kList;
};

template <class Taken>
Taken ReadList(const Json::List& items) {
  if (items.size() != std::tuple_size_v<Taken>) {
    throw DataError("expected " + std::to_string(std::tuple_size_v<Taken>) + " arguments");
  }
  Taken taken;
  std::apply([item = items.begin()](auto&... each) mutable { (ReadJson(*item++, each), ...); }, taken);
  return taken;
}

// If the operation returns a routine, it is started on its behaviour; any other result is dropped.
template <class T, auto kMethod>
void Call(Behaviour& on, const Json& json) {
  using Its = Signature<decltype(kMethod)>;
  T& self = static_cast<T&>(on);
  auto run = [&]() -> typename Its::Returned {
    if constexpr (Its::kArgument == Operation::kNone)
      return (self.*kMethod)();
    else if constexpr (Its::kArgument == Operation::kList)
      return std::apply([&](const auto&... each) { return (self.*kMethod)(each...); },
                        ReadList<typename Its::Taken>(json.Items()));
    else
      return (self.*kMethod)(json.IsNull() ? typename Its::Taken() : FromJson<typename Its::Taken>(json));
  };
  if constexpr (std::is_same_v<typename Its::Returned, Routine>)
    on.Start(run());
  else
    run();
}

template <class T>
struct Operations {
  std::vector<Operation>& list;
  template <auto kMethod>
  void Add(const char* name) {
    list.push_back({name, Signature<decltype(kMethod)>::kArgument, Call<T, kMethod>});
  }
};

template <class Field>
void Read(const Json& json, void* field) {
  ReadJson(json, *static_cast<Field*>(field));
}

// A reference field that data leaves out is bound to the descendant with the field's name.
template <class T>
void FindPart(const SceneObject& object, const char* name, Ref<T>* field) {
  if (!*field) *field = object.FindPart<T>(name);
}

template <class Field>
struct PartFinder {
  static constexpr FieldList::Find kFind = nullptr;
};
template <class T>
struct PartFinder<Ref<T>> {
  static constexpr FieldList::Find kFind = [](const SceneObject& object, const char* name, void* field) {
    FindPart(object, name, static_cast<Ref<T>*>(field));
  };
};

}  // namespace types

template <class Field>
void FieldList::operator()(const char* name, Field& field) {
  entries.push_back({name, &field, types::Read<Field>, types::PartFinder<Field>::kFind});
}

template <class T>
Type Type::Describe() {
  Type type;
  auto answer = [&](bool answers, Answers bit) {
    if (answers) type.answers |= bit;
  };
#define ANSWERS(call) !std::is_same_v<decltype(&T::call), decltype(&Behaviour::call)>
  answer(ANSWERS(OnFirstFrame), kFirstFrame);
  answer(ANSWERS(OnFrame), kFrame);
  answer(ANSWERS(OnAnimation), kAnimation);
  answer(ANSWERS(OnLateFrame), kLateFrame);
  answer(ANSWERS(OnStep), kStep);
  answer(ANSWERS(OnContact), kContact);
  answer(ANSWERS(OnContactStay), kContactStay);
  answer(ANSWERS(OnContactEnd), kContactEnd);
  answer(ANSWERS(OnParentChanged), kParent);
  answer(ANSWERS(OnSeen) || ANSWERS(OnUnseen), kSeen);
  answer(ANSWERS(OnPause) || ANSWERS(OnQuit), kProgram);
#undef ANSWERS
  answer(std::is_base_of_v<Visual, T>, kDraw);
  answer(std::is_base_of_v<Layer, T>, kLayer);
  if constexpr (std::is_default_constructible_v<T>) type.make = []() -> Behaviour* { return new T; };
  if constexpr (fields::Listed<T>) {
    type.listFields = [](Behaviour& on, FieldList& list) { T::EachField(static_cast<T&>(on), list); };
  }
  if constexpr (requires(types::Operations<T> & list) { T::template EachOperation<T>(list); }) {
    types::Operations<T> list{type.operations};
    T::template EachOperation<T>(list);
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
