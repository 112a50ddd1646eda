/*
 * Plays what follows a level: the wave count and pay of the endless mode, and the rewarded videos
 * offered after a victory or defeat. Each fixture opens its level in the constructor, after
 * setting the mode or the progress that the level starts from. The tests then destroy enemies or
 * end the level directly, answer the videos through the ad object, and compare the purse, the
 * counters and the visible popups.
 */
#include "engine/data/content.h"
#include "engine/draw/camera.h"
#include "game/enemies/base_enemy.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/results/popup_end_game_video.h"
#include "game/state/purse.h"
#include "game/state/serializable_set.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/map/map_play.h"

namespace {

using enum GameStateType;

// ---- the endless mode

class EndlessTest : public MapPlay {
 protected:
  EndlessTest() {
    // Has to be set before the level is opened in the next line.
    GameContext::modeGamePlay = GameContext::ModeGamePlay::EndLess;
    Open("ShortEndless");
  }

  // Destroys the wave's only enemy, and returns the hit points that it had.
  int ClearWave() {
    EXPECT_TRUE(hand.WaitUntil([] { return !LevelManager::aliveEnemy.Empty(); }, 10));
    BaseEnemy& enemy = *LevelManager::aliveEnemy.begin();
    // Read before the enemy dies, since the object may not outlast its death.
    int hitPoints = enemy.maxHP;
    enemy.Die(EnemyKilledBy::Player);
    hand.Wait(0.1);
    return hitPoints;
  }
};

TEST_F(EndlessTest, TheFirstEnemyOfAWaveHasThatWavesHitPoints) {
  int plain = ClearWave();
  // The factors are those of waves 2 to 6, relative to the first. The product is cut to a whole
  // number, so 1.5 times 25 would be 37.
  for (float factor : {1.f, 1.f, 1.5f, 1.5f, 1.f}) EXPECT_EQ(ClearWave(), int(float(plain) * factor));
}

TEST_F(EndlessTest, PaysForEachClearedWaveAndKeepsTheBest) {
  hand.WaitUntil([] { return !LevelManager::aliveEnemy.Empty(); }, 10);
  EXPECT_FALSE(Shows("lnumWave"));
  int32_t gold = Purse::Total(Purse::Gold), bonus = 0;
  for (int wave = 1; wave <= 3; ++wave) {
    ClearWave();
    bonus += NextWaveCoinEnlessSheet::Get(wave).NumResourcesGet;
  }
  EXPECT_EQ(Text("lnumWave"), "Wave 3");
  EXPECT_EQ(PanelUITop::Instance()->numCoinBonusEndless, bonus);
  // The bonus is in the purse after each wave and does not wait for the end of the game.
  EXPECT_EQ(Purse::Total(Purse::Gold), gold + bonus);
  LevelManagerCore::Instance()->OnGameStateChange(GameOver);
  EXPECT_EQ(CacheGame::GetMaxWavesEndlessReached(), 3) << "the player may quit now";
  // A wave cleared after the defeat, but before the result appears, still counts: the result and
  // the record both rise from 3 to 4.
  ClearWave();
  ASSERT_TRUE(hand.WaitUntil([] { return Shows("popupLose"); }, 10));
  hand.Wait(0.6);
  EXPECT_EQ(Text("lNumWave"), "Waves: 4");
  EXPECT_EQ(CacheGame::GetMaxWavesEndlessReached(), 4);
}

TEST_F(EndlessTest, TheCountStopsAtTheLastRowOfItsSheet) {
  int lastRow = NextWaveCoinEnlessSheet::GetDictionary().rbegin()->first;
  // Five beyond the last row, where the sheet has no pay to look up.
  LevelManager::OnNextWave(lastRow + 5);
  EXPECT_EQ(PanelUITop::Instance()->numWaveEndlessPassed, lastRow);
}

// ---- the video after a level

class EndGameVideoTest : public MapPlay {
 protected:
  EndGameVideoTest() {
    // Level 1 lies below the highest level, 9, so winning it repeats an old level; the crash test
    // moves to level 9 to make progress.
    CacheGame::SetMaxLevel("Normal", 9);
    CacheGame::SetCurrentLevel(1);
    VuroCacheGame::SetAlreadyRate();
    Open("Level1");
  }

  void WinAfterAMinute() {
    MainScene::Instance()->timePlayLevel = 60;
    ASSERT_TRUE(EndsWith(Victory, "popupWin"));
  }

