#include "engine/object/type.h"

#include <map>

#include "engine/object/behaviour.h"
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

Json Operation::ArgumentIn(std::string_view called) const {
  size_t open = called.find('(');
  if (open == called.npos) return {};
  if (argument == kNone) throw DataError('"' + std::string(name) + "\" takes no argument");
  std::string_view inside = called.substr(open + 1, called.rfind(')') - open - 1);
  const bool isQuoted = inside.size() > 1 && inside.starts_with('"') && inside.ends_with('"');
  if (argument == kText && !isQuoted) return inside;
  if (argument == kList) return Json::Parse('[' + std::string(inside) + ']');
  return Json::Parse(inside);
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
