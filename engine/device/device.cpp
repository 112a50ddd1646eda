/*
 * Answers questions about the machine through the system and SDL, and records requests as notes.
 * Rehearse sets one flag that the other methods consult: with it the device counts as offline, its
 * language is English, addresses aren't opened, and notes are kept. Without it Note discards its
 * text, so the list doesn't grow in normal play. Nothing here switches a rehearsal off again.
 */
#include "engine/device/device.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <SDL.h>
#include <sys/utsname.h>

#include <random>

#include "engine/data/content.h"
#include "engine/data/random.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/locale/languages.h"
#include "engine/object/engine.h"

namespace {

std::vector<std::string> notes;
bool rehearsing = false;

bool AnyNetwork() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return false;
  bool found = false;
  for (ifaddrs* each = all; each; each = each->ifa_next) {
    // Loopback is left out because it runs even without a network. An interface may also come
    // without an address, hence the null test below; a running one with neither an IPv4 nor an
    // IPv6 address doesn't count.
    bool up = (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
    int family = each->ifa_addr ? each->ifa_addr->sa_family : AF_UNSPEC;
    found |= up && (family == AF_INET || family == AF_INET6);
  }
  freeifaddrs(all);
  return found;
}

// A random identifier that is created once and then kept, like a phone's advertising id.
std::string Identifier() {
  std::string path = Folders::Data() + "/identifier";
  // An unreadable file throws here instead of looking missing, so an existing identifier isn't
  // replaced by a new one. An empty file counts as missing.
  if (auto kept = Files::ReadIfExists(path); kept && !kept->empty()) return *kept;
  std::random_device chance;
  std::string made;
  for (int length : {8, 4, 4, 4, 12}) {
    if (!made.empty()) made += '-';
    while (length--) made += "0123456789abcdef"[chance() % 16];
  }
  Files::Replace(path, made);
  return made;
}

}  // namespace

const Program& Program::Mine() {
  static const Program mine = FromJson<Program>(*Content::ReadJson("program.json"));
  return mine;
}

bool Device::Online() { return !rehearsing && AnyNetwork(); }

std::string Device::LanguageCode() {
  // A rehearsal skips the system's list, so that tests get "en" on every machine. The code is
  // copied into a string before the list is freed.
  SDL_Locale* preferred = rehearsing ? nullptr : SDL_GetPreferredLocales();
  std::string code = preferred && preferred->language ? preferred->language : "en";
  SDL_free(preferred);
  return code;
}

std::string Device::Language() { return LanguageName(LanguageCode()); }

std::string Device::Model() { return SDL_GetPlatform() + std::string(" desktop"); }

std::string Device::Processor() {
  utsname system;
  return uname(&system) == 0 ? system.machine : "";
}

bool Device::OpenAddress(const std::string& address) {
  bool allowed = false;
  for (const char* beginning : {"https://", "http://", "market://"}) allowed |= address.starts_with(beginning);
  // Refuses spaces and control characters such as line breaks. Without the cast, bytes of UTF-8
  // letters would be negative where char is signed, and would be refused too.
  for (char each : address) allowed &= static_cast<unsigned char>(each) > ' ';
  if (!allowed) {
    Log::Warning("not opened, since it is no web address: " + address);
    return false;
  }
  Note("open " + address);
  if (rehearsing) return true;
  if (SDL_OpenURL(address.c_str()) == 0) return true;
  Log::Warning("can't open " + address + ": " + SDL_GetError());
  return false;
}

bool Device::AskForIdentifier(std::function<void(std::string)> answer) {
  Engine::Post([answer = std::move(answer)] { answer(Identifier()); });
  return true;
}

void Device::Note(std::string what) {
  if (rehearsing) notes.push_back(std::move(what));
}

std::vector<std::string> Device::Take(std::string_view beginning) {
  std::vector<std::string> taken;
  for (std::string& note : notes) {
    if (note.starts_with(beginning)) taken.push_back(std::move(note));
  }
  // Notes without the prefix are dropped as well: after "open x" and "event y", Take("open ")
  // returns the first and a later Take finds neither.
  notes.clear();
  return taken;
}

void Device::Rehearse(const std::string& folder) {
  rehearsing = true;
  Random::Seed(1);
  Folders::Use(folder);
}

bool Device::Rehearsing() { return rehearsing; }
