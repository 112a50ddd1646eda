#pragma once
#include <memory>
#include <string>

#include "engine/data/json.h"
#include "engine/object/object.h"

// Where to put something in the world.
struct Place {
  Vec2 position;
  float angle = 0;
};

// A blueprint for scene objects: a file under content/templates, known by its name ("bullets/red"), or an object's own
// data. Pools use a template as their key.
class Template {
 public:
  Template() = default;
  // Throws DataError when there is no such file.
  Template(const std::string& name);
  Template(const char* name) : Template(std::string(name)) {}
  static bool Exists(const std::string& name);
  static Template FromData(Json data, std::string name = "data");
  static Template CopyOf(const SceneObject& object);

  explicit operator bool() const { return data_ != nullptr; }
  bool operator==(const Template&) const = default;
  const std::string& name() const;
  const void* id() const { return data_.get(); }

  // A shared instance that is never activated, for reading the template's field values.
  Ref<SceneObject> Example() const;

  // Either a name or the template's data written inline; equal data gives the same template.
  void ReadJson(const Json& json);

 private:
  friend Ref<SceneObject> Instantiate(const Template&, Ref<SceneObject>);
  friend Ref<SceneObject> Instantiate(const Template&, Place, Ref<SceneObject>);
  friend Ref<SceneObject> InstantiateAsleep(const Template&, Ref<SceneObject>);
  struct Data;
  Ref<SceneObject> Make(const Place* place, Ref<SceneObject> parent, bool asleep = false) const;

  std::shared_ptr<Data> data_;
};

template <>
struct std::hash<Template> {
  size_t operator()(const Template& made) const { return std::hash<const void*>()(made.id()); }
};

// Creates an object. OnCreated and OnEnabled run before this returns. Without a place it keeps the local position from
// its data; a given place is in world space. While a scene is torn down nothing is created.
Ref<SceneObject> Instantiate(const Template& from, Ref<SceneObject> parent = {});
Ref<SceneObject> Instantiate(const Template& from, Place place, Ref<SceneObject> parent = {});
// Like Instantiate, but the object stays inactive, and OnCreated waits for its first activation.
Ref<SceneObject> InstantiateAsleep(const Template& from, Ref<SceneObject> parent = {});
