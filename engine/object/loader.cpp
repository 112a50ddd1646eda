/*
 * Builds trees of objects from JSON in two passes. Build merges templates, makes the objects and
 * behaviours, and queues each behaviour with its fields. SetFields then works through that queue,
 * when a field can already name any object built. While it runs, two file-level pointers, reader
 * and neighbours, tell Resolve where to search. The content check registered here takes templates
 * and scenes through the same two passes and leaves the built objects to the loader's destructor.
 */
#include "engine/object/loader.h"

#include "engine/data/check.h"
#include "engine/data/content.h"
#include "engine/device/log.h"
#include "engine/object/behaviour.h"
#include "engine/object/world.h"
#include "engine/world/layers.h"

namespace {

// The object whose fields are being set, and the root objects that its file made.
SceneObject* reader = nullptr;
const std::vector<SceneObject*>* neighbours = nullptr;

// The capital letter alone separates behaviours from an object's own keys, so a mistyped "Tag" is
// looked up as a behaviour class.
bool IsBehaviourKey(const std::string& key) { return !key.empty() && key[0] >= 'A' && key[0] <= 'Z'; }

std::string NameOfChild(const Json& child) {
  const Json* name = child.Find("name");
  return name && name->IsText() ? name->Text() : std::string();
}

// A child without a name of its own takes its template's.
std::string FullNameOfChild(const Json& child) {
  const Json* made = child.Find("template");
  if (child.Find("name") || !made) return NameOfChild(child);
  return FullNameOfChild(*Content::ReadJson("templates/" + made->Text() + ".json"));
}

// Merges an object's data over its template's data.
Json Merge(Json base, const Json& over) {
  for (const Json::Member& member : over.Members()) {
    Json& place = base[member.name];
    if (member.name == "children" && place.IsList()) {
      for (const Json& child : member.value.Items()) {
        Json* same = nullptr;
        for (Json& each : place.Items()) {
          // The base child counts with its template's name, so an override can reach a child that
          // has no name of its own. An unnamed override matches nothing and is added as a new
          // child.
          if (!NameOfChild(child).empty() && FullNameOfChild(each) == NameOfChild(child)) same = &each;
        }
        // The child's template is expanded before the override goes over it. Otherwise a null that
        // removes one of the template's behaviours would be dropped by this merge, and Build would
        // bring the behaviour back from the template.
        if (same)
          *same = Merge(WithTemplate(*same), child);
        else
          place.Items().push_back(child);
      }
    } else if (IsBehaviourKey(member.name) && place.IsObject() && !member.value.IsNull()) {
      // Fields merge one level deep: { "delay": 5 } over { "delay": 2, "shots": 3 } gives delay 5
      // and shots 3, but a list or object as a field's value is replaced whole.
      for (const Json::Member& field : member.value.Members()) place[field.name] = field.value;
    } else {
      place = member.value;
    }
  }
  std::erase_if(base.Members(),
                [](const Json::Member& each) { return IsBehaviourKey(each.name) && each.value.IsNull(); });
  return base;
}

SceneObject* FindFrom(SceneObject& top, std::string_view path) {
  return top.name() == Name(path) ? &top : top.FindPath(path).Get();
}

const bool checked = ContentCheck::Add([](const ContentCheck::Report& report) {
  auto each = [&](const char* folder, auto objects) {
    for (const std::string& name : Content::List(folder, ".json")) {
      std::string file = folder + ('/' + name);
      try {
        Loader::Check(file, objects(*Content::ReadJson(file + ".json")), report);
      } catch (const DataError& error) {
        report(error.what());
      }
    }
  };
  each("templates", [](const Json& file) { return Json::List{file}; });
  each("scenes", [](const Json& file) { return file["objects"].Items(); });
});

}  // namespace

Loader::~Loader() {
  for (SceneObject* object : roots_) object->Destroy();
}

void Loader::Check(const std::string& file, const Json::List& objects,
                   const std::function<void(const std::string&)>& report,
                   const std::function<void(const std::vector<SceneObject*>&)>& look) {
  Loader loader(file);
  loader.report = report;
  for (const Json& object : objects) loader.Build(std::make_shared<const Json>(object));
  loader.SetFields();
  if (look) look(loader.roots_);
}

