#include "engine/data/random.h"
#include "engine/data/store.h"
#include "engine/device/ad_stand_in.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/ui/touch.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/levels/data_change_ui.h"
#include "game/levels/level_news.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/clan_war_messages.h"
#include "game/net/event_name.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/results/level_flow.h"
#include "game/results/popup_revival.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/home_init_data.h"
#include "game/state/vuro_cache_game.h"
#include "tests/dodger.h"
#include "tests/play.h"

namespace {

using enum GameContext::ModeGamePlay;
using enum GameStateType;
using Mode = GameContext::ModeGamePlay;

class PlayingTest : public Play {
 protected:
  PlayingTest() {
    CacheGame::SetCurrentLevel(1);
    CacheGame::SetSpeedPlayer(0);
  }

  static MainScene& Level() { return *MainScene::Instance(); }
  static PlayerInit& Player() { return *AllPlayerManager::LocalPlayer(); }
  static void End(GameStateType state) { LevelManagerCore::Instance()->OnGameStateChange(state); }
  static bool Shows(const std::string& name) {
    Ref<SceneObject> found = Scenes::Find(name);
    return found && found->activeInTree();
  }

  static std::string TextOf(const char* label) {
    return LevelFlow::Instance()->popupWin->FindPath(label)->Get<Label>()->text();
  }

  static void LoseShip() {
    Player().ChangeNumberLife(1 - Player().Life());
    Player().Get<PlayerController>()->PlayerDie(false);
  }

  // The finger draws the ship to a place of the world.
  void FlyTo(Vec2 place, double seconds) {
    Vec2 way = (place - Player().Aircraft()->position()) * 100;
    hand.Drag("360,640", std::to_string(360 + way.x) + ',' + std::to_string(640 + way.y), seconds);
  }

  void FightOn() {
    hand.WaitUntil([] { return !Player().Aircraft()->aircraftIsStopMove; }, 5);
    Dodger dodger(hand, Player());
    while (!Level().gameFinished && Level().timePlayLevel < 300) dodger.Play(1);
  }
};

// ---- how levels end

TEST_F(PlayingTest, EndsAsModeAndStateSay) {
  using Popup = Ref<SceneObject> LevelFlow::*;
  constexpr double kNever = -1;
  const struct {
    Mode mode;
    GameStateType state;
    Popup popup;
    double opens, stops;  // seconds until the popup comes, and until the game stands still
    const char* scene;
    double leaves;
  } cases[] = {
      {Campaign, Victory, &LevelFlow::popupWin, 5, kNever, nullptr, 0},
      {Campaign, GameOver, &LevelFlow::popupRevival, 0, 1, nullptr, 0},
      {Campaign, StopFromServer, nullptr, 0, kNever, nullptr, 0},
      {EndLess, Victory, &LevelFlow::popupLose, 1, 1, nullptr, 0},
      {EndLess, GameOver, &LevelFlow::popupLose, 1, 1, nullptr, 0},
      {Events, Victory, &LevelFlow::popupLose, 1, 1, nullptr, 0},
      {Events, GameOver, &LevelFlow::popupLose, 1, 1, nullptr, 0},
      {TryPlane, GameOver, nullptr, 0, kNever, "Home", 1},
      {pvp, GameOver, nullptr, 0, kNever, nullptr, 0},
      {ClanWarCollection, Victory, nullptr, 0, kNever, nullptr, 0},
      {ClanWarCollection, GameOver, &LevelFlow::popupClanWar, 1, kNever, "ClanWarEndGame", 2.5},
      {ClanWarBoss, Victory, &LevelFlow::popupClanWar, 6.5, kNever, "ClanWarEndGame", 7.5},
      {ClanWarBoss, GameOver, &LevelFlow::popupClanWar, 1, kNever, "ClanWarEndGame", 2},
      {ClanWarBoss, StopFromServer, &LevelFlow::popupClanWar, 1, kNever, "ClanWarEndGame", 2},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(EnumText(each.mode) + ' ' + EnumText(each.state));
    GameContext::modeGamePlay = each.mode;
    Open("Level1");
    End(each.state);
    double start = Time::Real(), opened = kNever, stopped = kNever;
    bool left = hand.WaitUntil(
        [&] {
          if (Scenes::ActiveName() != "Level1") return true;
          double now = Time::Real() - start;
          for (Popup popup :
               {&LevelFlow::popupWin, &LevelFlow::popupLose, &LevelFlow::popupRevival, &LevelFlow::popupClanWar}) {
            if (!((*LevelFlow::Instance()).*popup)->active() || opened != kNever) continue;
            EXPECT_EQ(popup, each.popup);
            opened = now;
          }
          if (Time::Scale() == 0 && stopped == kNever) stopped = now;
          return false;
        },
        8);
    EXPECT_NEAR(opened, each.popup ? each.opens : kNever, 0.05);
    EXPECT_NEAR(stopped, each.stops, 0.05);
    EXPECT_EQ(left, each.scene != nullptr);
    if (left) {
      EXPECT_EQ(Scenes::ActiveName(), each.scene);
      EXPECT_NEAR(Time::Real() - start, each.leaves, 0.3) << "loading included";
    }
  }
}

// ---- rewards of a victory

TEST_F(PlayingTest, AVictorySurvivesARestartAndStaticStateDoesNot) {
  CacheGame::SetTutorialGame(1);
  Open("Level1");
  End(Victory);
  hand.Wait(1);
  GameContext::numItemPowerGet = 3;
  Restart();
  EXPECT_EQ(GameContext::numItemPowerGet, 0);
  EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "SelectLevel"; }, 15));
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 2);
}

