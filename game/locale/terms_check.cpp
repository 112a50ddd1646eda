#include <algorithm>
#include <cstring>

#include "engine/data/check.h"
#include "engine/data/content.h"

// Checks all languages: each text belongs to a known term and has exactly that term's placeholders, and the languages
// of the game have every term.

namespace {

struct Term {
  const char* name;
  const char* marks[12];  // the rest are null
};

// A plain table: the compiler takes a quarter of a minute to fill a map with them.
constexpr Term kTerms[] = {
#define TERM_AS(name, term, ...) {term, {__VA_ARGS__}},
#include "game/locale/terms.inc"
};

constexpr const char* kLanguages[] = {"de", "en", "es", "fr", "id", "it", "ja",
                                      "ko", "pt", "ru", "th", "tr", "vi", "zh-CN"};

void CheckMarks(const std::string& text, const Term& term, const ContentCheck::Report& report) {
  std::string rest = text;
  for (const char* mark : term.marks) {
    if (!mark) break;
    if (text.find(mark) == text.npos) report(std::string("lacks ") + mark);
    constexpr std::string_view kEnd = "%{end_";  // "%{end_red}" ends what "%{red}" has begun
    if (std::string_view(mark).starts_with(kEnd) && text.find("%{" + std::string(mark + kEnd.size())) > text.find(mark))
      report(std::string(mark) + " ends a colour that has not begun");
    for (size_t at; (at = rest.find(mark)) != rest.npos;) rest.erase(at, std::strlen(mark));
  }
  if (size_t at = rest.find("%{"); at != rest.npos)
    report(rest.substr(at, rest.find('}', at) + 1 - at) + " stays unfilled");
}

const bool checked = ContentCheck::Add([](const ContentCheck::Report& report) {
  const std::vector<std::string> found = Content::List("texts", ".json");
  for (const char* code : kLanguages) {
    if (std::ranges::find(found, code) == found.end()) report(std::string("texts/") + code + ".json is missing");
  }
  for (const std::string& code : found) {
    std::string file = "texts/" + code + ".json";
    try {
      std::shared_ptr<const Json> texts = Content::ReadJson(file);
      for (const auto& [term, text] : texts->Members()) {
        auto reportHere = [&](const std::string& problem) { report(file + ": " + term + ": " + problem); };
        auto known =
            std::find_if(std::begin(kTerms), std::end(kTerms), [&](const Term& each) { return each.name == term; });
        if (known == std::end(kTerms))
          reportHere("there is no such term in game/locale/terms.inc");
        else
          CheckMarks(text.Text(), *known, reportHere);
      }
      if (std::ranges::find(kLanguages, code) == std::end(kLanguages)) continue;
      for (const Term& term : kTerms) {
        if (!texts->Find(term.name)) report(file + ": " + term.name + " is missing");
      }
    } catch (const DataError& error) {
      report(file + ": " + error.what());
    }
  }
});

}  // namespace
