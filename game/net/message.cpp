#include "game/net/message.h"

#include <cxxabi.h>

#include <memory>

#include "engine/device/log.h"
#include "engine/object/behaviour.h"
#include "engine/time/calendar.h"
#include "game/net/events.h"
#include "game/net/login.h"
#include "game/net/net_manager.h"
#include "game/state/server_clock.h"

namespace ZQNet {

namespace {

// Filled while static variables are initialised, in any order of files.
auto& Receivers() {
  static std::map<std::string, void (*)(const Json&)> receivers;
  return receivers;
}

// What opens an account: "token", "facebookToken", "purchaseToken" ..., and the identifiers of the device and of its
// game service.
bool IsSecret(const std::string& name) {
  return name == "token" || name.ends_with("Token") || name == "deviceId" || name == "appCenterId";
}

void RemoveSecrets(Json& json) {
  if (json.IsList()) {
    for (Json& item : json.Items()) RemoveSecrets(item);
  } else if (json.IsObject()) {
    std::erase_if(json.Members(), [](const Json::Member& member) { return IsSecret(member.name); });
    for (Json::Member& member : json.Members()) RemoveSecrets(member.value);
  }
}

// An entry takes a few bytes on the wire and can become a record of a kilobyte, or an object on the screen. The longest
// sound messages, leaderboards and lists of friends, have some hundred entries.
constexpr size_t kMostEntries = 5000;

// The entries of all lists, nested ones included.
size_t CountEntries(const Json& json) {
  size_t count = 0;
  if (json.IsList()) {
    count = json.Items().size();
    for (const Json& item : json.Items()) count += CountEntries(item);
  } else if (json.IsObject()) {
    for (const Json::Member& member : json.Members()) count += CountEntries(member.value);
  }
  return count;
}

}  // namespace

int64_t CSMessage::LocalTime() { return Calendar::Now().Since1970(); }

void CSMessage::Post(const char* event, const std::type_info& type, Json dictionary, bool isImportant) {
  NetManager::Instance().Send({ClassName(type), event, std::move(dictionary)}, isImportant);
}

std::string ClassName(const std::type_info& type) {
  std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                   &std::free);
  return name ? name.get() : type.name();
}

void LogMessage(const char* colour, const std::string& className, const Json& dictionary) {
  if (!Log::IsHeard()) return;
  Json shown = dictionary;
  RemoveSecrets(shown);
  for (const std::string& line : {Calendar::Now().Text("dd/MM/yyyy HH:mm:ss"), className, shown.Dump()}) {
    Log::Info(std::string("<color=") + colour + '>' + line + "</color>");
  }
}

bool ServerMessages::Add(const char* event, void (*receive)(const Json&)) {
  if (!Receivers().emplace(event, receive).second) throw std::logic_error(std::string(event) + " is bound twice");
  return true;
}

void ServerMessages::Deliver(const std::string& event, const Json& argument) {
  if (Login::IsOutdated(event)) return;
  auto found = Receivers().find(event);
  if (found == Receivers().end()) return;
  if (CountEntries(argument) > kMostEntries) return LogDropped(event.c_str(), DataError("its lists are too long"));
  found->second(argument);
}

// An exception in OnData doesn't keep the message from those who wait for it.
void ServerMessages::Handle(const char* event, const std::function<void()>& onData) { Guarded(event, onData); }

std::vector<std::string> ServerMessages::Events() {
  std::vector<std::string> events;
  for (const auto& [event, receive] : Receivers()) events.push_back(event);
  return events;
}

static void FollowServerClock() {
  ServerMessages::OnHandled.Add([](const char*, const SCMessage& message) {
    if (message.timeServer > 0) ServerClock::Set(message.timeServer);
  });
}
AT_START(FollowServerClock)

void ServerMessages::LogDropped(const char* event, const DataError& error) {
  Log::Warning(std::string("dropped the server message \"") + event + "\": " + error.what());
}

// The live scores would flood the log.
bool ServerMessages::IsLogged(std::string_view event) { return event != Mp::Pvp::Events::LIVE_SCORE && Log::IsHeard(); }

void ServerMessages::LogReceived(const std::type_info& type, const Json& dictionary) {
  LogMessage("#cc3333", ClassName(type), dictionary);
}

}  // namespace ZQNet