TEST_F(PlayingTest, SettlesAVictoryOnce) {
  CacheGame::SetCurrentLevel(3);
  CacheGame::SetMaxLevel("Normal", 3);
  Open("Level1");
  int reports = 0;
  LevelNews::OnEnded.Add(&Level(), [&](const LevelNews::End& end) {
    ++reports;
    EXPECT_TRUE(end.won);
    EXPECT_EQ(end.stars, "1,0,1");
  });
  PanelUITop::Instance()->SetTextCoin(100);
  Player().ChangeCoinPercentBonus(0.1f);
  Level().completeWithoutDying = false;
  int gold = CacheGame::GetTotalCoin();

  End(Victory);
  engine.Pause(true);
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 4) << "the program may not come back";
  int after = CacheGame::GetTotalCoin();
  EXPECT_GE(after, gold + 10) << "the ship's tenth, and what the first victory brings";
  engine.Pause(false);
  hand.Wait(9);
  EXPECT_TRUE(Shows("panelFirstRewardsLevel")) << "it was the first victory when the level ended";
  hand.Tap("popupWin/objBtnNext");
  hand.Tap("360,300");
  EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "Home"; }, 3)) << "after the first evening's levels";
  EXPECT_EQ(CacheGame::GetTotalCoin(), after);
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 4);
  EXPECT_EQ(CacheGame::GetNumStarLevel(3, 2, "Normal", GameContext::LevelCampaignMode::Normal), 0);
  EXPECT_EQ(reports, 1);
}

TEST_F(PlayingTest, AwardsEachStarForItsOwnCondition) {
  const struct {
    bool dies;
    int escaped;
    const char* stars;
  } cases[] = {{false, 0, "1,1,1"}, {true, 0, "1,0,1"}, {false, 1, "1,1,0"}};
  int number = 0;
  for (const auto& each : cases) {
    CacheGame::SetCurrentLevel(++number);
    Open("Level1");
    hand.Wait(3.2);
    if (each.dies) Player().Get<PlayerController>()->PlayerDie(false);
    Level().numEnemyKilled = 5;
    Level().totalEnemyCanDie = 5 + each.escaped;
    End(Victory);
    auto [won, unhurt, thorough] = LevelFlow::Instance()->SettleVictory().stars;
    EXPECT_EQ(std::to_string(won) + ',' + std::to_string(unhurt) + ',' + std::to_string(thorough), each.stars);
  }
}

TEST_F(PlayingTest, ReplayingAnOldLevelKeepsTheHighestOne) {
  CacheGame::SetMaxLevel("Normal", 5);
  Open("Level1");
  End(Victory);
  ASSERT_TRUE(hand.WaitUntil([] { return Shows("popupWin"); }, 6));
  hand.Wait(0.1);
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 5);
}

