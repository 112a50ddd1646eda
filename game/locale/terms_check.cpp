#include <algorithm>
#include <cstring>

#include "engine/data/check.h"
#include "engine/data/content.h"

// Checks all languages: each text belongs to a known term and has exactly that term's placeholders, and English has
// every term.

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

void CheckMarks(const std::string& text, const Term& term, const ContentCheck::Report& report) {
  std::string rest = text;
  for (const char* mark : term.marks) {
    if (!mark) break;
    if (text.find(mark) == text.npos) report(std::string("lacks ") + mark);
    for (size_t at; (at = rest.find(mark)) != rest.npos;) rest.erase(at, std::strlen(mark));
  }
  if (size_t at = rest.find("%{"); at != rest.npos)
    report(rest.substr(at, rest.find('}', at) + 1 - at) + " stays unfilled");
}

const bool checked = ContentCheck::Add([](const ContentCheck::Report& report) {
  for (const std::string& code : Content::List("texts", ".json")) {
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
      for (const Term& term : kTerms) {
        if (code == "en" && !texts->Find(term.name)) report(file + ": " + term.name + " is missing");
      }
    } catch (const DataError& error) {
      report(file + ": " + error.what());
    }
  }
});

}  // namespace
