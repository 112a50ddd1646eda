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

  // What stands in the brackets of a call such as "Show(3)"; null without any.
  Json ArgumentIn(std::string_view called) const;
};

// The fields of one behaviour, without their types: what data can set.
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

// What the engine knows of a class of behaviours: its name in data, its fields and operations, and which of the
// engine's calls it answers, so that objects which answer none cost nothing.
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
  // Sets what data gives. What it says of fields that don't exist or don't fit is reported.
  void SetFields(Behaviour& on, const Json& data, Loader& loader) const;

  // The type of this name in data; none when there is none.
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

// Lets data name a behaviour. Stands in its .cpp file: COMPONENT(TargetGun)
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