TEST_F(PlayingTest, CountsCoinsThatArriveAfterAnEarlySettling) {
  Open("Level1");
  Player().ChangeCoinPercentBonus(0.3f);
  PanelUITop::Instance()->SetTextCoin(100);
  End(Victory);
  engine.Pause(true);
  engine.Pause(false);
  int gold = CacheGame::GetTotalCoin();
  PanelUITop::Instance()->SetTextCoin(50);
  hand.Wait(8);
  EXPECT_EQ(CacheGame::GetTotalCoin(), gold + 65);
  EXPECT_EQ(CacheGame::GetNumberAchievementAchieved("GetGold"), 150);
  EXPECT_EQ(TextOf("lNumCoin"), "150");
  EXPECT_EQ(TextOf("lCoinBonus"), "+45");
  EXPECT_EQ(TextOf("btnVideoAdsSpr/price/words"), "+195");
}

TEST_F(PlayingTest, ShowsTheDoubledGoldOfAVideoTakenDuringTheCountUp) {
  VuroCacheGame::SetAlreadyPurchasePremiumPack(true);  // skips the video itself
  Open("Level1");
  Player().ChangeCoinPercentBonus(0.1f);
  PanelUITop::Instance()->SetTextCoin(100);
  End(Victory);
  ASSERT_TRUE(hand.WaitUntil([] { return Shows("popupWin"); }, 6));
  hand.Wait(0.6);
  hand.Tap("popupWin/btnVideoAdsSpr");
  hand.Wait(3);
  EXPECT_EQ(TextOf("lNumCoin"), "200");
  EXPECT_EQ(TextOf("lCoinBonus"), "+20");
}

TEST_F(PlayingTest, ADisconnectEndsAClanWarFightAfterItsToastEvenWhilePaused) {
  for (auto [mode, scene] : {std::pair{ClanWarCollection, "Home"}, {ClanWarBoss, "ClanWarEndGame"}}) {
    GameContext::modeGamePlay = mode;
    Open("Level1");
    hand.Wait(3.2);
    hand.Tap("objectButtonPause");
    ASSERT_EQ(Time::Scale(), 0);
    Messages::Send(EventName::ChangeProperties::DisconnectFromServer);
    hand.Wait(0.9);
    EXPECT_TRUE(Shows("toast"));
    EXPECT_FALSE(LevelFlow::Instance()->IsLeaving());
    hand.Wait(1.2);
    EXPECT_EQ(Scenes::ActiveName(), scene);
    EXPECT_FALSE(Shows("curtain"));
  }
}

TEST_F(PlayingTest, ADisconnectOnTheWayOutKeepsAWonClanWarFight) {
  GameContext::modeGamePlay = ClanWarCollection;
  Open("Level1");
  End(Victory);
  LevelFlow::Instance()->LeaveClanWar();
  Messages::Send(EventName::ChangeProperties::DisconnectFromServer);
  hand.Wait(2);
  EXPECT_EQ(Scenes::ActiveName(), "ClanWarEndGame");
  EXPECT_TRUE(CachePvp::winCollection);
}

TEST_F(PlayingTest, AWarsLateRulingLeavesOtherLevelsAlone) {
  using Answer = SCClanWarTakeDamage;
  for (Mode mode : {Campaign, ClanWarCollection, pvp}) {
    GameContext::modeGamePlay = mode;
    Open("Level1");
    for (int32_t status : {Answer::SUCCESS, Answer::PHASE_END, Answer::TIMEOUT})
      Messages::Send(EventName::ClanWar::ClanWarTakeDamage, Answer{{.status = status}});
    hand.Wait(1.2);
    EXPECT_EQ(Scenes::ActiveName(), "Level1");
    EXPECT_EQ(Level().outcome(), Playing);
  }
}

// ---- revival

TEST_F(PlayingTest, SellsNoLifeWithoutEnoughGems) {
  CacheGame::SetTotalGem(499, "", "");
  Open("Level1");
  End(GameOver);
  hand.Wait(1.2);
  hand.Tap("popupRevival/gem");
  EXPECT_TRUE(Shows("popupRevival"));
  EXPECT_EQ(CacheGame::GetTotalGem(), 499);
}

