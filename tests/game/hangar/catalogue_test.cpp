#include "engine/draw/picture.h"
#include "engine/object/object.h"
#include "game/locale/filled.h"
#include "game/state/cache_game.h"
#include "game/state/config_loader_init.h"
#include "game/state/craft_entry.h"
#include "game/state/hangar_value.h"
#include "tests/play.h"

namespace {

class CatalogueTest : public Play {
 protected:
  CatalogueTest() { ConfigLoaderInit::Instance(); }
};

TEST_F(CatalogueTest, EveryCraftHasTextsPicturesAndSkillsAtEveryRank) {
  for (auto [kind, count] : {std::pair{Card::kAircraft, 8u}, {Card::kWingman, 7u}, {Card::kWing, 3u}}) {
    EXPECT_EQ(CraftEntry::All(kind).size(), count);
    for (CraftEntry craft : CraftEntry::All(kind)) {
      SCOPED_TRACE(craft.KeyName());
      EXPECT_EQ(craft.Name().find("not defined"), std::string::npos);
      EXPECT_EQ(craft.Description().find("Description"), std::string::npos);
      for (Rank rank : {Rank::C, Rank::B, Rank::A, Rank::S, Rank::SS, Rank::SSS}) {
        EXPECT_TRUE(Picture::Find(craft.Picture(rank)));
        EXPECT_TRUE(Picture::Find(HangarValue::RankSpriteName(rank)));
      }
    }
  }
  for (int skill = 1; skill <= HangarValue::kSkills; ++skill) {
    EXPECT_TRUE(Picture::Find(HangarValue::SkillSpriteName(skill))) << skill;
    EXPECT_NE(HangarValue::SkillNames(skill), "") << skill;
  }
}

TEST_F(CatalogueTest, UnknownNumbersGivePlaceholders) {
  EXPECT_EQ(HangarValue::AircraftNames(5), "The name RadianStar is not defined");
  EXPECT_EQ(HangarValue::AircraftNames(11), "The name is not defined");
  EXPECT_EQ(HangarValue::AircraftDescriptions(0), "Default Description");
  EXPECT_EQ(HangarValue::WingDescriptions(0), "None Description");
  EXPECT_EQ(HangarValue::SkillNames(43), "The skill name is not defined");
  EXPECT_THROW(HangarValue::BuyResourceSpriteName(BuyType::Dollar), DataError);
  EXPECT_FALSE(CraftEntry(AircraftTypeEnum::CandyPine).Exists());
}

TEST_F(CatalogueTest, AWingmanFliesInOnePlaceOnly) {
  CraftEntry wingman = WingmanTypeEnum::Lazer;
  wingman.Equip(WingmanPosType::RightWingman);
  wingman.Equip(WingmanPosType::LeftWingman);
  EXPECT_EQ(CacheGame::GetWingManLeftUserSelected(), 3);
  EXPECT_EQ(CacheGame::GetWingManRightUserSelected(), 0);
}

TEST(FilledTest, FillsEveryOccurrenceOnce) { EXPECT_EQ(Filled("%{a}, %{a}", "a", "%{a}!"), "%{a}!, %{a}!"); }

}  // namespace
