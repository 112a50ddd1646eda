/*
 * Keeps a channel for each message name, with its listeners in the order of their numbers. The
 * numbers come from one growing counter, so a new listener goes at the end and the list stays
 * sorted. Deliver relies on this to find its place again after a handler has changed the list.
 */
#include "engine/object/messages.h"

#include <algorithm>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/object/behaviour.h"
#include "engine/object/counts.h"

namespace {

struct BusListener {
  int number;
  Ref<Living> owner;
  std::function<void(const void*)> handler;
};
using BusListeners = std::vector<std::shared_ptr<BusListener>>;

struct Channel {
  const std::type_info* declared;
  BusListeners listeners;
};

std::unordered_map<std::string, Channel> channels;
int lastListenerNumber = 0;

BusListeners& ListenersOf(const char* type, const std::type_info& declared) {
  Channel& channel = channels.try_emplace(type, Channel{&declared}).first->second;
  // Payloads travel as void pointers, and the handler casts them back by its own declaration. A
  // mismatch must stop here, before that cast.
  if (*channel.declared != declared) {
    throw std::logic_error(std::string("the message type ") + type + " is declared twice, with different payloads");
  }
  return channel.listeners;
}

}  // namespace

int Messages::Add(const char* type, const std::type_info& declared, Ref<Living> owner,
                  std::function<void(const void*)> handler) {
  BusListeners& list = ListenersOf(type, declared);
  // Listeners with dead owners are cleared out only when the list would have to grow, which spares
  // most calls the scan.
  if (list.size() == list.capacity()) std::erase_if(list, [](auto& listener) { return !listener->owner; });
  list.push_back(std::make_shared<BusListener>(BusListener{++lastListenerNumber, owner, std::move(handler)}));
  return lastListenerNumber;
}

void Messages::StopListening(int number) {
  for (auto& [type, channel] : channels) {
    std::erase_if(channel.listeners, [&](auto& listener) { return listener->number == number; });
  }
}

size_t MessageListeners() {
  size_t count = 0;
  for (const auto& [type, channel] : channels)
    count += size_t(std::ranges::count_if(channel.listeners, [](auto& listener) { return bool(listener->owner); }));
  return count;
}

void Messages::Deliver(const char* type, const std::type_info& declared, const void* payload) {
  // Handlers may open new channels; an unordered_map keeps references to its elements valid when
  // it grows.
  BusListeners& list = ListenersOf(type, declared);
  int newest = 0;  // numbers grow, so this finds the next listener whatever was added or removed meanwhile
  for (;;) {
    auto place = std::upper_bound(list.begin(), list.end(), newest,
                                  [](int number, const auto& listener) { return number < listener->number; });
    if (place == list.end()) return;
    // Holds the listener, so that its handler can remove itself while it runs.
    std::shared_ptr<BusListener> next = *place;
    newest = next->number;
    if (next->owner) Guarded(type, [&] { next->handler(payload); });
  }
}

void Messages::Reset() { channels.clear(); }
