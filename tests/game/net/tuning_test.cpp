#include "engine/data/content.h"
#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/device/secrets.h"
#include "engine/object/scene.h"
#include "game/frame/settings.h"
#include "game/state/auto_load_config_file.h"
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"
#include "game/state/serializable_set.h"
#include "tests/game/net/accounts.h"
#include "tests/scripted_server.h"

namespace {

// What the game downloads at its start: the remote configuration and the data set.
class TuningTest : public OnlinePlay {
 protected:
  // The built-in data set with so many rows in one of its sheets.
  static std::string SetWithRows(size_t count, const char* sheet = "LuckyBoxGolds") {
    Json set = Json::Parse(Content::ReadText("tables/SerializableSet.json"));
    set[sheet].Items().resize(count);
    return set.Dump();
  }
};

TEST_F(TuningTest, SavesEachRemoteValueThatParses) {
  CacheRemoteConfig::GetMaxGemDropOneDay(33);
  CachePvp::RequireLevelPlay2v2(2);
  server.pages["remote_config.json"] = R"({"tormek_level_unlock_pvp": 9, "tormek_max_gem_drop_1day": "plenty",
      "tormek_is_review_version_china": "", "tormek_test_use_unlock_aricraft": "0", "tormek_test_level_boss": "b"})";
  Open("InitScene");
  EXPECT_EQ(Device::Take("event InitFirebaseCompleted").size(), 1u);
  Restart(Crash, "Empty");
  EXPECT_EQ(CachePvp::RequireLevelPlayPvp(), 9);
  EXPECT_EQ(CachePvp::RequireLevelPlay2v2(), 21) << "the registered default";
  EXPECT_EQ(CacheRemoteConfig::GetMaxGemDropOneDay(), 33);
  EXPECT_EQ(CacheRemoteConfig::GetIsReviewVersion(), 0) << "an empty text has a fallback of its own";
  EXPECT_EQ(CacheRemoteConfig::GetUseLevelUnlockAircraft(), 0);
  EXPECT_EQ(CacheRemoteConfig::GetTypeTestLevelBoss(), "b");
  EXPECT_TRUE(Logged("tormek_max_gem_drop_1day is not a whole number"));
}

TEST_F(TuningTest, AnotherAccountGetsTheValuesOfThisRunAtOnce) {
  server.pages["remote_config.json"] = R"({"tormek_day_finish_event_summerend2019": "1/2/2099"})";
  Open("InitScene");
  CacheRemoteConfig::GetMaxGemDropOneDay(33);
  ASSERT_TRUE(CachePvp::SetPlayerData(VeteranRecord(), ""));
  EXPECT_EQ(CacheRemoteConfig::GetDayFinishEvent(), "1/2/2099");
  EXPECT_EQ(CacheRemoteConfig::GetMaxGemDropOneDay(), GameContext::MAX_GEM_DROP_ONEDAY_DF);
}

TEST_F(TuningTest, AnAddressFollowsTheSettingsUnlessTheServiceNamesAnother) {
  server.pages["remote_config.json"] = R"({"tormek_url_giftcode": "https://gifts"})";
  Open("InitScene");
  Settings::port = 7000;  // ./play --port 7000
  EXPECT_EQ(CacheRemoteConfig::GetSeverPvp(), "http://localhost:7000/tormek-vashu/");
  EXPECT_EQ(CacheRemoteConfig::GetUrlGiftCode(), "https://gifts");
}

