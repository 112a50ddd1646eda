#include <map>
#include <vector>

#include "engine/data/check.h"
#include "engine/data/content.h"

// All languages: each text belongs to a term and holds the marks that the game fills in it, no others. English lacks
// none.

namespace {

using Marks = std::vector<std::string>;

const std::map<std::string, Marks>& Terms() {
  static const std::map<std::string, Marks> terms = {
#define TERM_AS(name, term, ...) {term, {__VA_ARGS__}},
#include "game/locale/terms.inc"
  };
  return terms;
}

void CheckMarks(const std::string& text, const Marks& filled, const ContentCheck::Report& report) {
  std::string rest = text;
  for (const std::string& mark : filled) {
    if (text.find(mark) == text.npos) report("lacks " + mark);
    for (size_t at; (at = rest.find(mark)) != rest.npos;) rest.erase(at, mark.size());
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
        auto known = Terms().find(term);
        if (known == Terms().end())
          reportHere("there is no such term in game/locale/terms.inc");
        else
          CheckMarks(text.Text(), known->second, reportHere);
      }
      for (const auto& [term, marks] : Terms()) {
        if (code == "en" && !texts->Find(term)) report(file + ": " + term + " is missing");
      }
    } catch (const DataError& error) {
      report(file + ": " + error.what());
    }
  }
});

}  // namespace
