/*
 * Turns the text of a bound call into a behaviour and an operation when the data is read, so that
 * running it needs no search by name.
 */
#include "engine/object/event.h"

#include "engine/object/loader.h"

void BoundCall::ReadJson(const Json& json) {
  std::string_view text = json.Text();
  size_t colon = text.find(':');
  if (colon == text.npos) throw DataError("expected \"object:Operation\", got \"" + std::string(text) + '"');
  SceneObject& object = Loader::Resolve(text.substr(0, colon));
  // The bracket is cut off before the dot is looked for, so the dot in ":Show(2.5)" isn't taken
  // for the end of a class name.
  std::string_view called = text.substr(colon + 1), name = called.substr(0, called.find('('));
  size_t dot = name.find('.');
  std::string_view type = dot == name.npos ? std::string_view() : name.substr(0, dot);
  if (dot != name.npos) name.remove_prefix(dot + 1);
  for (Behaviour* behaviour : object.behaviours()) {
    if (!type.empty() && behaviour->type().name != type) continue;
    operation = behaviour->type().FindOperation(name);
    if (!operation) continue;
    target = behaviour;
    break;
  }
  if (!operation) throw DataError('"' + object.name().str() + "\" has no operation \"" + std::string(name) + '"');
  argument = operation->ArgumentIn(called);
}

void BoundCall::Run(const Json& value) const {
  // The target may have been destroyed since.
  if (!target) return;
  operation->call(*target, argument.IsNull() && operation->argument != Operation::kNone ? value : argument);
}
