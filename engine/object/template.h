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

// A thing that can be made many times: a file under content/templates, known by its name ("bullets/red"), or a copy of
// an object as its data describes it. Two templates are equal when they are the same thing; pools go by that.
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

  // A made, never active example, for reading what its behaviours say.
  Ref<SceneObject> Example() const;

  // A name, or at once what would stand in the file; the same data is the same template.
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

// Makes an object. Its behaviours are created and enabled before this returns. Without a place it keeps the one of its
// data, within the parent; with a place it stands there in the world. While a scene is torn down nothing is made.
Ref<SceneObject> Instantiate(const Template& from, Ref<SceneObject> parent = {});
Ref<SceneObject> Instantiate(const Template& from, Place place, Ref<SceneObject> parent = {});
// The same, not active yet: nothing on it is created before someone activates it.
Ref<SceneObject> InstantiateAsleep(const Template& from, Ref<SceneObject> parent = {});
