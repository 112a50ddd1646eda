#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/sound/sounds.h"
#include "engine/time/tween.h"
#include "engine/ui/label.h"
#include "game/frame/sound_manager.h"
#include "game/frame/spare/dont_destroy_manager.h"
#include "game/net/event_name.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/panel_coin_gem.h"
#include "game/start/direct_start.h"
#include "game/start/init_scene.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"
#include "game/state/vuro_cache_game.h"
#include "tests/play.h"
#include "tests/scripted_server.h"

namespace {

using Notes = std::vector<std::string>;

class Start : public Play {
 protected:
  bool Reaches(const std::string& scene, double seconds = 2) {
    return hand.WaitUntil([&] { return Scenes::ActiveName() == scene; }, seconds);
  }
  static std::string Shown(const char* name) { return Scenes::Find(name)->Get<Label>()->text(); }
  static std::string Amount(const char* purse) { return Scenes::Find(purse)->FindPart<Label>("amount")->text(); }
  static bool IsOpen(const char* name) { return bool(Scenes::Find(name)); }
};

TEST_F(Start, OpensTheSceneThatSuitsTheProgress) {
  const struct {
    int tutorial, level;
    const char* scene;
  } cases[] = {{0, 1, "LevelTutorial2"}, {1, 1, "SelectLevel"}, {0, 2, "SelectLevel"}, {0, 3, "Home"}, {1, 3, "Home"}};
  for (const auto& save : cases) {
    Store::DeleteAll();
    CacheGame::SetTutorialGame(save.tutorial);
    CacheGame::SetMaxLevel("Normal", save.level);
    Open("LoadStart");
    EXPECT_TRUE(Reaches(save.scene)) << "tutorial " << save.tutorial << ", level " << save.level;
    EXPECT_EQ(VuroCacheGame::GetVersion(), 1);
  }
}

TEST_F(Start, WaitsForTheRemoteChoiceOfTheTutorial) {
  ScriptedServer server;
  server.isSilent = true;
  Open("InitScene");
  Messages::Send(EventName::SyncData::NoSync);
  hand.Wait(1);
  EXPECT_EQ(Scenes::ActiveName(), "InitScene");
  server.pages["remote_config.json"] = R"({"tormek_test_level_tutorial_v2": "LevelTutorial5"})";
  server.isSilent = false;
  EXPECT_TRUE(Reaches("LevelTutorial5"));
}

TEST_F(Start, LogsInFirstWhereThereIsAServer) {
  using namespace EventName::SyncData;
  ScriptedServer server;
  server.isSilent = true;
  CacheGame::SetMaxLevel("Normal", 3);
  Open("InitScene");
  EXPECT_FALSE(Reaches("Home", 9.5));
  EXPECT_TRUE(Reaches("Home", 1));  // no answer

  Open("InitScene");
  Messages::Send(StopCoroutineWait);
  EXPECT_FALSE(Reaches("Home", 11));
  Messages::Send(NoSync);
  EXPECT_TRUE(Reaches("Home", 1));
}

TEST_F(Start, ScenesChangeBehindTheLoadingScreen) {
  Open("Home");
  bool ended = false;
  DelayedCall(0.01f, [&] { ended = true; });
  auto loading = LoadingSceneManager::Instance();
  loading->LoadSceneHomeUI("SelectLevel");
  loading->LoadSceneMainUI("Empty");
  EXPECT_TRUE(IsOpen("homeUI"));
  EXPECT_FALSE(IsOpen("mainUI"));
  EXPECT_GT(Shown("lToolTip").size(), 10u);
  EXPECT_EQ(Shown("percentText"), "0%");
  EXPECT_TRUE(hand.WaitUntil([] { return Shown("percentText") == "100%"; }, 1));
  EXPECT_TRUE(Reaches("SelectLevel"));
  EXPECT_FALSE(ended);
  EXPECT_FALSE(LoadingSceneManager::Instance()->loadingOpened);

  LoadingSceneManager::Instance()->LoadSceneMainUI("Home");
  EXPECT_TRUE(IsOpen("mainUI")) << "also while the last curtain is still fading";
}

TEST_F(Start, ADirectStartSelectsTheLevelOfItsScene) {
  for (const char* scene : {"Level4", "LevelTutorial2", "Home"}) SelectLevelOfScene(scene);
  EXPECT_EQ(CacheGame::GetCurrentLevel(), 4);
  EXPECT_FALSE(GameContext::IsExtraLevel());
  SelectLevelOfScene("Level3Ex");
  EXPECT_EQ(CacheGame::GetCurrentLevel(), 3);
  EXPECT_TRUE(GameContext::IsExtraLevel());
}

TEST_F(Start, SoundsFollowTheSwitches) {
  enum { kOff = 1, kOn = 2 };
  const struct {
    int sound, music;
    Notes heard;
  } cases[] = {{0, 0, {"sound coin_big"}}, {kOn, kOff, {"sound coin_big"}}, {kOff, kOn, {}}, {kOff, kOff, {}}};
  for (const auto& switches : cases) {
    Store::SetInt("SoundValue", switches.sound);
    Store::SetInt("MusicValue", switches.music);
    SoundManager::PlayHomeBG();
    EXPECT_EQ(Sounds::Music(), switches.sound == kOff || switches.music == kOff ? "" : "home");
    Device::Take("sound ");
    SoundManager::SoundGetCoinBig();
    EXPECT_EQ(Device::Take("sound "), switches.heard);
  }
}

TEST_F(Start, TheCoinSoundDependsOnTheAmount) {
  auto top = SceneObject::Make("top")->Add<DontDestroyManager>();
  const std::pair<int, Notes> cases[] = {
      {11, {"sound coin_big"}}, {10, {"sound coin_small"}}, {-5, {"sound coin_small"}}, {0, {}}};
  for (const auto& [amount, heard] : cases) {
    Device::Take("sound ");
    top->AddCoinTop(amount);
    EXPECT_EQ(Device::Take("sound "), heard) << amount;
  }
}

TEST_F(Start, SettingsAreSavedAndAppliedAtOnce) {
  Open("Home");
  EXPECT_EQ(Sounds::Music(), "home");
  hand.Wait(1);
  hand.Tap("settingsButton");
  EXPECT_EQ(Shown("lSensitivity"), "1");
  EXPECT_FLOAT_EQ(CacheGame::GetSpeedPlayer(), 0.2f);

  hand.Tap("btn_music");
  EXPECT_EQ(Store::Int("MusicValue"), 1);
  EXPECT_EQ(Sounds::Music(), "");
  hand.Tap("btn_music");
  EXPECT_EQ(Store::Int("MusicValue"), 2);
  EXPECT_EQ(Sounds::Music(), "home");
  SoundManager::PlayMainBG();  // a boss has come
  for (const char* music : {"", "boss"}) {
    hand.Tap("btn_music");
    EXPECT_EQ(Sounds::Music(), music);
  }
  Device::Take("sound ");
  hand.Tap("btn_sound");
  EXPECT_EQ(Device::Take("sound "), Notes());
  EXPECT_EQ(Sounds::Music(), "");

  hand.Tap("backgroundNotify");
  EXPECT_EQ(CachePvp::CanReceiveNotify(), 0);
  hand.Tap("backgroundColtrol");
  EXPECT_EQ(CacheGame::ValueColtrolButtonSkill, 0);
  hand.Tap("scrollbarValue");  // its middle
  EXPECT_EQ(Shown("lSensitivity"), "2.5");
  EXPECT_FLOAT_EQ(CacheGame::GetSpeedPlayer(), 0.5f);

  hand.Tap("rate");
  EXPECT_EQ(Device::Take("open "), Notes{"open market://details?id=com.tormek.vashu"});
  EXPECT_TRUE(VuroCacheGame::IsAlreadyRate());
  EXPECT_EQ(CacheGame::GetNumberDailyQuestAchieved("RateGame"), 2);

  hand.Back();
  EXPECT_FALSE(IsOpen("popup_setting"));
  hand.Wait(0.4);
  hand.Back();
  EXPECT_TRUE(IsOpen("popup_exit_game"));
}

TEST_F(Start, TheCurrencyBarCountsAndSaves) {
  Open("Home");
  hand.Wait(0.1);
  EXPECT_EQ(Amount("gold"), "1.000");
  auto bar = PanelCoinGem::Instance();
  const struct {
    int more;
    Notes heard;
    double seconds;
    const char* shown;
  } cases[] = {{0, {}, 0, "1.000"},
               {10, {"sound coin_small"}, 0.03, "1.010"},
               {11, {"sound coin_big"}, 0.033, "1.021"},
               {-500, {"sound coin_small"}, 1.5, "521"},
               {10000, {"sound coin_big"}, 2, "10.521"}};
  for (const auto& change : cases) {
    Device::Take("sound ");
    bar->AddCoinTop(change.more, "test", "");
    EXPECT_EQ(Device::Take("sound "), change.heard);
    hand.Wait(change.seconds * 0.9);
    if (change.seconds > 1) EXPECT_NE(Amount("gold"), change.shown);
    hand.Wait(change.seconds * 0.1 + 0.05);
    EXPECT_EQ(Amount("gold"), change.shown);
  }
  // A short count-up that follows a long one decides the final text.
  bar->AddGemTop(500, "test", "");
  bar->AddGemTop(5, "test", "");
  hand.Wait(2);
  EXPECT_EQ(Amount("gems"), "605");
  EXPECT_EQ(CacheGame::GetTotalGem(), 605);
}

}  // namespace