  // Replaces the sheet by one row that gives gold and an unknown item.
  static void OfferGold(const std::string& key, int32_t gold) {
    // Starts from the built-in sheets, so that all others keep their rows.
    auto set = SerializableSet::BuiltIn();
    set.EndGameVideoRewards = {{{.NAME_ID = key, .typeGiftList = {"Gold", "Nothing"}, .numGiftList = {gold, 1}}}};
    Deserializer::Clear();
    Deserializer::Deserialize(std::move(set));
  }
};

// Only a watched video or the premium pack may pay, but each showing counts, including one that is
// closed: the first after the victory and five cases make 6.
TEST_F(EndGameVideoTest, GrantsItsRewardsOnlyForAWatchedVideoAndAlwaysCounts) {
  enum Answer { Watch, Skip, NoVideo, Close, Premium };
  WinAfterAMinute();
  EXPECT_TRUE(popups().IsActiveVideoEndgamePopup());
  Press("popup_video_endgame/close");
  const struct {
    Answer answer;
    const char* key;
    int32_t gold;
  } cases[] = {{Watch, "World2Show3", 70},
               {Skip, "World2Show4", 0},
               {NoVideo, "World2Show5", 0},
               {Close, "World2Show1", 0},
               {Premium, "World2Show2", 70}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.answer);
    OfferGold(each.key, 70);
    AdStandIn::Instance()->videoAvailable = each.answer != NoVideo;
    if (each.answer == Premium) VuroCacheGame::SetAlreadyPurchasePremiumPack(true);
    int32_t gold = Purse::Total(Purse::Gold);
    popups().ShowVideoEndgamePopup();
    hand.Wait(13.5);
    EXPECT_TRUE(Shows("popup_video_endgame/reward1"));
    // The row's second item has an unknown name, so it must not take up a place.
    EXPECT_FALSE(Shows("popup_video_endgame/reward2"));
    each.answer == Close ? hand.Back() : hand.Tap("popup_video_endgame/watch");
    hand.Wait(2);
    // While a video plays, the offer stays open behind it. In the other cases it has closed by
    // now, for premium players with the reward already granted.
    EXPECT_EQ(popups().IsActiveVideoEndgamePopup(), each.answer == Watch || each.answer == Skip);
    if (AdStandIn::Instance()->showing()) AdStandIn::Instance()->Finish(each.answer == Watch);
    hand.Wait(0.5);
    EXPECT_FALSE(popups().IsActiveVideoEndgamePopup());
    EXPECT_EQ(Purse::Total(Purse::Gold), gold + each.gold);
    EXPECT_EQ(popups().IsActiveItemRewardPopup(), each.gold > 0);
    popups().HideItemRewardPopup();
  }
  EXPECT_EQ(CacheGame::GetNumUseVideoEndGameOneDay(), 6);
}

// What a player owns, as far as a victory and the videos after it change it.
struct Won {
  int32_t highestLevel, gold, powerUps, lives, skills;
  bool operator==(const Won&) const = default;
  static Won Now() {
    return {CacheGame::GetMaxLevel("Normal"), Purse::Total(Purse::Gold), CacheGame::GetTotalItemPowerUp(),
            CacheGame::GetTotalItemLife(), CacheGame::GetTotalItemActiveSkill()};
  }
};

TEST_F(EndGameVideoTest, ACrashAfterAVictoryLosesNeitherItNorWatchedVideos) {
  CacheGame::SetCurrentLevel(9);
  // Gold collected in the level, which the first video has to pay at least once more.
  PanelUITop::Instance()->SetTextCoin(100);
  Won before = Won::Now();
  ASSERT_TRUE(EndsWith(Victory, "popupWin"));
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 10);
  Press("popupWin/btnVideoAdsSpr");
  AdStandIn::Instance()->Finish(true);
  EXPECT_GE(Purse::Total(Purse::Gold), before.gold + 100);
  Press("videoGift");
  Press("buttonWatchActive");
  AdStandIn::Instance()->Finish(true);
  hand.Wait(0.1);
  EXPECT_TRUE(Shows("claim/confirm"));

  // Taken while the gift's claim is still unconfirmed. After the crash the same amounts must be
  // there and the claim must be waiting again.
  Won won = Won::Now();
  Restart(Crash, "SelectLevel");
  hand.Wait(1);
  EXPECT_EQ(Won::Now(), won);
  EXPECT_TRUE(Shows("claim/confirm"));
}

TEST_F(EndGameVideoTest, TheVideoGiftButtonIsOnScreenAboveTheResult) {
  ASSERT_TRUE(EndsWith(Victory, "popupWin"));
  Vec2 button = Part("videoGift")->position();
  EXPECT_TRUE(Screen::Panels().Area().Contains(button));
  EXPECT_GT(button.y, Part("popupWin/title")->position().y);
}

TEST_F(EndGameVideoTest, TheVideoGiftButtonWaitsForAShopOpenedRightAfterADefeat) {
  ASSERT_TRUE(EndsWith(GameOver, "popupRevival"));
  // The offer of a revival comes first and has to run out before the defeat is shown.
  ASSERT_TRUE(hand.WaitUntil([] { return Shows("popupLose"); }, 15));
  hand.Wait(0.5);
  // Half a second after the result appears, before the gift button is due. The button must wait
  // until the shop is closed.
  Press("popupLose/shop");
  hand.Wait(2);
  EXPECT_FALSE(Shows("videoGift"));
  popups().HideShopPopup();
  hand.Wait(0.1);
  EXPECT_TRUE(Shows("videoGift"));
}

TEST_F(EndGameVideoTest, IsNotOfferedWithoutARowInItsSheet) {
  // The only row belongs to another key than the one due after this victory, so the lookup finds
  // nothing.
  OfferGold("World9Show1", 70);
  WinAfterAMinute();
  EXPECT_FALSE(popups().IsActiveVideoEndgamePopup());
}

}  // namespace
