#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/data/json.h"
#include "engine/object/object.h"

// Makes scene objects from data. An object in data has
//   name, tag, layer, active, at, turn, scale, template, children
// and under each other key the fields of a behaviour of that class: "TargetGun": { "delay": 2 }. A second behaviour of
// one class is written "TargetGun#2". With "template" it starts as that template; what it says itself comes on top,
// children by their names.
//
// All objects exist before any field is set, so fields may refer to any of them. What doesn't fit is reported with
// file, object and field, and the rest is made.
class Loader {
 public:
  explicit Loader(std::string file) : file_(std::move(file)) {}
  // Frees what was built and never put in place.
  ~Loader();

  // Makes an inactive tree; the caller sets its fields, then takes it, puts it in place and wakes it.
  // The objects share the data and keep it.
  SceneObject* Build(std::shared_ptr<const Json> data, SceneObject* parent = nullptr);
  std::vector<SceneObject*> Take() { return std::exchange(roots_, {}); }
  // Sets the fields of all that was built.
  void SetFields();

  void Report(const std::string& what);
  // Builds these objects once, for the check of content, and lets it look at them.
  static void Check(const std::string& file, const Json::List& objects,
                    const std::function<void(const std::string&)>& report,
                    const std::function<void(const std::vector<SceneObject*>&)>& look = nullptr);

  // The object that data means by a name, seen from the object whose field is being set.
  static SceneObject& Resolve(std::string_view path);
  // Reads data at run time whose names are meant as this object sees them.
  static void ReadFor(SceneObject& object, const std::function<void()>& read);

  std::string place;  // the object and behaviour being set, for reports
  // Where problems go; the log, unless content is being checked.
  std::function<void(const std::string& problem)> report;

 private:
  struct Pending {
    Behaviour* behaviour;
    std::shared_ptr<const Json> fields;
  };

  void AddBehaviour(SceneObject& object, const std::string& key, std::shared_ptr<const Json> fields);

  std::string file_;
  std::vector<SceneObject*> roots_;
  std::vector<Pending> pending_;
};

// The data with what its template says filled in.
Json WithTemplate(const Json& data);
