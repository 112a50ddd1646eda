#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

class Json;

// Thrown by a call through an empty Ref, or one whose target was destroyed. The engine logs it and continues.
struct MissingReference : std::runtime_error {
  explicit MissingReference(const std::string& what) : runtime_error("call through a missing " + what) {}
  // Throws with the Ref's type in the message, taken from the compiler's spelling of the function name.
  [[noreturn]] static void ThrowIn(std::string_view function);
};

// The base of what a Ref can point to: scene objects and behaviours. Once it is destroyed, all its Refs read as
// missing.
class Living {
 public:
  Living();
  Living(const Living&) = delete;
  virtual ~Living();

  bool alive() const { return generations[index_] == generation_; }

 protected:
  void EndLife();

 private:
  static uint32_t* generations;  // one for each slot; incremented when the slot's object is destroyed
  uint32_t index_, generation_;

  template <class T>
  friend class Ref;
};

class SceneObject;

// A weak reference to a scene object or behaviour. When it is empty or its target is destroyed it reads as missing
// (false), and a call through it throws MissingReference.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) {
    if (!target) return;
    const Living* living;
    if constexpr (std::is_convertible_v<T*, const Living*>)
      living = target;
    else
      living = dynamic_cast<const Living*>(target);  // an interface of a behaviour
    if (!living || !living->alive()) return;
    target_ = target, index_ = living->index_, generation_ = living->generation_;
  }
  template <class U>
  requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
      : target_(other.target_), index_(other.index_), generation_(other.generation_) {}

  T* Get() const { return target_ && Living::generations[index_] == generation_ ? target_ : nullptr; }
  explicit operator bool() const { return Get(); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (T* target = Get()) return *target;
    MissingReference::ThrowIn(__PRETTY_FUNCTION__);
  }
  template <class U>
  friend bool operator==(const Ref& a, const Ref<U>& b) {
    return a.Get() == b.Get();
  }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

  // In data: the name, or path of names, of an object. The nearest match wins: below this object, then below its
  // parent, and so on.
  void ReadJson(const Json& json);

 private:
  T* target_ = nullptr;
  uint32_t index_ = 0, generation_ = 0;

  template <class U>
  friend class Ref;
};

// A list of references that skips destroyed targets. Entries may be added and removed during iteration.
template <class T>
class RefList {
 public:
  class Iterator {
   public:
    explicit Iterator(const RefList& list) : list_(list) { ++list.walks_, Skip(); }
    Iterator(const Iterator&) = delete;
    ~Iterator() { --list_.walks_; }
    T& operator*() const { return *list_.items_[i_]; }
    Iterator& operator++() { return ++i_, Skip(), *this; }
    bool operator==(std::default_sentinel_t) const { return i_ >= list_.items_.size(); }

   private:
    void Skip() {
      while (i_ < list_.items_.size() && !list_.items_[i_]) ++i_;
    }
    const RefList& list_;
    size_t i_ = 0;
  };

  RefList() = default;
  RefList(const RefList& other) : items_(other.items_) {}
  RefList& operator=(const RefList& other) { return items_ = other.items_, *this; }

  Iterator begin() const { return Iterator(*this); }
  std::default_sentinel_t end() const { return {}; }

  void Add(Ref<T> item) {
    if (!walks_ && items_.size() == items_.capacity()) std::erase_if(items_, [](const Ref<T>& each) { return !each; });
    if (item) items_.push_back(item);
  }
  // Removes the first entry of this target; says whether there was one.
  bool Remove(const T* item) {
    for (Ref<T>& each : items_) {
      if (item && each == item) return each = {}, true;
    }
    return false;
  }
  bool Contains(const T* item) const {
    for (T& each : *this) {
      if (&each == item) return true;
    }
    return false;
  }
  void Clear() { items_.clear(); }
  size_t Size() const {
    size_t count = 0;
    for (const Ref<T>& each : items_) count += bool(each);
    return count;
  }
  bool Empty() const { return begin() == end(); }
  // The n-th living entry, from 0; missing when there are fewer.
  Ref<T> At(size_t n) const {
    for (T& each : *this) {
      if (!n--) return &each;
    }
    return {};
  }

  void ReadJson(const Json& json);

 private:
  std::vector<Ref<T>> items_;  // dead entries stay until the list needs the room
  mutable int walks_ = 0;      // running iterations; entries must not move meanwhile
};
