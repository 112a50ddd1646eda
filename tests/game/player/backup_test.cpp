// The offer of a backup ship after the second defeat of a level.
#include "engine/time/time.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/player_controller.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/results/level_flow.h"
#include "game/results/popup_calling_backup.h"
#include "game/state/vuro_cache_game.h"
#include "tests/dodger.h"
#include "tests/game/player/ship_play.h"

namespace {

using enum AircraftTypeEnum;

class BackupTest : public ShipTest {
 protected:
  // A player at level 14 who owns three other ships, on a new day.
  BackupTest() {
    CacheGame::SetCurrentLevel(1);
    SetHighestLevel(14);
    for (auto [type, level] : {std::pair(SkyWraith, 20), std::pair(FuryOfAres, 60), std::pair(StarBomb, 20)}) {
      CraftEntry(type).Unlock();
      CraftEntry(type).SetLevel(level);
      VuroCacheGame::SetAircraftUsedTimePerDay(type, 0);
    }
  }

  static void SetHighestLevel(int level) { CacheGame::SetMaxLevel("Normal", level); }
  static bool Offered() { return PopupManagerPelar::Instance()->IsActiveCallingBackUpPopup(); }
  static bool Lost() { return LevelFlow::Instance()->popupLose->active(); }

  static void LoseShip() {
    Player().ChangeNumberLife(1 - Player().Life());
    Player().Get<PlayerController>()->PlayerDie(false);
  }

  // Loses the ship, pays for a revival, and loses it again.
  void LoseTwice(double thenWait = 1.2) {
    CacheGame::SetTotalGemJorVO(1000);
    Open("Level1");
    hand.Wait(4);
    LoseShip();
    hand.Wait(1.2);
    hand.Tap("popupRevival/gem");
    LoseShip();
    hand.Wait(thenWait);
  }

  static std::vector<AircraftTypeEnum> Listed(bool onlySelected = false) {
    std::vector<AircraftTypeEnum> types;
    for (auto& element : Scenes::FindAll<ElementCallingBackup>()) {
      if (!onlySelected || element->object().FindBelow("sSelected")->active()) types.push_back(element->AircraftType());
    }
    return types;
  }
  static std::vector<AircraftTypeEnum> Selected() { return Listed(true); }
};

TEST_F(BackupTest, ABackupShipWinsTheLevel) {
  Take(WingmanTypeEnum::GatlingGun, Rank::C, 10);
  Take(WingTypeEnum::WingOfJustice, Rank::C, 10);
  LoseTwice();
  EXPECT_EQ(Listed(), (std::vector{FuryOfAres, SkyWraith, StarBomb, MacBird, TwilightX, IceShard, ThunderBolt}));
  EXPECT_EQ(Selected(), std::vector{FuryOfAres});
  hand.Tap("btnConfirm");
  EXPECT_EQ(Ship().AircraftType(), FuryOfAres);
  EXPECT_EQ(Player().Life(), 1);
  EXPECT_EQ(VuroCacheGame::GetAircraftUsedTimePerDay(FuryOfAres), 1);

  Dodger dodger(hand, Player());
  while (!MainScene::Instance()->gameFinished && MainScene::Instance()->timePlayLevel < 300) dodger.Play(1);
  hand.Wait(6);
  EXPECT_TRUE(LevelFlow::Instance()->popupWin->active());
}

TEST_F(BackupTest, AQuickCallCancelsTheStopAndIsTheOnlyOne) {
  LoseTwice(0.85);
  hand.Tap("btnConfirm");
  hand.Wait(1);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_FALSE(Offered() || Lost());
  LoseShip();
  hand.Wait(1.2);
  EXPECT_TRUE(Lost() && !Offered());
}

TEST_F(BackupTest, OnlyShipsThatAreOwnedAndHaveCallsLeftCanBeChosen) {
  GameContext::CALLING_BACKUP_TIMES = 2;
  VuroCacheGame::SetAircraftUsedTimePerDay(FuryOfAres, 2);
  VuroCacheGame::SetAircraftUsedTimePerDay(StarBomb, 1);
  VuroCacheGame::SetAircraftUsedTimePerDay(MacBird, 0);
  VuroCacheGame::SetLastCallingBackUpAircraftUsed(int(StarBomb));
  LoseTwice();
  for (const char* refused : {"ship1", "ship4"}) hand.Tap(refused);
  EXPECT_EQ(Selected(), std::vector{StarBomb}) << "the one called last";
  auto isDimmed = [](const char* ship) { return Scenes::Find(ship)->FindBelow("sBGMask")->active(); };
  EXPECT_TRUE(isDimmed("ship1")) << "used up";
  EXPECT_FALSE(isDimmed("ship4")) << "locked";
  hand.Tap("ship2");
  EXPECT_EQ(Selected(), std::vector{SkyWraith});
  hand.Tap("btnConfirm");
  EXPECT_EQ(VuroCacheGame::GetLastCallingBackUpAircraftUsed(), int(SkyWraith));
}

TEST_F(BackupTest, WithoutACallTheLevelIsLost) {
  for (auto type : {SkyWraith, FuryOfAres, StarBomb}) VuroCacheGame::SetAircraftUsedTimePerDay(type, 1);
  LoseTwice();
  hand.Tap("btnConfirm");
  EXPECT_TRUE(Offered() && Selected().empty());
  hand.Tap("360,60");
  EXPECT_TRUE(Lost() && !Offered());

  SetHighestLevel(13);
  LoseTwice();
  EXPECT_TRUE(Lost() && !Offered());
}

}  // namespace
