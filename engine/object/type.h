#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/fields.h"

class Behaviour;
class Loader;
class SceneObject;

// An operation of a behaviour that data can call by name. Several arguments come as a list.
struct Operation {
  enum Argument { kNone, kValue, kText, kList };

  const char* name;
  Argument argument;
  void (*call)(Behaviour&, const Json& argument);

  // Parses the argument in the brackets of a call such as "Show(3)"; null when there is none.
  Json ArgumentIn(std::string_view called) const;
};

// A type-erased list of the fields that data can set on a behaviour.
struct FieldList {
  using Find = void (*)(const SceneObject&, const char* name, void* field);
  struct Entry {
    const char* name;
    void* field;
    void (*read)(const Json&, void* field);
    Find findPart;  // only for references
  };

  template <class Field>
  void operator()(const char* name, Field& field);

  std::vector<Entry> entries;
};

// Run-time information on a behaviour class: its name in data, its fields and operations, and which engine callbacks it
// overrides, so that the others cost nothing.
struct Type {
  enum Answers : uint32_t {
    kFirstFrame = 1,
    kFrame = 2,
    kLateFrame = 4,
    kStep = 8,
    kContact = 16,
    kContactStay = 32,
    kContactEnd = 64,
    kSeen = 128,
    kProgram = 256,
    kAnimation = 512,
    kDraw = 1024,
    kLayer = 2048,
    kParent = 4096,
  };

  std::string name;
  uint32_t answers = 0;
  Behaviour* (*make)() = nullptr;  // none for an abstract class
  void (*listFields)(Behaviour&, FieldList&) = nullptr;
  std::vector<Operation> operations;

  const Operation* FindOperation(std::string_view operation) const;
  // Sets the fields from data, and reports unknown or invalid ones.
  void SetFields(Behaviour& on, const Json& data, Loader& loader) const;

  // The type with this name in data, or nullptr.
  static const Type* Find(std::string_view name);

  template <class T>
  static const Type& Of() {
    static const Type type = Describe<T>();
    return type;
  }
  template <class T>
  static bool Register(std::string_view name) {
    return Add(name, Of<T>());
  }

 private:
  template <class T>
  static Type Describe();
  static bool Add(std::string_view name, const Type& type);
};

// Registers a behaviour class, so that data can name it. Put it in the class's .cpp file: COMPONENT(TargetGun)
#define COMPONENT(T) COMPONENT_COUNTED(T, __COUNTER__)
#define COMPONENT_COUNTED(T, number) COMPONENT_NAMED(T, number)
#define COMPONENT_NAMED(T, number) [[maybe_unused]] static const bool component_##number = Type::Register<T>(#T);

// Lists the operations that data may call: OPERATIONS(Shoot, Stop)
#define OPERATIONS(...)                       \
 public:                                      \
  template <class Self, class Visitor>        \
  static void EachOperation(Visitor& visit) { \
    FOR_EACH(VISIT_OPERATION, __VA_ARGS__)    \
  }
#define OPERATIONS_AND(Base, ...)              \
 public:                                       \
  template <class Self, class Visitor>         \
  static void EachOperation(Visitor& visit) {  \
    FOR_EACH(VISIT_OPERATION, __VA_ARGS__)     \
    Base::template EachOperation<Self>(visit); \
  }
#define VISIT_OPERATION(operation) visit.template Add<&Self::operation>(#operation);
