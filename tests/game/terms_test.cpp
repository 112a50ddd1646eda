#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <regex>
#include <set>

#include "engine/data/content.h"
#include "game/locale/script_localization.h"

namespace {

using Marks = std::set<std::string>;

const std::map<std::string, Marks> kMarks = {
#define TERM_AS(name, term, ...) {term, {__VA_ARGS__}},
#include "game/locale/terms.inc"
};

// All shipped languages: English has every term, and each text keeps the marks that the game replaces in it, no others.
TEST(TermsTest, TextsHoldKnownTermsAndTheirMarks) {
  const std::regex mark("%\\{[^}]*\\}?");
  for (const std::string& code : Content::List("texts", ".json")) {
    std::shared_ptr<const Json> file = Content::ReadJson("texts/" + code + ".json");
    for (const auto& [term, value] : file->Members()) {
      SCOPED_TRACE(code + ".json: " + term);
      auto known = kMarks.find(term);
      if (known == kMarks.end()) {
        ADD_FAILURE() << "no such term in game/locale/terms.inc";
        continue;
      }
      const std::string& text = value.Text();
      for (const std::string& wanted : known->second)
        EXPECT_NE(text.find(wanted), std::string::npos) << wanted << " is missing";
      for (std::sregex_iterator found(text.begin(), text.end(), mark), end; found != end; ++found) {
        EXPECT_TRUE(known->second.count(found->str())) << found->str() << " is never filled";
      }
    }
  }
  std::shared_ptr<const Json> english = Content::ReadJson("texts/en.json");
  for (const auto& [term, marks] : kMarks) EXPECT_TRUE(english->Find(term)) << "en.json lacks " << term;
}

}  // namespace
