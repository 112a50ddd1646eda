#include "engine/locale/texts.h"

#include <SDL_locale.h>
#include <SDL_stdinc.h>

#include <algorithm>
#include <unordered_map>

#include "engine/data/content.h"
#include "engine/data/store.h"
#include "engine/device/log.h"
#include "engine/locale/right_to_left.h"

namespace {

constexpr const char* kEnglish = "English";
constexpr const char* kChoice = "Language";  // in the store

struct Known {
  const char* code;
  const char* name;
  bool rightToLeft = false;
};

constexpr Known kKnown[] = {
    {"en", kEnglish},       {"ar", "Arabic", true},  {"de", "German"},
    {"es", "Spanish"},      {"fa", "Persian", true}, {"fr", "French"},
    {"he", "Hebrew", true}, {"id", "Indonesian"},    {"it", "Italian"},
    {"ja", "Japanese"},     {"ko", "Korean"},        {"pt", "Portuguese"},
    {"ru", "Russian"},      {"th", "Thai"},          {"tr", "Turkish"},
    {"ur", "Urdu", true},   {"vi", "Vietnamese"},    {"zh-CN", "Chinese (Simplified)"},
};

std::string NameOf(const std::string& code) {
  for (const Known& known : kKnown) {
    if (code == known.code) return known.name;
  }
  return code;
}

bool IsRightToLeft(const std::string& code) {
  return std::any_of(std::begin(kKnown), std::end(kKnown),
                     [&](const Known& known) { return code == known.code && known.rightToLeft; });
}

std::string WithoutRegion(const std::string& language) { return language.substr(0, language.find(" (")); }

// The language in use, with English below it.
struct Current {
  std::string language;
  std::unordered_map<std::string, std::string> texts;

  Current() {
    std::string choice = Store::Text(kChoice, Texts::DeviceLanguage());
    Use(Texts::Offered(choice).value_or(kEnglish));
  }

  void Use(const std::string& chosen) {
    language = chosen;
    texts.clear();
    Read("en");
    if (language != kEnglish) Read(Texts::CodeOf(language));
  }

  void Read(const std::string& code) try {
    bool reorder = IsRightToLeft(code);
    std::shared_ptr<const Json> file = Content::ReadJson("texts/" + code + ".json");
    for (const auto& [term, text] : file->Members()) texts[term] = reorder ? RightToLeft(text.Text()) : text.Text();
  } catch (const DataError& error) {
    Log::Error(error.what());
  }
};

Current& Now() {
  static Current current;
  return current;
}

}  // namespace

std::optional<std::string> Texts::Find(const std::string& term) {
  auto found = Now().texts.find(term);
  if (found == Now().texts.end()) return {};
  return found->second;
}

const std::string& Texts::Language() { return Now().language; }

void Texts::SetLanguage(const std::string& language) {
  std::vector<std::string> offered = Languages();
  if (std::find(offered.begin(), offered.end(), language) == offered.end()) return;
  Now().Use(language);
  Store::SetText(kChoice, language);
  Changed()();
}

Event<>& Texts::Changed() {
  static Event<> changed;
  return changed;
}

std::vector<std::string> Texts::Languages() {
  std::vector<std::string> languages = Content::List("texts", ".json");
  for (std::string& language : languages) language = NameOf(language);
  return languages;
}

std::optional<std::string> Texts::Offered(const std::string& language) {
  std::vector<std::string> offered = Languages();
  auto found = std::find(offered.begin(), offered.end(), language);
  if (found == offered.end()) {
    found = std::find_if(offered.begin(), offered.end(),
                         [&](const std::string& each) { return WithoutRegion(each) == WithoutRegion(language); });
  }
  if (found == offered.end()) return {};
  return *found;
}

std::string Texts::CodeOf(const std::string& language) {
  for (const Known& known : kKnown) {
    if (language == known.name) return known.code;
  }
  return language;
}

std::string Texts::DeviceLanguage() {
  std::string name = kEnglish;
  if (SDL_Locale* preferred = SDL_GetPreferredLocales()) {
    if (preferred->language) name = NameOf(preferred->language);
    if (name == "zh") name = NameOf("zh-CN");
    SDL_free(preferred);
  }
  return name;
}
