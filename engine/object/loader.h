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
// one class is written "TargetGun#2". With "template" it starts from that template, and its own data is merged over
// that, children by name.
//
// All objects exist before any field is set, so fields may refer to any of them. An error is reported with file, object
// and field, and loading continues.
class Loader {
 public:
  explicit Loader(std::string file) : file_(std::move(file)) {}
  // Frees the objects that were built but never taken.
  ~Loader();

  // Builds an inactive tree. The caller then sets its fields, takes it, attaches it and activates it. The objects keep
  // a shared pointer to the data.
  SceneObject* Build(std::shared_ptr<const Json> data, SceneObject* parent = nullptr);
  std::vector<SceneObject*> Take() { return std::exchange(roots_, {}); }
  // Sets the fields of all that was built.
  void SetFields();

  void Report(const std::string& what);
  // Builds these objects for the content check, and passes them to its callback.
  static void Check(const std::string& file, const Json::List& objects,
                    const std::function<void(const std::string&)>& report,
                    const std::function<void(const std::vector<SceneObject*>&)>& look = nullptr);

  // Resolves an object name or path from data, relative to the object whose field is being set.
  static SceneObject& Resolve(std::string_view path);
  // Runs `read` with object names resolved relative to this object, for data that is read at run time.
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

// The data merged with its template.
Json WithTemplate(const Json& data);
