#include "engine/locale/texts.h"

#include <algorithm>
#include <unordered_map>

#include "engine/data/content.h"
#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/device/log.h"
#include "engine/locale/languages.h"
#include "engine/locale/unicode.h"
#include "engine/object/statics.h"

namespace {

constexpr const char* kEnglish = "English";

std::string WithoutRegion(const std::string& language) { return language.substr(0, language.find(" (")); }

// The texts in use: the current language's, with English ones where it has none.
struct Current {
  std::string language;
  std::unordered_map<std::string, std::string> texts;

  Current() { Use(Texts::Offered(Store::Text(Texts::kChoiceKey, Device::Language())).value_or(kEnglish)); }

  void Use(const std::string& chosen) {
    language = chosen;
    texts.clear();
    Read(kEnglish);
    if (language != kEnglish) Read(language);
  }

  void Read(const std::string& from) try {
    std::shared_ptr<const Json> file = Content::ReadJson("texts/" + LanguageCode(from) + ".json");
    for (const auto& [term, text] : file->Members()) texts[term] = text.Text();
  } catch (const DataError& error) {
    Log::Error(error.what());
  }
};

std::optional<Current> current;  // read when the first text is asked for
STATICS(current)

Current& Now() {
  if (!current) current.emplace();
  return *current;
}

}  // namespace

std::optional<std::string> Texts::Find(const std::string& term) {
  auto found = Now().texts.find(term);
  if (found == Now().texts.end()) return {};
  return found->second;
}

const std::string& Texts::Language() { return Now().language; }

std::string Texts::UpperCase(std::string_view text) { return Unicode::UpperCase(text, LanguageCode(Language())); }

void Texts::SetLanguage(const std::string& language) {
  std::vector<std::string> offered = Languages();
  if (std::find(offered.begin(), offered.end(), language) == offered.end()) return;
  Now().Use(language);
  Store::SetText(kChoiceKey, language);
}

std::vector<std::string> Texts::Languages() {
  std::vector<std::string> languages = Content::List("texts", ".json");
  for (std::string& language : languages) language = LanguageName(language);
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