TEST_F(TuningTest, FollowsTheOperatorToAnotherServerButNoForeignSavedGame) {
  // Returns what the next start connects to and downloads.
  auto start = [this] {
    server.connections.clear();
    server.downloads.clear();
    server.isSilent = true;  // answers take their time
    Restart();
    hand.Wait(0.2);
    server.isSilent = false;
    hand.Wait(0.5);
    std::string visited;
    for (const auto& list : {server.connections, server.downloads}) {
      for (const std::string& address : list) visited += address + '\n';
    }
    return visited;
  };
  auto comeFromElsewhere = [] {
    Store::SetText("tormek_url_pvp_servers_", "http://foreign/game/");
    Store::SetText("asset_bundle_url", "http://foreign/config.txt");
  };
  comeFromElsewhere();
  EXPECT_EQ(start().find("foreign"), std::string::npos);
  Store::SetText("asset_bundle_url", "");
  EXPECT_NE(start().find(Settings::Get().DataSetIndex()), std::string::npos);

  for (const std::string& host : {std::string("http://second/"), std::string("http://third/")}) {
    server.pages["remote_config.json"] = R"({"tormek_url_pvp_servers": ")" + host + "game/\"}";
    start();
    server.Push("client_config", R"({"assetBundleUrl": ")" + host + "config.txt\"}");
    hand.Wait(0.1);
    const std::string visited = start();
    EXPECT_NE(visited.find(host + "game/"), std::string::npos) << visited;
    EXPECT_NE(visited.find(host + "config.txt"), std::string::npos) << visited;
  }
  auto changeAccount = [] {
    SavedKey::DeleteThoseOfAccount();
    CachePvp::Code("100002");
  };
  auto installAnew = [] {
    CachePvp::ClearPlayerPref();
    Secrets::Set("tormek_url_pvp_servers_", "");
  };
  for (void (*happen)() : {+comeFromElsewhere, +changeAccount, +installAnew}) {
    happen();
    const std::string visited = start();
    EXPECT_EQ(visited.find("foreign"), std::string::npos);
    EXPECT_TRUE(visited.starts_with("http://third/")) << "the account is there";
  }

  server.pages["remote_config.json"] = "{}";
  start();
  EXPECT_NE(start().find(Settings::Get().GameServer()), std::string::npos);
}

TEST_F(TuningTest, AFailedFetchChangesNothingAndEndsWithinFiveSeconds) {
  CachePvp::RequireLevelPlayPvp(2);
  server.pages["remote_config.json"] = "<html>Please log in to this hotel's network</html>";
  for (bool isSilent : {false, true}) {
    server.isSilent = isSilent;
    Restart(Quit, "InitScene");
    EXPECT_TRUE(hand.WaitUntil([] { return CachePvp::isRemoteConfigFetched; }, 5));
    EXPECT_EQ(CachePvp::RequireLevelPlayPvp(), 2);
  }
}

TEST_F(TuningTest, AnUnknownTutorialIsReplacedByTheUsualOne) {
  for (const char* name : {"LevelTutorial99", "../program", "Home"}) {
    server.pages["remote_config.json"] = R"({"tormek_test_level_tutorial_v2": ")" + std::string(name) + "\"}";
    Restart(Quit, "InitScene");
    EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "LevelTutorial2"; }, 2)) << name;
  }
}

TEST_F(TuningTest, KeepsTheDataSetThatTheIndexNames) {
  EXPECT_EQ(AutoLoadConfigFile::VersionNumber("1.2.5"), 12500);
  std::string own = std::to_string(AutoLoadConfigFile::VersionNumber(Program::Mine().version));
  std::string here = own + ',' + own + ',';
  server.pages = {{"/five", SetWithRows(5)},
                  {"/six", SetWithRows(6)},
                  {"/none", SetWithRows(0)},
                  {"/few_ranks", SetWithRows(6, "Ranks")},
                  {"/cut", "{\"Ra"}};
  const struct {
    std::string index;
    int enabled, version;
    size_t prizes;  // 0 when no set is kept
  } cases[] = {{"1,2,\n0,1,1,9,http://host/six\n" + here + "1,4,http://host/five,note\r\n", 1, 4, 5},
               {here + "1,4,http://host/five\r\n" + here + "0,5,http://host/six", 0, 5, 6},
               {here + "1,4,http://host/five\n" + here + "2,5,http://host/missing", 2, 4, 5},
               {here + "1,4,http://host/five\n" + here + "0,5\n" + here + "0,5,http://host/six", 1, 4, 5},
               {here + "1,4,http://host/none", 1, 1, 0},
               {here + "1,4,http://host/few_ranks", 1, 1, 0},
               {here + "1,4,http://host/cut", 1, 1, 0},
               {"", -1, 1, 0}};
  for (const auto& [index, enabled, version, prizes] : cases) {
    SCOPED_TRACE(index);
    CachePvp::ClearPlayerPref();
    server.pages["config.txt"] = index;
    Restart(Quit, "InitScene");
    EXPECT_EQ(CachePvp::assetBundleEnable(), enabled);
    EXPECT_EQ(CachePvp::assetBundleCurrentVersion(), version);
    auto kept = CachePvp::serializableSet();
    EXPECT_EQ(kept ? kept->LuckyBoxGolds->size() : 0, prizes);
  }
}

}  // namespace
