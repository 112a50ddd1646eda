#include "game/net/message.h"

#include <cxxabi.h>

#include <memory>

#include "engine/device/log.h"
#include "engine/object/behaviour.h"
#include "engine/time/calendar.h"
#include "game/net/events.h"
#include "game/net/login.h"
#include "game/net/net_manager.h"

namespace ZQNet {

namespace {

// Filled while static variables are initialised, in any order of files.
auto& Receivers() {
  static std::map<std::string, void (*)(const Json&)> receivers;
  return receivers;
}

// "token", "facebookToken", "purchaseToken" ...
void RemoveTokens(Json& json) {
  if (json.IsList()) {
    for (Json& item : json.Items()) RemoveTokens(item);
  } else if (json.IsObject()) {
    std::erase_if(json.Members(),
                  [](auto& member) { return member.name == "token" || member.name.ends_with("Token"); });
    for (Json::Member& member : json.Members()) RemoveTokens(member.value);
  }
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

void LogMessage(const char* colour, const std::string& className, Json dictionary) {
  RemoveTokens(dictionary);
  for (const std::string& line : {Calendar::Now().Text("dd/MM/yyyy HH:mm:ss"), className, dictionary.Dump()}) {
    Log::Info(std::string("<color=") + colour + '>' + line + "</color>");
  }
}

bool ServerMessages::Add(const char* event, void (*receive)(const Json&)) {
  if (!Receivers().emplace(event, receive).second) throw std::logic_error(std::string(event) + " is bound twice");
  return true;
}

void ServerMessages::Deliver(const std::string& event, const Json& argument) {
  if (Login::IsOutdated(event)) return;
  if (auto found = Receivers().find(event); found != Receivers().end()) found->second(argument);
}

// An exception in OnData doesn't keep the message from those who wait for it.
void ServerMessages::Handle(const char* event, const std::function<void()>& onData) { Guarded(event, onData); }

std::vector<std::string> ServerMessages::Events() {
  std::vector<std::string> events;
  for (const auto& [event, receive] : Receivers()) events.push_back(event);
  return events;
}

void ServerMessages::LogDropped(const char* event, const DataError& error) {
  Log::Warning(std::string("dropped the server message \"") + event + "\": " + error.what());
}

void ServerMessages::LogReceived(std::string_view event, const std::type_info& type, Json dictionary) {
  if (event == Mp::Pvp::Events::LIVE_SCORE) return;  // it would flood the log
  LogMessage("#cc3333", ClassName(type), std::move(dictionary));
}

}  // namespace ZQNet
