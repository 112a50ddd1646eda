#include "engine/data/store.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "game/frame/sound_manager.h"
#include "game/net/client_config.h"
#include "game/net/pvp_util.h"
#include "game/state/cache_game.h"
#include "game/state/config_loader_init.h"
#include "game/state/paid_records.h"
#include "game/state/serializable_set.h"
#include "game/state/sheets.h"
#include "game/state/social_manager.h"
#include "game/state/state_change.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/net/accounts.h"
#include "tests/play.h"

namespace {

class SnapshotTest : public Play {
 protected:
  using List = PlayerProfileData::List;
  using Mode = CacheGame::Mode;

  SnapshotTest() { ConfigLoaderInit::Instance(); }

  static bool Apply(const std::string& json) {
    return CachePvp::ForceSetPlayerData(PlayerDataUtil::StringToObject(json));
  }
  static std::string SavedFile() {
    Store::Save();
    return Files::Read(Folders::Data() + "/store.json").value_or("");
  }

  // A snapshot in which every number differs from every other, and no two lists of flags are alike.
  static PlayerProfileData FullProfile() {
    CacheGame::SetMaxLevel("Normal", 20);
    CacheGame::SetMaxLevel("Hard", 9);
    CacheGame::SetMaxLevel("Hell", 2);
    PlayerProfileData p = PlayerDataUtil::GetPlayerProfileData();
    int32_t count = 100;
    uint32_t bits = 1;
    PlayerProfileData::EachField(p, [&]<class Field>(std::string_view name, Field& field) {
      if constexpr (std::is_same_v<Field, int32_t>) field = ++count;
      if constexpr (std::is_same_v<Field, int64_t>) field = 1'500'000'000'000 + ++count * 1000;
      if constexpr (std::is_same_v<Field, List>) {
        bool isFlags = name.starts_with("stars") || name.find("Claim") != name.npos || name == "listSocial";
        for (int32_t& entry : field) {
          bits = bits * 1664525 + 1013904223;
          entry = isFlags ? bits >> 31 : name.starts_with("listRank") ? (bits >> 16) % 6 + 1 : ++count;
        }
      }
    });
    p.currentLevel3Mode = {20, 9, 2};
    p.listAirCraft[0] = p.listWingman[0] = p.alreadyPurchasePremiumPack = p.hasConvertedNewDataVuroQXT = 1;
    p.accumulatedClaim_ThunderBlade.back() = 1;
    p.dateShareSocial = "24/12/2019";
    p.dateStartCountDown = "25-12-2019";
    return p;
  }
};

TEST_F(SnapshotTest, AFreshSaveHasListsOfFullLength) {
  Calendar::Set(DateTime(2019, 8, 1));
  PlayerProfileData p = PlayerDataUtil::GetPlayerProfileData();
  EXPECT_EQ(Json::Parse(p.ToString()).Members().size(), 77u);
  EXPECT_EQ(p.listAirCraft, (List{1, 0, 0, 0, 0, 0, 0, 0, 0, 0}));
  EXPECT_EQ(p.starsNormal, List(3));
  EXPECT_EQ(p.starsHellExtra, List(90));
  EXPECT_EQ(p.starsChestHard, List(45));
  EXPECT_EQ(p.listDailyQuest.size(), 66u);
  EXPECT_EQ(p.accumulatedClaim_ThunderBlade.size(), EventAccumulatedSheet::GetDictionary().size() + 1);
  EXPECT_EQ(p.spinTickets, 1);
  EXPECT_EQ(p.dateShareSocial, "13/01/2019");
}

TEST_F(SnapshotTest, EveryFieldComesBackAsItWasApplied) {
  PlayerProfileData sent = FullProfile();
  Mp::Pvp::Player player = VeteranRecord();
  player.data = sent.ToString();
  ASSERT_TRUE(CachePvp::SetPlayerData(player, "token"));

  // These are never applied, and the number of friends is the server's own.
  sent.selectedShip = 1;
  sent.selectedWing = sent.listSocial[8] = 0;
  Json expected = Json::Parse(sent.ToString()), taken = Json::Parse(CachePvp::MyInfo().data);
  for (const auto& [name, value] : expected.Members()) EXPECT_EQ(taken[name].Dump(), value.Dump()) << name;
}

TEST_F(SnapshotTest, ListsAddressTheRightKeys) {
  CacheGame::SetWingManLeftUserSelected(2);
  ASSERT_TRUE(Apply(R"({"starsNormalExtra": [1,0,0, 0,1,0, 0,0,1, 1], "starsChestHard": [0,0,1,1], "listWing": [0,1],
      "passedLevelExtraHell": [0,0,0,1], "selectedRightWingman": 3, "listSocial": [1,1,1,1,1,1,1,1], "listWingman": null,
      "listDailyQuest": [0,0,0, 1,0,9, 1], "listAchievements": [0,0,0,0,0,0,0,2,30,0,0,0,0,0,0,0,0,0],
      "listTypeShowGiftBoxDailyQuest": [0,0,0,0,0], "accumulatedClaim_ThunderBlade": [0,1]})"));
  for (auto [level, star] : {std::pair{3, 1}, {7, 2}, {10, 3}})
    EXPECT_EQ(CacheGame::GetNumStarLevel(level, star, "Normal", Mode::Extra), 1) << level;
  EXPECT_EQ(CacheGame::GetNumStarLevel(14, 1, "Normal", Mode::Extra), 0) << "an incomplete triple";
  EXPECT_EQ(CacheGame::GetPassedLevelExtra(14, "Hell"), 1);
  EXPECT_TRUE(VuroCacheGame::IsStarChestClaimed(1, "Hard", 3) && VuroCacheGame::IsStarChestClaimed(2, "Hard", 1));
  EXPECT_EQ(CacheGame::GetWingIsUnlocked(2), 1);
  EXPECT_EQ(CacheGame::GetWingManLeftUserSelected(), 2) << "0 keeps the choice";
  EXPECT_EQ(CacheGame::GetWingManRightUserSelected(), 3);
  EXPECT_FALSE(SocialManager::FBIsAlreadyLike()) << "eight entries are too few";
  EXPECT_EQ(CacheGame::GetNumberDailyQuestAchieved("GetGoldHard"), 9);
  EXPECT_EQ(CacheGame::GetNumberAchievementAchieved("KillEnemy"), 30);
  EXPECT_TRUE(VuroCacheGame::IsAlreadyClaimAccumulatedOfEvent("Circuit_7_2019", 1));
}

TEST_F(SnapshotTest, StarsAreAppliedOnlyWhenTheyFitTheHighestLevel) {
  auto star = [](int level) { return CacheGame::GetNumStarLevel(level, 1, "Normal", Mode::Normal); };
  CacheGame::SetNumStarLevel(50, 1, 1, "Normal", Mode::Normal);
  Apply(R"({"currentLevel3Mode": [2,1,1], "starsNormal": [1,1,1,1,1]})");
  EXPECT_EQ(std::pair(star(2), star(50)), std::pair(0, 1));
  Apply(R"({"currentLevel3Mode": [2,1,1], "starsNormal": [1,1,1,1,1,0]})");
  EXPECT_EQ(std::pair(star(2), star(50)), std::pair(1, 0));
}

TEST_F(SnapshotTest, ADifficultyThatWasNeverPlayedBeginsAtItsFirstLevel) {
  ASSERT_TRUE(Apply(R"({"currentLevel3Mode": [20,0,0]})"));
  EXPECT_EQ(CacheGame::GetMaxLevel("Hard"), 1);
}

TEST_F(SnapshotTest, OnlyTheNormalDifficultyIsLeftToANewPlayer) {
  CacheGame::SetDifficultCampaign("Hell");
  ASSERT_TRUE(Apply(R"({"currentLevel3Mode": [20,9,2]})"));
  EXPECT_EQ(CacheGame::GetDifficultCampaign(), "Hell");
  ASSERT_TRUE(Apply(R"({"currentLevel3Mode": [2,1,1]})"));
  EXPECT_EQ(CacheGame::GetDifficultCampaign(), "Normal");
}

TEST_F(SnapshotTest, ASwitchKeepsOnlyWhatBelongsToTheDevice) {
  CachePvp::Code("100007");
  CachePvp::Token("old token");
  CachePvp::deviceId("this device");
  CachePvp::timeFromServer("31/12/2019 23:59:59");
  CachePvp::Avatar("old avatar");
  PaidRecords::SetLedger("open orders");
  Store::SetInt(SoundManager::kSound, 1);
  CachePvp::assetBundleEnable(1);
  CachePvp::assetBundleCurrentVersion(7);
  CachePvp::serializableSet(SerializableSet::BuiltIn());
  SCClientConfig{.pvpSessionEndTime = 60, .listGoldBet = {100, 500}}.OnData();
  ASSERT_TRUE(CachePvp::SetPlayerData(VeteranRecord(), ""));
  EXPECT_EQ(CachePvp::timeEndSession, 60) << "the server may have sent its settings before the log-in";
  EXPECT_EQ(std::pair(CachePvp::Win(), CachePvp::Lose()), std::pair(12, 5));
  Restart(Crash, "Empty");
  EXPECT_EQ(CachePvp::Code() + CachePvp::Name() + CachePvp::Avatar() + CachePvp::Token(), "200002Ace");
  EXPECT_EQ(CachePvp::deviceId() + PaidRecords::GetLedger(), "this deviceopen orders");
  EXPECT_EQ(CachePvp::dateTime().year(), 2019);
  EXPECT_EQ(std::tuple(CachePvp::GetGold(), CachePvp::GetGem(), CachePvp::myVip()), std::tuple(7777, 55, 4));
  EXPECT_EQ(CacheGame::GetTutorialGame(), 1);
  EXPECT_EQ(Store::Int(SoundManager::kSound), 0);
  EXPECT_EQ(std::pair(CachePvp::assetBundleEnable(), CachePvp::assetBundleCurrentVersion()), std::pair(1, 7));
  EXPECT_EQ(CachePvp::listGoldBet().size(), 2u);
  EXPECT_TRUE(CachePvp::serializableSet()) << "the operator's tables are the same for all accounts";
}

TEST_F(SnapshotTest, ATakenAccountGetsNoWingmenFromTheMigrationOfOlderVersions) {
  Mp::Pvp::Player player = VeteranRecord();
  player.data = R"({"listWingman": [1, 1, 1]})";
  ASSERT_TRUE(CachePvp::SetPlayerData(player, ""));
  Open("Level1");
  EXPECT_EQ(CacheGame::GetWingManIsUnlocked(2) + CacheGame::GetWingManIsUnlocked(3), 2);
  EXPECT_EQ(CacheGame::GetWingManIsUnlocked(4) + CacheGame::GetWingManIsUnlocked(5), 0);
}

TEST_F(SnapshotTest, ABrokenProfileLeavesTheOldSaveWhole) {
  std::string whole = FullProfile().ToString();
  CachePvp::Code("100007");
  CachePvp::Token("old token");
  std::string saved = SavedFile();

  std::vector<std::string> broken = {"null",
                                     R"({"listLevelPlane": [1,1], "listRankPlane": [1], "listSpaceShipCard": [0,0]})",
                                     R"({"listLevelWing": [1], "listRankWing": [7], "listWingCard": [0]})",
                                     R"({"listLevelPlane": [-1], "listRankPlane": [1], "listSpaceShipCard": [0]})",
                                     R"({"currentLevel3Mode": [1,1]})",
                                     R"({"currentLevel3Mode": [2000000000,1,1]})",
                                     R"({"listSocial": [0,0,0,0,0,0,0,0,0], "dateShareSocial": "2019-12-24"})",
                                     R"({"listDailyQuest": [0,0,0], "listTypeShowGiftBoxDailyQuest": [0,0,0,0,0]})",
                                     R"({"spinTickets": "many"})"};
  for (size_t length = 0; length < whole.size(); ++length) broken.push_back(whole.substr(0, length));
  Mp::Pvp::Player player = VeteranRecord();
  Log::SetOutput(false);
  for (const std::string& data : broken) {
    player.data = data;
    ASSERT_FALSE(CachePvp::SetPlayerData(player, "their token")) << data;
  }
  Log::SetOutput(true);
  EXPECT_EQ(SavedFile(), saved);
  EXPECT_EQ(CachePvp::Token(), "old token");
  EXPECT_FALSE(CachePvp::isForceUpdate);
  EXPECT_TRUE(Logged("error group 7"));
}

// A crash leaves what is on the disk, so the disk may never hold a part of the switch.
TEST_F(SnapshotTest, NothingReachesTheDiskDuringASwitch) {
  Mp::Pvp::Player player = VeteranRecord();
  player.data = FullProfile().ToString();
  CachePvp::Code("100007");
  std::string saved = SavedFile();
  int changes = 0;
  StateChange::Told.Add([&](const StateChange&) { changes += SavedFile() == saved ? 1 : -1000; });
  ASSERT_TRUE(CachePvp::SetPlayerData(player, "token"));
  EXPECT_GT(changes, 90);
}

TEST_F(SnapshotTest, PacksTheCampaignIntoOneNumber) {
  EXPECT_EQ(PvpUtil::LevelValue(), 1'000'001'000'001'000);
  CacheGame::SetNumStarLevelJorVO(105, 1, 1, "Normal", Mode::Normal);
  CacheGame::SetNumStarLevelJorVO(3, 2, 1, "Normal", Mode::Normal);
  CacheGame::SetNumStarLevelJorVO(7, 3, 1, "Hell", Mode::Extra);
  EXPECT_EQ(PvpUtil::LevelValueDecode(PvpUtil::LevelValue()), (std::array{106, 2, 1, 0, 1, 1}));
  EXPECT_EQ(PvpUtil::MaxStar(), 405);
}

}  // namespace
