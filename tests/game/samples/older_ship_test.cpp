// The older ship.
#include <set>

#include "engine/device/log.h"
#include "engine/input/input.h"
#include "engine/time/time.h"
#include "game/enemies/item_controller.h"
#include "game/frame/const.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/samples/kit/hud.h"
#include "game/samples/older_ship/player_controller_old.h"
#include "game/state/cache_game.h"
#include "tests/game/samples/pilot.h"
#include "tests/play.h"

namespace {

// Plays the "KitOlderShip" scene with a scripted finger. The helpers look their objects up in the
// running scene on each call, so they still work after the "again" button has started a new game.
class OlderShip : public Play {
 protected:
  static Ref<SceneObject> Ship() { return &Scenes::FindFirst<PlayerControllerOld>()->object(); }
  static PanelUITop& Panel() { return *PanelUITop::Instance(); }
  static std::string Notice() {
    auto notice = Scenes::FindFirst<Zorvik::HUDManager>()->object().FindPart<Label>("endGameNotification");
    // A notice that isn't shown reads as empty, whatever its label holds, so an empty text means
    // that the game is still on.
    return notice->object().active() ? notice->text() : "";
  }
  // The guns that fire now.
  static std::string Guns() {
    std::string guns;
    for (const char* name : {"mainWeaponZelb", "windSlashZelb", "missilesLeft", "missilesRight"}) {
      if (Ship()->FindPart<ZelbShotCtrl>(name)->shooting()) guns += std::string(name) + ' ';
    }
    return guns + (Ship()->FindBelow("laserHitScript")->active() ? "laser" : "");
  }
  static float Interval() { return Ship()->FindPart<ZelbShotCtrl>("mainWeaponZelb")->m_shotList[0].m_afterDelay; }
  void Take(const char* item) {
    // The item appears right on the ship, so that the next frames bring the two into contact; the
    // wait gives them time for it and counts towards the durations below.
    Pool::Named(Const::itemPoolName)->Take(item, {Ship()->position()});
    hand.Wait(0.05);
  }
};

TEST_F(OlderShip, FliesInAndWinsWithEveryPickUpOnTheWay) {
  Open("KitOlderShip");
  hand.Wait(1);
  EXPECT_TRUE(MainScene::Instance()->playerStopMove);
  EXPECT_TRUE(hand.WaitUntil([] { return !MainScene::Instance()->playerStopMove; }, 3));
  EXPECT_NEAR(Time::Now(), 1.38 + 1.5, 0.1);

  // An item may be gone by the end of the game, so the types are gathered at each look of the
  // pilot and compared only afterwards.
  std::set<std::string> fallen;
  auto over = [&] {
    for (auto& item : Scenes::FindAll<ItemController>()) fallen.insert(item->typeItem);
    return !Notice().empty();
  };
  Pilot pilot(hand, Ship());
  EXPECT_TRUE(pilot.PlayUntil(over, 240));
  EXPECT_EQ(Notice(), "VICTORY");
  for (const char* type : {"Gem", "CoinDiamond", "CoinGold", "CoinSilver", "CoinCopper", "PowerUp", "TimeSphere",
                           "HomingMissile", "Lazer", "Life", "SpeedShot", "WindSlash"})
    EXPECT_TRUE(fallen.contains(type)) << type;
  hand.Wait(5.5);
  EXPECT_GT(Ship()->position().y, 8) << "it flies off";
}

// An item gun replaces the one before, and counts in full.
TEST_F(OlderShip, GunsComeAndGoOnTime) {
  Open("KitOlderShip");
  hand.Wait(4.7);
  LevelManagerCore::Instance()->object().SetActive(false);  // no enemy disturbs
  const std::string main = "mainWeaponZelb ";
  EXPECT_EQ(Guns(), main);
  Take("older_ship/HomingMissile");
  EXPECT_EQ(Guns(), main + "missilesLeft missilesRight ");
  hand.Wait(4);
  Take("older_ship/Lazer");
  EXPECT_EQ(Guns(), "laser");
  hand.Wait(4.8);
  EXPECT_EQ(Guns(), "laser");
  // The laser was taken 0.05 + 4.8 = 4.85 s before the last check and 5.15 s before the next, so
  // it must last about 5 s.
  hand.Wait(0.3);
  EXPECT_EQ(Guns(), main);
  Take("older_ship/WindSlash");
  EXPECT_EQ(Guns(), "windSlashZelb ");
  hand.Wait(5.1);
  EXPECT_EQ(Guns(), main);

  Take("older_ship/SpeedShot");
  EXPECT_FLOAT_EQ(Interval(), 0.1f);
  hand.Wait(5.8);
  EXPECT_FLOAT_EQ(Interval(), 0.1f);
  hand.Wait(0.3);
  EXPECT_FLOAT_EQ(Interval(), 0.21f);
  Take("older_ship/SpeedShot");
  Take("older_ship/Lazer");
  hand.Wait(4.8);
  EXPECT_FLOAT_EQ(Interval(), 0.1f) << "the item gun has stopped the timer";
  // After this wait SpeedShot is 0.05 + 0.05 + 4.8 + 0.3 = 5.2 s old. Alone it held 0.1 for at
  // least 5.85 s, so it is the end of the laser that brings 0.21 back.
  hand.Wait(0.3);
  EXPECT_FLOAT_EQ(Interval(), 0.21f);

  const int coins = CacheGame::GetTotalCoin(), lives = Panel().curLife;
  for (const char* item : {"items/CoinCopper", "items/CoinSilver", "items/CoinGold", "items/CoinDiamond", "items/Gem",
                           "items/Life", "items/PowerUp", "older_ship/TimeSphere"})
    Take(item);
  EXPECT_EQ(GameContext::numItemPowerGet, 1);
  // The gun items above (HomingMissile and WindSlash once, Lazer and SpeedShot twice) make 6;
  // Life, PowerUp and TimeSphere make it 9.
  EXPECT_EQ(CacheGame::GetNumberAchievementAchieved("CollectItem"), 9) << "coins and gems don't count";
  EXPECT_EQ(CacheGame::GetTotalCoin(), coins + 1 + 2 + 3 + 5);
  EXPECT_EQ(Panel().curLife, lives + 1);
}

TEST_F(OlderShip, LosesAllItsLives) {
  Open("KitOlderShip");
  hand.Wait(3.2);
  EXPECT_EQ(Panel().curLife, 3);
  // No finger steers here, so the ship stays where it can be hit.
  EXPECT_TRUE(hand.WaitUntil([] { return Panel().curLife == 2; }, 60));
  EXPECT_TRUE(MainScene::Instance()->playerReloading);
  double hit = Time::Now();
  EXPECT_TRUE(hand.WaitUntil([] { return !MainScene::Instance()->playerReloading; }, 3));
  EXPECT_NEAR(Time::Now() - hit, 2.6, 0.05);
  EXPECT_TRUE(hand.WaitUntil([] { return Panel().curLife == 0; }, 60));
  EXPECT_EQ(Notice(), "GAME OVER");
  EXPECT_EQ(Time::Scale(), 0.5f);
  EXPECT_EQ(Guns(), "");
  hand.Wait(1);
  hand.Tap("again");
  hand.Wait(0.5);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_EQ(Panel().curLife, 3);
}

// The ship moves 1 + s times as far as the finger, where s is the setting for its speed.
TEST_F(OlderShip, FollowsTheFinger) {
  CacheGame::SetSpeedPlayer(0.5f);
  Open("KitOlderShip");
  // The ship obeys after 1.38 + 1.5 = 2.88 s, so 3.2 s is past the flight in.
  hand.Wait(3.2);
  Vec2 start = Ship()->position();
  hand.Down("300,600");
  hand.MoveTo("400,600", 0.5);
  hand.Up();
  // 100 pixels are one unit of the world, and with s = 0.5 the ship moves 1 * 1.5 units.
  EXPECT_NEAR(Ship()->position().x - start.x, 1.5f, 0.02f);
  EXPECT_NEAR(Ship()->position().y, start.y, 0.01f);
  hand.Drag("100,600", "700,600");
  // 600 pixels would take it 6 * 1.5 = 9 units to the right, so it has to stop at its limit, 3.39.
  EXPECT_NEAR(Ship()->position().x, 3.6f - 0.21f, 0.01f);
}

}  // namespace
