#include <algorithm>
#include <filesystem>

#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/object/scene.h"
#include "engine/object/template.h"
#include "engine/time/time.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "game/locale/script_localization.h"
#include "game/popups/notification_text.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/popup_rate.h"
#include "game/rewards/pane_first_rewards.h"
#include "game/state/cache_game.h"
#include "game/state/config_loader_init.h"
#include "game/state/vuro_cache_game.h"
#include "tests/play.h"
#include "tests/scripted_server.h"

namespace {

struct PopupsTest : OnlinePlay {
  PopupManager& run() { return *PopupManager::Instance(); }
  PopupManagerPelar& scene() { return *PopupManagerPelar::Instance(); }
  bool IsOpen(const char* object) { return bool(Scenes::Find(object)); }
};

TEST_F(PopupsTest, HiddenPersistentPopupsSurviveSceneChanges) {
  Open("Popups");
  run().ShowClanPopup();
  Ref<SceneObject> clan = run().FindPopup("clan");
  run().ShowClanPopup();
  EXPECT_EQ(run().FindPopup("clan"), clan);
  run().HideClanPopup();

  Open("Home");
  EXPECT_FALSE(run().IsClanPopupActive());
  run().ShowClanPopup();
  EXPECT_EQ(run().FindPopup("clan"), clan);
  EXPECT_EQ(clan->parent(), Scenes::Find("UI Root"));

  Open("Popups");  // an open one goes with its scene
  EXPECT_FALSE(run().IsClanPopupActive());
  EXPECT_FALSE(clan);
  run().ShowClanPopup();
  EXPECT_TRUE(run().IsClanPopupActive());
}

TEST_F(PopupsTest, TheShopIsCreatedClosedAndOpensItsInnerPart) {
  Open("Home");
  Ref<SceneObject> shop = scene().FindPopup("POPUP_SHOP");
  ASSERT_TRUE(shop);
  EXPECT_FALSE(scene().IsActiveShopPopup());
  scene().ShowShopPopup();
  EXPECT_TRUE(scene().IsActiveShopPopup());
  hand.Wait(0.3);
  hand.Tap("popup_shop/back");
  EXPECT_FALSE(scene().IsActiveShopPopup());
  EXPECT_TRUE(shop->activeInTree());
}

TEST_F(PopupsTest, ShowingThemAgainLiftsThemNoFurther) {
  Open("Home");
  auto order = [&](const char* key) { return scene().FindPopup(key)->GetInChildren<Panel>(true)->order(); };
  std::set<int> orders;
  for (int i = 0; i < 120; ++i) {
    scene().ShowSettingPopup();
    scene().ShowPanelCoinGem();
    orders.insert(order("PANEL_COIN_GEM_TOP"));
  }
  EXPECT_EQ(orders.size(), 1);
  EXPECT_GT(order("PANEL_COIN_GEM_TOP"), order("POPUP_SETTING"));
  EXPECT_THROW(scene().FindPopup("POPUP_SETING"), DataError);
}

TEST_F(PopupsTest, SomePopupsHideTheWorldChat) {
  struct {
    const char* name;
    std::function<void()> show, hide;
    bool leaves, returns;
  } cases[] = {
      {"settings", [&] { scene().ShowSettingPopup(); }, [&] { scene().HideSettingPopup(); }, false, false},
      {"exit", [&] { scene().ShowExitGamePopup(); }, [&] { scene().HideExitGamePopup(); }, true, true},
      {"level", [&] { scene().ShowSelectLevelPopup(); }, [&] { scene().HideSelectLevelPopup(); }, false, true},
      {"mail", [&] { run().ShowMailPopup(); }, [&] { run().HideMailPopup(); }, true, true},
      {"tournament", [&] { run().ShowTournamentPopup(); }, [&] { run().HideTournamentPopup(); }, true, false},
  };
  Open("Home");
  auto isThere = [this] { return run().FindPopup("chat_world")->activeInTree(); };
  for (auto& each : cases) {
    run().ShowChatWorldPopup();
    each.show();
    EXPECT_NE(isThere(), each.leaves) << each.name;
    run().HideChatWorldPopup();
    each.hide();
    EXPECT_EQ(isThere(), each.returns) << each.name;
  }
  scene().ShowSelectLevelPopup();
  run().HideChatWorldPopup();
  run().ShowChatWorldPopup();
  EXPECT_FALSE(isThere()) << "beside the choice before a level";
  Open("Popups");
  scene().HideSelectLevelPopup();
  EXPECT_FALSE(isThere()) << "away from home";
}

TEST_F(PopupsTest, ToastsThatComeTooSoonAreLost) {
  auto shown = [] { return Scenes::FindAll<NotificationText>().size(); };
  struct {
    double wait;
    size_t shown;
  } steps[] = {{0, 1}, {0, 1}, {0.2, 1}, {0.2, 2}, {1.2, 2}, {1.4, 1}};
  Open("Popups");
  Time::SetScale(0);  // a pause stops none of them
  for (auto& step : steps) {
    hand.Wait(step.wait);
    run().ShowToast("No connection");
    EXPECT_EQ(shown(), step.shown) << Time::Real();
  }
  hand.Wait(1.4);
  for (auto& step : steps) {
    hand.Wait(step.wait);
    scene().ShowTextNotifiToast("Not enough gold", false, 1.31f, 0);
    EXPECT_EQ(shown(), step.shown) << Time::Real();
  }

  hand.Wait(1.4);
  scene().ShowTextNotifiToast("Claimed", true, 1.31f, 0.5f);
  EXPECT_FALSE(scene().readyShowNotifi());
  hand.Wait(0.6);
  EXPECT_EQ(shown(), 1);

  run().ShowToast("No connection");
  Open("Home");
  hand.Wait(0.4);
  run().ShowToast("No connection");
  EXPECT_EQ(shown(), 1) << "after a change of scenes";
}

TEST_F(PopupsTest, APlayerWhoseProgressIsNotSavedReadsOfItOnceWhereverTheyAre) {
  auto isWarned = [] {
    return std::ranges::any_of(Scenes::FindAll<NotificationText>(), [](const Ref<NotificationText>& toast) {
      return toast->object().FindPart<Label>("words")->text() == ScriptLocalization::msg_progress_not_saved();
    });
  };
  Open("Level1");
  hand.Wait(5);
  hand.Tap("objectButtonPause");
  EXPECT_EQ(Time::Scale(), 0);
  // This folder keeps the save from being written.
  const std::string inTheWay = Folders::Data() + "/store.json.new";
  std::filesystem::create_directories(inTheWay + "/full");
  run().ShowToast("No connection");
  Store::SetInt("Coins", 1);
  EXPECT_FALSE(Store::Save());
  hand.Wait(1);
  EXPECT_TRUE(isWarned()) << "after another toast, in a pause";

  Open("Home");
  hand.Wait(1);
  EXPECT_TRUE(isWarned()) << "again, since the level closed too soon";
  hand.Wait(4);
  EXPECT_FALSE(Store::Save());
  hand.Wait(1);
  EXPECT_FALSE(isWarned());
  std::filesystem::remove_all(inTheWay);
}

TEST_F(PopupsTest, ARatingCountsOnce) {
  Open("Popups");
  GoOnline();
  EXPECT_FALSE(PopupRate::IsTheSameDay());
  for (const char* star : {"star3", "star5"}) {
    Device::Take();
    scene().ShowRatePopup();
    hand.Wait(0.5);
    hand.Tap(star);
    bool best = star == std::string("star5");
    EXPECT_EQ(Device::Take("open ").size(), best ? 1 : 0);
    EXPECT_EQ(IsOpen("popupThanks"), !best);
    hand.Wait(0.3);
    if (!best) hand.Tap("popupThanks/on");
    EXPECT_FALSE(scene().IsActiveRatePopup());
    EXPECT_TRUE(VuroCacheGame::IsAlreadyRate());
    EXPECT_EQ(CacheGame::GetNumberDailyQuestAchieved("RateGame"), 2);
    EXPECT_EQ(server.Take("star_rate").at(0)["star"].Int(), best ? 5 : 1);
  }
  EXPECT_TRUE(PopupRate::IsTheSameDay());
  EXPECT_EQ(VuroCacheGame::GetDayCountRate(), 2);
}

TEST_F(PopupsTest, QuittingNeedsConfirmation) {
  Open("Home");
  for (const char* answer : {"no", "yes"}) {
    hand.Wait(1);
    hand.Back();
    hand.Wait(0.5);
    EXPECT_FALSE(Engine::Quitting());
    hand.Tap(std::string("popup_exit_game/") + answer);
    EXPECT_EQ(Engine::Quitting(), answer == std::string("yes"));
  }
}

TEST_F(PopupsTest, AClosedFeatureSaysWhy) {
  Open("Popups");
  run().ShowForceUpdatePopup(true);
  EXPECT_TRUE(IsOpen("lMaintain"));
  run().ShowForceUpdatePopup(false);
  EXPECT_FALSE(IsOpen("lMaintain") || IsOpen("gMaintain"));
  EXPECT_TRUE(IsOpen("lUpdate") && IsOpen("gUpdate"));
  hand.Wait(0.5);
  Device::Take();
  hand.Tap("update/yes");
  EXPECT_EQ(Device::Take("open ").size(), 1);
  EXPECT_TRUE(run().IsForceUpdatePopupActive());
  hand.Tap("update/no");
  EXPECT_FALSE(run().IsForceUpdatePopupActive());
}

TEST_F(PopupsTest, TheTutorialIsFinishedWhenItsLastPopupOpens) {
  EXPECT_EQ(CacheGame::GetTutorialGame(), 0);
  Open("FinishTutorial");
  EXPECT_EQ(CacheGame::GetTutorialGame(), 1);
  hand.Wait(1);
  hand.Tap("next");
  EXPECT_FALSE(IsOpen("panelNPC"));
  EXPECT_TRUE(IsOpen("panelNewPlane"));
}

TEST_F(PopupsTest, FirstVictoriesShowAndBringTheirGifts) {
  using Kind = GameContext::LevelCampaignMode;
  ConfigLoaderInit::Instance();
  Open("Popups");
  struct {
    int level;
    Kind kind;
    const char* gold;
    bool received;
  } cases[] = {{3, Kind::Normal, "350", false}, {2, Kind::Normal, "340", true}, {2, Kind::Extra, "680", false}};
  CacheGame::SetMaxLevel(CacheGame::GetDifficultCampaign(), 3);
  for (auto& each : cases) {
    CacheGame::SetCurrentLevel(each.level);
    GameContext::levelCampaignMode = each.kind;
    Ref<SceneObject> pane = Instantiate("rewards/first_clear", Scenes::Find("UI Root"));
    EXPECT_EQ(pane->FindBelow("gift1")->FindPart<Label>("amount")->text(), each.gold);
    EXPECT_EQ(pane->FindBelow("gift3")->FindBelow("done")->activeInTree(), each.received) << each.gold;
    int gold = CacheGame::GetTotalCoin();
    PaneFirstRewards::GrantRewards();
    EXPECT_EQ(std::to_string(CacheGame::GetTotalCoin() - gold), each.gold);
    pane->Destroy();
  }
}

}  // namespace
