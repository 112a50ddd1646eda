#include "engine/object/template.h"

#include <map>

#include "engine/data/content.h"
#include "engine/object/behaviour.h"
#include "engine/object/loader.h"
#include "engine/object/scene.h"
#include "engine/object/world.h"

struct Template::Data {
  std::string name;
  Json json;
  Ref<SceneObject> example;
};

namespace {

std::map<std::string, Template>& Loaded() {
  static std::map<std::string, Template> templates;
  return templates;
}

// Templates that data defines inline, keyed by their JSON text.
std::map<std::string, Template>& Written() {
  static std::map<std::string, Template> templates;
  return templates;
}

}  // namespace

void world::ForgetInlineTemplates() { Written().clear(); }

Template::Template(const std::string& name) {
  if (name.empty()) return;
  Template& loaded = Loaded()[name];
  if (!loaded) {
    auto data = std::make_shared<Data>();
    data->name = name;
    data->json = WithTemplate(*Content::ReadJson("templates/" + name + ".json"));
    loaded.data_ = data;
  }
  *this = loaded;
}

bool Template::Exists(const std::string& name) { return !Content::Find("templates/" + name + ".json").empty(); }

Template Template::FromData(Json data, std::string name) {
  Template made;
  made.data_ = std::make_shared<Data>(Data{std::move(name), WithTemplate(data), {}});
  return made;
}

Template Template::CopyOf(const SceneObject& object) {
  Json data = object.source_ ? *object.source_ : Json(Json::Object());
  data["name"] = object.name().str();
  data["active"] = true;
  return FromData(std::move(data), object.Path());
}

const std::string& Template::name() const {
  static const std::string none;
  return data_ ? data_->name : none;
}

void Template::ReadJson(const Json& json) {
  if (json.IsNull()) return void(*this = {});
  if (json.IsText()) return void(*this = Template(json.Text()));
  Template& written = Written()[json.Dump()];
  if (!written) written = FromData(json);
  *this = written;
}

Ref<SceneObject> Template::Example() const {
  if (!data_) return {};
  if (data_->example) return data_->example;
  Loader loader(data_->name);
  SceneObject* example = loader.Build({data_, &data_->json});
  example->roots_ = &world::examples;
  world::examples.push_back(example);
  loader.SetFields();
  loader.Take();
  return data_->example = example;
}

Ref<SceneObject> Template::Make(const Place* place, Ref<SceneObject> parent, bool asleep) const {
  if (!data_) throw MissingReference("template");
  if (Scenes::TearingDown()) return {};
  Loader loader(data_->name);
  SceneObject* object = loader.Build({data_, &data_->json});
  object->PutUnder(parent.Get());
  if (place) {
    object->SetPosition(place->position);
    object->SetAngle(place->angle);
  }
  loader.SetFields();
  loader.Take();
  if (asleep) object->active_ = false;
  object->FollowParentActivity();
  return object;
}

Ref<SceneObject> Instantiate(const Template& from, Ref<SceneObject> parent) { return from.Make(nullptr, parent); }

Ref<SceneObject> Instantiate(const Template& from, Place place, Ref<SceneObject> parent) {
  return from.Make(&place, parent);
}

Ref<SceneObject> InstantiateAsleep(const Template& from, Ref<SceneObject> parent) {
  return from.Make(nullptr, parent, true);
}