Json WithTemplate(const Json& data) {
  const Json* name = data.Find("template");
  if (!name) return data;
  Json merged = Merge(WithTemplate(*Content::ReadJson("templates/" + name->Text() + ".json")), data);
  // Once merged, the key has done its work; left in, Build would report it as unknown.
  std::erase_if(merged.Members(), [](const Json::Member& member) { return member.name == "template"; });
  return merged;
}

void Loader::Report(const std::string& what) {
  std::string text = file_ + ": " + place + ": " + what;
  report ? report(text) : Log::Error(text);
}

SceneObject* Loader::Build(std::shared_ptr<const Json> data, SceneObject* parent) {
  auto* object = new SceneObject(Name());
  // A root goes into this loader's list only, not into a scene's. Without a root list
  // FollowParentActivity finds no active place for it, which keeps the tree inactive until the
  // caller attaches it.
  if (parent)
    object->PutUnder(parent);
  else
    roots_.push_back(object);
  std::string outer = std::exchange(place, parent ? place + '/' + NameOfChild(*data) : NameOfChild(*data));
  try {
    if (data->Find("template")) data = std::make_shared<const Json>(WithTemplate(*data));
    object->source_ = data;
    for (const auto& [key, value] : data->Members()) {
      // clang-format off
      if (key == "name") object->SetName(value.Text());
      else if (key == "tag") object->SetTag(value.Text());
      else if (key == "layer") object->SetLayer(LayerNumber(value.Text()));
      else if (key == "active") object->active_ = value.Bool();
      else if (key == "at") object->SetLocalPosition(FromJson<Vec2>(value));
      else if (key == "turn") object->SetLocalAngle(FromJson<float>(value));
      else if (key == "scale") object->SetLocalScale(value.IsList() ? FromJson<Vec2>(value) : Vec2{1, 1} * FromJson<float>(value));
      else if (IsBehaviourKey(key)) AddBehaviour(*object, key, {data, &value});
      else if (key != "children") Report("an object has no \"" + key + '"');
      // clang-format on
    }
    if (const Json* children = data->Find("children")) {
      // This pointer refers to the child but shares ownership of the whole merged document, so the
      // data stays valid for as long as an object or a queued behaviour holds a part of it.
      for (const Json& child : children->Items()) Build({data, &child}, object);
    }
  } catch (const DataError& error) {
    // A bad value skips the object's remaining keys and all its children, but the object stays and
    // its siblings are still built.
    Report(error.what());
  }
  place = std::move(outer);
  return object;
}

void Loader::AddBehaviour(SceneObject& object, const std::string& key, std::shared_ptr<const Json> fields) {
  // The part after '#' only keeps the JSON keys apart: "TargetGun#2" finds the type TargetGun.
  const Type* type = Type::Find(key.substr(0, key.find('#')));
  if (!type || !type->make) return Report("there is no behaviour " + key);
  object.Add(*type);
  pending_.push_back({object.behaviours_.back(), std::move(fields)});
}

void Loader::SetFields() {
  SceneObject* outer = reader;
  const auto* outerNeighbours = std::exchange(neighbours, &roots_);
  for (const Pending& each : pending_) {
    const Type& type = each.behaviour->type();
    reader = &each.behaviour->object();
    place = reader->Path() + ": " + type.name;
    Guarded(place.c_str(), [&] { type.SetFields(*each.behaviour, *each.fields, *this); });
  }
  reader = outer;
  neighbours = outerNeighbours;
  pending_.clear();
}

void Loader::ReadFor(SceneObject& object, const std::function<void()>& read) {
  struct Turn {
    SceneObject* outer;
    // Restores the reader in a destructor, because `read` may throw, as Resolve does for an
    // unknown name.
    ~Turn() { reader = outer; }
  } turn{std::exchange(reader, &object)};
  read();
}

// Widens the search step by step: the reader and what is below it, then each ancestor with its
// whole subtree, then the roots of the file being loaded, then those of the world. Where a name
// occurs more than once, the nearest one therefore wins.
SceneObject& Loader::Resolve(std::string_view path) {
  if (!reader) throw DataError("nothing can be referred to from here");
  if (path.empty()) return *reader;
  for (SceneObject* at = reader; at; at = at->parent().Get()) {
    if (SceneObject* found = FindFrom(*at, path)) return *found;
  }
  for (const auto* roots : {neighbours, &std::as_const(world::roots)}) {
    for (SceneObject* root : *roots) {
      if (SceneObject* found = FindFrom(*root, path)) return *found;
    }
  }
  throw DataError("there is no object \"" + std::string(path) + '"');
}