TEST_F(PlayingTest, TalliesALossOnceWhenRetryIsPressedTwice) {
  Open("Level1");
  int reports = 0;
  LevelNews::OnEnded.Add([&](const LevelNews::End&) { ++reports; });
  PanelUITop::Instance()->SetTextCoin(100);
  End(GameOver);
  hand.Wait(1.2);
  auto popup = Scenes::FindFirst<PopupRevival>();
  popup->ButtonRetry();
  popup->ButtonRetry();
  EXPECT_EQ(reports, 1);
  EXPECT_EQ(CacheGame::GetNumberAchievementAchieved("GetGold"), 100);
}

TEST_F(PlayingTest, SellsALifeOnce) {
  AdStandIn::Instance()->videoAvailable = false;
  CacheGame::SetTotalGem(600, "", "");
  Open("Level1");
  hand.Wait(5);
  LoseShip();
  EXPECT_TRUE(Shows("popupRevival"));
  hand.Tap("popupRevival/gem");
  EXPECT_EQ(CacheGame::GetTotalGem(), 600) << "too early: the finger was still steering";
  hand.Wait(1);
  hand.Tap("popupRevival/btnVideoAdsBox");
  EXPECT_TRUE(hand.WaitUntil([] { return Shows("toast"); }, 1)) << "there is no video";
  End(Victory);  // the last enemies left meanwhile
  hand.Tap("popupRevival/gem");
  EXPECT_EQ(CacheGame::GetTotalGem(), 100);
  EXPECT_FALSE(Shows("popupRevival"));
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_EQ(Player().Life(), 1);
  hand.Wait(5.2);
  EXPECT_TRUE(Shows("popupWin"));
}

TEST_F(PlayingTest, ARevivedShipCanBeHitAgain) {
  CacheGame::SetTotalGem(600, "", "");
  Open("Level1");
  hand.Wait(5);
  LoseShip();
  hand.Wait(1.2);
  hand.Tap("popupRevival/gem");
  ASSERT_EQ(Player().Life(), 1);
  Player().ChangeNumberLife(4);
  hand.Wait(3);  // its protection ends
  Template enemyShot = Template::FromData(Json::Parse(R"({"ZelbBullet": {}, "children": [
      {"name": "shape", "tag": "EnemyBullet", "layer": "EnemyBullet", "CircleCollider": {"radius": 0.1}}]})"));
  ZelbObjectPool::Instance()->GetBullet(enemyShot, Player().Aircraft()->position());
  hand.Wait(0.2);
  EXPECT_EQ(Player().Life(), 4);
}

TEST_F(PlayingTest, TheCountdownWaitsForTheVideoThatRevives) {
  Open("Level1");
  hand.Wait(5);
  LoseShip();
  hand.Wait(12.5);
  hand.Tap("popupRevival/btnVideoAdsBox");
  ASSERT_TRUE(AdStandIn::Instance()->showing());
  hand.Wait(2.5);  // ten seconds would have run out
  EXPECT_FALSE(Shows("popupLose"));
  engine.Pause(true);  // a phone shows it in front of the program
  AdStandIn::Instance()->Finish(true);
  engine.Pause(false);
  hand.Wait(0.2);
  EXPECT_FALSE(Shows("popupLose"));
  EXPECT_FALSE(Shows("popupPause")) << "the player is there";
  EXPECT_EQ(Player().Life(), 1);
}

TEST_F(PlayingTest, CountsALossOnce) {
  Open("Level1");
  hand.Wait(5);
  LoseShip();
  hand.Wait(13.8);
  EXPECT_TRUE(Shows("popupRevival"));
  hand.Wait(0.4);
  EXPECT_TRUE(Shows("popupLose")) << "ten seconds have run out";
  hand.Wait(1);
  hand.Back();
  EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "SelectLevel"; }, 3));
  EXPECT_EQ(CacheGame::GetNumLoseInOneLevel(1, "Normal"), 1);
}

TEST_F(PlayingTest, SellsLivesCheaperToSubscribers) {
  const struct {
    bool subscribed, bought;
    int price;
  } cases[] = {{false, false, 500}, {false, true, 350}, {true, false, 0}};
  for (const auto& each : cases) {
    PaidRecords::SetMembershipEnd(Calendar::Now() + Interval::Days(each.subscribed ? 1 : -1));
    VuroCacheGame::SetAlreadyBuyRoyalPack(each.bought);
    CacheGame::SetTotalGem(each.price, "", "");
    Open("Level1");
    End(GameOver);
    hand.Wait(1.2);
    hand.Tap("popupRevival/gem");
    EXPECT_FALSE(Shows("popupRevival")) << each.price;
    EXPECT_EQ(CacheGame::GetTotalGem(), 0);
  }
  PaidRecords::SetMembershipEnd({});
  VuroCacheGame::SetAlreadyBuyRoyalPack(false);
}

