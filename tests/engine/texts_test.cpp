#include "engine/locale/texts.h"

#include <gtest/gtest.h>

#include "engine/data/store.h"
#include "engine/locale/languages.h"

namespace {

struct TextsTest : testing::Test {
  void SetUp() override { Texts::SetLanguage("English"); }
  void TearDown() override { Texts::SetLanguage("English"); }
};

TEST_F(TextsTest, FollowsTheLanguageAndFallsBackToEnglish) {
  EXPECT_EQ(Texts::Find("victory"), "Victory!");
  EXPECT_EQ(Texts::Find("no such term"), std::nullopt);

  Texts::SetLanguage("Arabic");
  EXPECT_EQ(Texts::Find("victory"), "نصر");
  EXPECT_EQ(Texts::Find("defeat"), "Defeat");
  EXPECT_EQ(Store::Text("Language"), "Arabic");

  Texts::SetLanguage("Klingon");
  EXPECT_EQ(Texts::Language(), "Arabic");
}

TEST_F(TextsTest, FindsALanguageWhateverItsRegion) {
  EXPECT_EQ(Texts::Offered("French (Canada)"), "French");
  EXPECT_EQ(Texts::Offered("Chinese"), "Chinese (Simplified)");
  EXPECT_EQ(Texts::Offered("Hebrew"), std::nullopt);
  EXPECT_EQ(LanguageCode("Chinese (Simplified)"), "zh-CN");
}

TEST_F(TextsTest, KeepsRightToLeftTextsInReadingOrder) {
  Texts::SetLanguage("Arabic");
  EXPECT_EQ(Texts::Find("boss_time"), "الوقت (%{time} من 120)");
}

}  // namespace
