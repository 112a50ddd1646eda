#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/behaviour.h"

// A call that data binds: "gun:StartShotRoutine", "panel:Show(3)"; without an object it means its own, ":Shoot".
// The operation may name its class, ":TargetGun.Shoot", where two behaviours of an object share its name.
struct BoundCall {
  Ref<Behaviour> target;
  const Operation* operation = nullptr;
  Json argument;

  void ReadJson(const Json& json);
  // Passes the event's value when the call has no argument of its own and the operation takes one.
  void Run(const Json& value) const;
};

// An event that calls its handlers in the order in which they were added. Handlers may add and remove handlers during
// the call. A handler with an owner is removed when the owner is destroyed. In data an event is a list of bound calls.
template <class... Args>
class Event {
 public:
  using Handler = std::function<void(Args...)>;

  // Returns a number for Remove.
  int Add(Ref<Living> owner, Handler handler) { return Put({owner, true, std::move(handler), {}}); }
  int Add(Handler handler) { return Put({{}, false, std::move(handler), {}}); }
  // A method of a living object; Remove takes the same pair.
  template <class T, class Base>
  int Add(T* owner, void (Base::*method)(Args...)) {
    return Put({owner, true, [owner, method](Args... args) { (owner->*method)(args...); }, KeyOf(method)});
  }
  template <class T, class Base>
  int Add(WhileEnabled<T> owner, void (Base::*method)(Args...)) {
    return Add(owner, [self = &*owner, method](Args... args) { (self->*method)(args...); });
  }
  template <class T, class Base>
  void Remove(T* owner, void (Base::*method)(Args...)) {
    std::string key = KeyOf(method);
    RemoveIf([&](const Entry& entry) { return entry.owner == static_cast<Living*>(owner) && entry.method == key; },
             true);
  }
  void Remove(int number) {
    RemoveIf([&](const Entry& entry) { return entry.number == number; }, true);
  }
  // Removes the handlers that code added; calls bound by data stay.
  void RemoveAll() {
    RemoveIf([](const Entry& entry) { return !entry.fromData; }, false);
  }
  bool Empty() const {
    for (const auto& entry : entries_) {
      if (!entry->Gone()) return false;
    }
    return true;
  }

  void operator()(Args... args) {
    size_t count = entries_.size();  // handlers added during this call run from the next one
    ++calls_;
    struct End {
      Event& event;
      ~End() { event.Tidy(); }
    } end{*this};
    for (size_t i = 0; i < count && i < entries_.size(); ++i) {
      std::shared_ptr<Entry> entry = entries_[i];
      if (!entry->Gone()) Guarded("event", [&] { entry->handler(args...); });
    }
  }

  void ReadJson(const Json& json) {
    std::vector<BoundCall> calls(1);
    if (json.IsList())
      calls = FromJson<std::vector<BoundCall>>(json);
    else
      calls[0].ReadJson(json);
    for (BoundCall& call : calls) {
      Entry entry{call.target, true, [call](Args... args) { call.Run(ValueOf(args...)); }, {}};
      entry.fromData = true;
      Put(std::move(entry));
    }
  }

 private:
  struct Entry {
    Ref<Living> owner;
    bool owned;
    Handler handler;
    std::string method;
    int number = 0;
    bool removed = false, fromData = false;
    bool Gone() const { return removed || (owned && !owner); }
  };

  template <class Method>
  static std::string KeyOf(Method method) {
    return std::string(reinterpret_cast<const char*>(&method), sizeof method);
  }
  static Json ValueOf() { return {}; }
  template <class First, class... Rest>
  static Json ValueOf(const First& first, const Rest&...) {
    if constexpr (std::is_enum_v<First>)
      return int64_t(first);
    else if constexpr (std::is_arithmetic_v<First> || std::is_same_v<First, std::string>)
      return first;
    else
      return {};
  }
  int Put(Entry entry) {
    entry.number = ++lastNumber_;
    if (!calls_) Sweep();
    entries_.push_back(std::make_shared<Entry>(std::move(entry)));
    return lastNumber_;
  }
  template <class Test>
  void RemoveIf(Test test, bool onlyFirst) {
    for (auto& entry : entries_) {
      if (entry->removed || !test(*entry)) continue;
      entry->removed = true;
      if (onlyFirst) break;
    }
    if (!calls_) Sweep();
  }
  void Tidy() {
    if (!--calls_) Sweep();
  }
  void Sweep() {
    std::erase_if(entries_, [](const auto& entry) { return entry->Gone(); });
  }

  std::vector<std::shared_ptr<Entry>> entries_;
  int lastNumber_ = 0, calls_ = 0;
};
