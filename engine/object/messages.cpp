#include "engine/object/messages.h"

#include <algorithm>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/object/behaviour.h"

namespace {

struct Listener {
  int number;
  Ref<Living> owner;
  Messages::Handler handler;
};

std::unordered_map<std::string, std::vector<std::shared_ptr<Listener>>> listeners;
int lastNumber = 0;

template <class Test>
void StopWhere(Test test) {
  for (auto& [type, list] : listeners) {
    std::erase_if(list, [&](auto& listener) { return !listener->owner || test(type, *listener); });
  }
}

}  // namespace

int Messages::Listen(std::string type, Ref<Living> owner, Handler handler) {
  auto& list = listeners[type];
  if (list.size() == list.capacity()) std::erase_if(list, [](auto& listener) { return !listener->owner; });
  list.push_back(std::make_shared<Listener>(Listener{++lastNumber, owner, std::move(handler)}));
  return lastNumber;
}

void Messages::StopListening(int number) {
  StopWhere([&](const std::string&, const Listener& listener) { return listener.number == number; });
}

void Messages::StopListening(Ref<Living> owner, const std::string& only) {
  StopWhere([&](const std::string& type, const Listener& listener) {
    return listener.owner == owner && (only.empty() || only == type);
  });
}

void Messages::Send(const Message& message) {
  auto& list = listeners[message.type];
  int newest = 0;  // numbers grow, so this finds the next listener whatever was added or removed meanwhile
  for (;;) {
    auto place = std::upper_bound(list.begin(), list.end(), newest,
                                  [](int number, const auto& listener) { return number < listener->number; });
    if (place == list.end()) return;
    std::shared_ptr<Listener> next = *place;
    newest = next->number;
    if (next->owner) Guarded(message.type.c_str(), [&] { next->handler(message); });
  }
}

void Messages::Reset() { listeners.clear(); }
