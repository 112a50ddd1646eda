#include "engine/object/type.h"

#include <map>

#include "engine/object/event.h"
#include "engine/object/loader.h"

namespace {

std::map<std::string, const Type*, std::less<>>& ByName() {
  static std::map<std::string, const Type*, std::less<>> types;
  return types;
}

}  // namespace

bool Type::Add(std::string_view name, const Type& type) {
  size_t colon = name.rfind(':');
  std::string plain(colon == name.npos ? name : name.substr(colon + 1));
  const_cast<Type&>(type).name = plain;
  ByName()[plain] = &type;
  return true;
}

const Type* Type::Find(std::string_view name) {
  auto found = ByName().find(name);
  return found == ByName().end() ? nullptr : found->second;
}

const Operation* Type::FindOperation(std::string_view operation) const {
  for (const Operation& each : operations) {
    if (each.name == operation) return &each;
  }
  return nullptr;
}

void Type::SetFields(Behaviour& on, const Json& data, Loader& loader) const {
  FieldList list;
  if (listFields) listFields(on, list);
  for (const FieldList::Entry& each : list.entries) {
    const Json* value = data.Find(each.name);
    if (!value) {
      if (each.findPart) each.findPart(on.object(), each.name, each.field);
      continue;
    }
    try {
      each.read(*value, each.field);
    } catch (const DataError& error) {
      loader.Report(each.name + std::string(": ") + error.what());
    }
  }
  for (const Json::Member& member : data.Members()) {
    bool known = false;
    for (const FieldList::Entry& each : list.entries) known |= member.name == each.name;
    if (!known) loader.Report("has no field \"" + member.name + '"');
  }
}

namespace {

Json ArgumentFrom(std::string_view text, Operation::Argument kind) {
  if (kind == Operation::kText) return text;
  if (kind == Operation::kList) return Json::Parse('[' + std::string(text) + ']');
  return Json::Parse(text);
}

const Operation* FindOn(SceneObject& object, std::string_view type, std::string_view operation,
                        Ref<Behaviour>& target) {
  for (Behaviour* behaviour : object.behaviours()) {
    if (!type.empty() && behaviour->type().name != type) continue;
    if (const Operation* found = behaviour->type().FindOperation(operation)) return target = behaviour, found;
  }
  return nullptr;
}

}  // namespace

void BoundCall::ReadJson(const Json& json) {
  std::string_view text = json.Text();
  size_t colon = text.find(':'), open = text.find('(', colon);
  if (colon == text.npos) throw DataError("expected \"object:Operation\", got \"" + std::string(text) + '"');
  SceneObject& object = Loader::Resolve(text.substr(0, colon));
  std::string_view name = text.substr(colon + 1, open == text.npos ? open : open - colon - 1);
  size_t dot = name.find('.');
  std::string_view type = dot == name.npos ? std::string_view() : name.substr(0, dot);
  if (dot != name.npos) name.remove_prefix(dot + 1);
  operation = FindOn(object, type, name, target);
  if (!operation) throw DataError('"' + object.name().str() + "\" has no operation \"" + std::string(name) + '"');
  if (open == text.npos) return;
  if (operation->argument == Operation::kNone) throw DataError('"' + std::string(name) + "\" takes no argument");
  argument = ArgumentFrom(text.substr(open + 1, text.rfind(')') - open - 1), operation->argument);
}

void BoundCall::Run(const Json& value) const {
  if (!target) return;
  operation->call(*target, argument.IsNull() && operation->argument != Operation::kNone ? value : argument);
}