// ---- what the level counts

TEST_F(PlayingTest, DropsMorePowerUpsAfterLosses) {
  Open("Level1");
  DataChangeUI& tuning = *DataChangeUI::Instance();
  tuning.numLoseLevelList = {0, 2, 5};
  tuning.numItemPowerMaxList = {1, 2, 3};
  for (auto [lost, most] : {std::pair{0, 1}, {1, 2}, {2, 2}, {3, 3}, {5, 3}, {6, 3}}) {
    CacheGame::SetNumLoseInOneLevel(1, "Normal", lost);
    EXPECT_EQ(tuning.GetNumItemPowerMax(), most) << lost;
  }
}

TEST_F(PlayingTest, KeepsWhatWasEarnedApartFromWhatWasSpent) {
  Open("Level1");
  PanelUITop& counts = *PanelUITop::Instance();
  int gold = CacheGame::GetTotalCoin();
  counts.SetTextCoin(50);
  counts.SetTextCoin(-20);
  EXPECT_EQ(CacheGame::GetTotalCoin(), gold + 30);
  EXPECT_EQ(counts.curCoin, 50);
  CacheGame::SetTotalCoin(INT32_MAX - 1, "", "");
  int nearlyFull = CacheGame::GetTotalCoin();
  counts.SetTextCoin(5);
  EXPECT_GE(CacheGame::GetTotalCoin(), nearlyFull) << "gold must not wrap around";

  CacheGame::SetNumItemEvent(250);
  for (int i = 0; i < 3; ++i) counts.SetTextResourcesEvents(1);
  EXPECT_EQ(CacheGame::GetNumItemEvent(), 251) << "enough for today";
}

TEST_F(PlayingTest, EveryBulletReturnsToItsPool) {
  Open("Level1");
  hand.Wait(3.2);
  Player().Aircraft()->ShotWaveCutterGun();
  Ref<ZelbObjectPool> pool = ZelbObjectPool::Instance();
  Template enemyShot = Template::FromData(Json::Parse(R"({"ZelbBullet": {}, "children": [
      {"name": "shape", "tag": "EnemyBullet", "layer": "EnemyBullet", "CircleCollider": {"radius": 0.1}}]})"));
  for (float y : {10.f, 16.f})
    pool->GetBullet(enemyShot, {0, y})->Shot({}, {.speed = 3}, {}, 0);  // far above the screen
  pool->GetBullet(enemyShot, Player().Aircraft()->position());          // hits the ship, and does not move on
  int lives = Player().Life();
  hand.Wait(0.2);
  EXPECT_EQ(Player().Life(), lives - 1);
  EXPECT_EQ(pool->GetActiveBulletsList(enemyShot).size(), 0u);
  EXPECT_GT(pool->GetActiveBulletsList(Template("shots/wave")).size(), 0u);
  hand.Wait(5);
  EXPECT_EQ(pool->GetActiveBulletsList(Template("shots/wave")).size(), 0u);
}

TEST_F(PlayingTest, TheShipStaysOnScreenWhenTheWindowShrinks) {
  Screen::SetPixels({960, 1280});
  Open("Level1");
  hand.Wait(3.2);
  hand.Drag("300,300", "900,300");
  EXPECT_GT(Player().Aircraft()->position().x, 4);
  Screen::SetPixels({720, 1280});
  hand.Wait(0.1);
  EXPECT_LT(Player().Aircraft()->position().x, 3.6f);
}

// ---- pausing

