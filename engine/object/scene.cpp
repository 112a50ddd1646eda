#include "engine/object/scene.h"

#include "engine/data/content.h"
#include "engine/device/log.h"
#include "engine/draw/pages.h"
#include "engine/draw/preload.h"
#include "engine/object/behaviour.h"
#include "engine/object/engine.h"
#include "engine/object/loader.h"
#include "engine/object/world.h"

std::vector<SceneObject*> world::roots, world::kept, world::examples;

struct SceneLoad::State {
  std::string name;
  std::shared_ptr<const Json> data;
  bool released = false, done = false;
};

namespace {

std::string activeName;
std::shared_ptr<SceneLoad::State> loading;
bool tearingDown = false;
Event<std::string> onLoaded;

std::vector<Scenes::Maker>& Makers() {
  static std::vector<Scenes::Maker> makers;
  return makers;
}

std::string FileOf(const std::string& name) { return "scenes/" + name + ".json"; }

const Scenes::Maker* MakerOf(const std::string& name) {
  for (const Scenes::Maker& each : Makers()) {
    if (each.knows(name)) return &each;
  }
  return nullptr;
}

std::shared_ptr<const Json> ReadScene(const std::string& name) {
  if (!Content::Find(FileOf(name)).empty()) return Content::ReadJson(FileOf(name));
  const Scenes::Maker* maker = MakerOf(name);
  if (!maker) throw DataError("there is no scene " + name);
  return std::make_shared<const Json>(maker->make(name));
}

template <class Test>
void Walk(const std::vector<SceneObject*>& objects, Test test) {
  for (SceneObject* object : objects) {
    if (!object->activeInTree()) continue;
    if (!test(*object)) return;
    Walk(object->children(), test);
  }
}

}  // namespace

float SceneLoad::progress() const { return !state_ ? 0 : state_->done ? 1 : state_->data ? 0.9f : 0; }

void SceneLoad::Release() {
  if (state_) state_->released = true;
}

const std::string& Scenes::ActiveName() { return activeName; }
bool Scenes::AddMaker(Maker maker) {
  Makers().push_back(std::move(maker));
  return true;
}

bool Scenes::Exists(const std::string& name) { return !Content::Find(FileOf(name)).empty() || MakerOf(name); }
Event<std::string>& Scenes::OnLoaded() { return onLoaded; }
bool Scenes::TearingDown() { return tearingDown || Engine::Quitting(); }

void Scenes::Load(const std::string& name) { LoadInBackground(name).Release(); }

SceneLoad Scenes::LoadInBackground(const std::string& name) {
  SceneLoad load;
  load.state_ = std::make_shared<SceneLoad::State>();
  load.state_->name = name;
  loading = load.state_;
  return load;
}

// Reads the scene at once, and switches as soon as that is allowed.
bool Scenes::SwitchIfDue() {
  std::shared_ptr<SceneLoad::State> load = loading;
  if (!load) return false;
  try {
    if (!load->data) load->data = ReadScene(load->name);
  } catch (const DataError& error) {
    Log::Error(error.what());
    loading.reset();
    return false;
  }
  if (!load->released) return false;
  loading.reset();
  load->done = true;
  Switch(load->name, *load->data);
  return true;
}

void Scenes::Clear(std::vector<SceneObject*>& roots) {
  tearingDown = true;
  while (!roots.empty()) roots.back()->Destroy();
  tearingDown = false;
}

void Scenes::Switch(const std::string& name, const Json& data) {
  Clear(world::roots);
  Clear(world::examples);
  world::ForgetInlineTemplates();
  activeName = name;
  Pages::BeginScene();
  Loader loader("scenes/" + name);
  std::vector<Ref<SceneObject>> objects;
  for (const Json& each : data["objects"].Items()) {
    SceneObject* object = loader.Build(std::make_shared<const Json>(each));
    object->PutUnder(nullptr);
    objects.push_back(object);
  }
  loader.SetFields();
  loader.Take();
  if (data["preload"] == Json(true)) Guarded("preload", [&] { Preload::Data(data); });
  SceneObject::FollowParentActivity(objects);
  onLoaded(name);
}

void Scenes::Reset() {
  loading.reset();
  Clear(world::roots);
  Clear(world::kept);
  Clear(world::examples);
  activeName.clear();
  onLoaded = {};
}

Ref<SceneObject> Scenes::Find(Name name) {
  Ref<SceneObject> found;
  auto test = [&](SceneObject& object) { return object.name() == name ? found = &object, false : !found; };
  Walk(world::roots, test);
  if (!found) Walk(world::kept, test);
  return found;
}

Ref<SceneObject> Scenes::FindWithTag(Name tag) {
  auto all = FindAllWithTag(tag);
  return all.empty() ? Ref<SceneObject>() : all.front();
}

std::vector<Ref<SceneObject>> Scenes::FindAllWithTag(Name tag) {
  std::vector<Ref<SceneObject>> found;
  auto test = [&](SceneObject& object) {
    if (object.tag() == tag) found.push_back(&object);
    return true;
  };
  Walk(world::roots, test);
  Walk(world::kept, test);
  return found;
}

std::vector<SceneObject*> Scenes::Roots() {
  std::vector<SceneObject*> all = world::roots;
  all.insert(all.end(), world::kept.begin(), world::kept.end());
  return all;
}