TEST_F(PlayingTest, StopsTimeWhilePaused) {
  Open("Level1");
  hand.Wait(3.2);
  hand.Tap("objectButtonPause");
  EXPECT_TRUE(Shows("popupPause"));
  EXPECT_EQ(Time::Scale(), 0);
  hand.Tap("popupPause/gift");
  hand.Back();
  EXPECT_TRUE(Shows("popupPause")) << "the key closes what lies above first";
  hand.Wait(0.3);
  hand.Back();
  EXPECT_FALSE(Shows("popupPause"));
  EXPECT_EQ(Time::Scale(), 1);
  for (bool inSkill : {false, true}) {
    Level().activeSkillIsPlaying = inSkill;
    engine.Pause(true);
    engine.Pause(false);
    EXPECT_NE(Shows("popupPause"), inSkill);
    Level().activeSkillIsPlaying = false;
    hand.Wait(0.3);
    EXPECT_TRUE(Shows("popupPause")) << "a call costs no life, whenever it comes";
    hand.Back();
    hand.Wait(0.3);
  }
  Level().activeSkillIsPlaying = true;
  engine.Pause(true);
  engine.Pause(false);
  hand.Tap("360,300");
  Level().activeSkillIsPlaying = false;
  hand.Wait(0.3);
  EXPECT_FALSE(Shows("popupPause")) << "the player is back already";
  Input::Key("Back", true);
  int changes = 0;
  for (bool shown = false; changes < 9 && hand.WaitUntil([&] { return Shows("popupPause") != shown; }, 1); ++changes)
    shown = !shown;
  Input::Key("Back", false);
  EXPECT_EQ(changes, 1) << "a key that is held counts once";
  hand.Tap("popupPause/buttonRestart");
  EXPECT_EQ(GameContext::typeLoadPopupSelectCampaign, GameContext::TypeLoadPopupSelectCampaign::Main_Click_Retry);
  EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "SelectLevel"; }, 3));
}

// ---- whole levels

TEST_F(PlayingTest, IsWonByAPlayerWhoFights) {
  Open("Level1");
  FightOn();
  EXPECT_TRUE(hand.WaitUntil([] { return Shows("popupWin"); }, 6));
}

TEST_F(PlayingTest, IsLostByAnIdlePlayerAndWonAfterARevival) {
  CacheGame::SetTotalGem(500, "", "");
  Open("Level1");
  ASSERT_TRUE(hand.WaitUntil([] { return Shows("popupRevival"); }, 300));
  hand.Wait(1.2);
  hand.Tap("popupRevival/gem");
  FightOn();
  EXPECT_TRUE(hand.WaitUntil([] { return Shows("popupWin"); }, 6));
}

TEST_F(PlayingTest, TeachesAPlayerWhoFollowsTheHand) {
  for (const char* scene :
       {"LevelTutorial", "LevelTutorial1", "LevelTutorial2", "LevelTutorial3", "LevelTutorial4", "LevelTutorial5"}) {
    SCOPED_TRACE(scene);
    CacheGame::SetTutorialGame(0);
    Open(scene);
    int steps = 0;
    EXPECT_TRUE(hand.WaitUntil(
        [&] {
          if (Shows("fly")) FlyTo({2, -4}, 0.5), FlyTo({-2, -4}, 0.5), steps |= 1;
          if (Shows("collect")) FlyTo(Scenes::Find("pointer")->position(), 0.2), steps |= 2;
          if (Shows("dodge")) steps |= 4;
          if (Shows("skill")) hand.Wait(1), hand.Tap("buttonSkill"), steps |= 8;
          return Shows("popupFinishTutorial");
        },
        200));
    EXPECT_EQ(steps, 15);
    hand.Wait(1);
    EXPECT_EQ(CacheGame::GetTutorialGame(), 1);
    hand.Tap("popupFinishTutorial/next");
    hand.Wait(1);
    hand.Tap("popupFinishTutorial/play");
    EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "SelectLevel"; }, 3));
  }
}

// Taps random touch areas, wherever they lead. No exception may result.
TEST_F(PlayingTest, SurvivesRandomTaps) {
  CacheGame::SetMaxLevel("Normal", 4);
  Open("SelectLevel");
  int scenes = 0;
  for (int i = 0; i < 1200; ++i) {
    // Starting over keeps the player from spending all taps in a pile of popups.
    if (Engine::Quitting() || i % 60 == 59) Restart(Quit, "SelectLevel");
    std::string before = Scenes::ActiveName();
    std::vector<Ref<TouchArea>> areas = Scenes::FindAll<TouchArea>();
    if (Random::Chance(0.02f))
      hand.Back();
    else if (!areas.empty())
      hand.Tap(Random::Pick(areas)->object().name());
    hand.Wait(Random::Between(0, 0.6f));
    scenes += Scenes::ActiveName() != before;
  }
  EXPECT_GT(scenes, 3);
}

}  // namespace
