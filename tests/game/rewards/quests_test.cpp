#include <set>

#include "game/levels/main_scene.h"
#include "game/locale/script_localization.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/player/craft/player_init.h"
#include "game/rewards/quests/achievement.h"
#include "game/rewards/quests/daily_quests.h"
#include "game/state/config_tables.h"
#include "game/state/vip_bonus_value.h"
#include "game/state/vuro_cache_game.h"
#include "tests/dodger.h"
#include "tests/game/rewards/rewards_play.h"
#include "tests/one_save.h"

namespace {

using Kind = GameContext::TypeItemDailyQuest;

class QuestsTest : public RewardsPlay {
 public:
  static std::set<std::string> TodaysQuests() {
    std::set<std::string> names;
    for (const DailyQuest& quest : DailyQuests::Refresh()) names.insert(EnumText(quest.kind));
    return names;
  }
  // All kinds that come up in a year.
  static std::set<std::string> QuestsOfAYear() {
    std::set<std::string> all;
    for (int day = 0; day < 365; ++day) {
      NextDay();
      all.merge(TodaysQuests());
    }
    return all;
  }
  static void Complete(int count) {
    for (const DailyQuest& quest : DailyQuests::Refresh()) {
      if (count-- > 0) CacheGame::Count({quest.kind}, quest.target);
    }
  }
  void FlyFirstLevel() {
    GameContext::modeGamePlay = GameContext::ModeGamePlay::Campaign;
    CacheGame::SetCurrentLevel(1);
    CacheGame::SetSpeedPlayer(0);
    Open("Level1");
    hand.Wait(2);
    Dodger dodger(hand, *AllPlayerManager::LocalPlayer());
    while (!MainScene::Instance()->gameFinished && MainScene::Instance()->timePlayLevel < 300) {
      Scenes::FindFirst<PanelSkillController>()->BtnUseSkill();
      dodger.Play(1);
    }
    hand.Wait(6);
  }
  static bool Marked() { return Scenes::Find("quests")->FindChild("glowBtnQA")->active(); }
};

TEST_F(QuestsTest, EachDayHasTwoHardAndThreeEasyQuestsOfDifferentGroups) {
  for (int day = 0; day < 200; ++day, NextDay()) {
    std::set<std::string> quests = TodaysQuests();
    std::set<uint32_t> groups;
    for (const std::string& name : quests) groups.insert(DailyQuestConfig::Get(name).levelQuest);
    ASSERT_EQ(groups.size(), 5u);
    ASSERT_EQ(std::ranges::count_if(quests, [](auto& name) { return name.ends_with("Hard"); }), 2);
    ASSERT_EQ(TodaysQuests(), quests) << "drawn once a day";
  }
}

TEST_F(QuestsTest, OnlyQuestsThatCanBeDoneAreDrawn) {
  std::set<std::string> expected;
  for (std::string group : {"GetGold", "UseTimeSphere", "KillBoss", "PassLevel", "KillEnemy", "LuckyWheel"})
    expected.insert({group + "Easy", group + "Hard"});
  EXPECT_EQ(QuestsOfAYear(), expected);
  CacheGame::SetMaxLevel("Normal", 14);
  for (std::string mode : {"PlayEndless", "PlayPvp", "WinPvp"}) expected.insert({mode + "Easy", mode + "Hard"});
  EXPECT_TRUE(QuestsOfAYear().contains("RateGame"));
  VuroCacheGame::SetAlreadyRate();
  expected.insert("ShareFacebook");
  EXPECT_EQ(QuestsOfAYear(), expected);
}

TEST_F(QuestsTest, APoolThatIsTooSmallGivesWhatItHas) {
  std::string table = "three\r\nheading\r\nlines\r\n";
  for (const auto& [name, row] : DailyQuestConfig::GetDictionary())
    table += name + "\tAny\t" + (name.starts_with("Kill") ? "1" : "2") + "\t10\r\n";
  DailyQuestConfig::Parse(table);
  NextDay();
  Press("quests");
  EXPECT_EQ(TodaysQuests().size(), 2u);
  DailyQuestConfig::Parse("");  // the next start reads the shipped table again
}

TEST_F(QuestsTest, ChestsOpenWithOneTwoThreeAndFiveQuestsAndPayOnce) {
  GoOnline();
  Stock expected = Owned();
  Complete(4);
  GoHome();
  EXPECT_TRUE(Marked());
  VipBonusValue::rewardsDailyTask = 1;
  Press("quests");
  for (int chest : {1, 2, 3}) {
    for (const Reward& gift : DailyQuests::GiftsOf(chest)) expected[gift.key()] += 2 * gift.amount;
    InOneSave([&] { Press("claimChest"); });
    Press("confirm");
  }
  Press("claimChest");
  EXPECT_TRUE(Reads(ScriptLocalization::Notifi_DailyQuest_PleaseComplete()));
  EXPECT_EQ(Owned(), expected);
  EXPECT_FALSE(Marked());
  EXPECT_EQ(server.Take("update_player").back()["why"], Json("Btn_Clamp_DailyQuest"));

  NextDay();
  Press("dailyTab");
  EXPECT_EQ(DailyQuests::StatusOf(1), DailyQuests::Locked);
  EXPECT_TRUE(std::ranges::all_of(DailyQuests::Refresh(), [](auto& quest) { return !quest.done && !quest.reached; }));
}

TEST_F(QuestsTest, AllFiveAreCompletedByPlayAndTheFourChestsClaimed) {
  // A day whose quests can all be done in the first level and on the wheel.
  const std::set<std::string> wanted = {"GetGoldEasy", "UseTimeSphereEasy", "PassLevelEasy", "KillEnemyHard",
                                        "LuckyWheelHard"};
  while (TodaysQuests() != wanted) NextDay();
  Press("wheelButton");
  for (const char* button : {"btnFreeSpinSprite", "spin"}) {
    Press(button);
    hand.Wait(5);
  }
  for (int flight = 0; flight < 15 && DailyQuests::StatusOf(5) != DailyQuests::Claimable; ++flight) {
    FlyFirstLevel();
    GoHome();
  }
  for (const DailyQuest& quest : DailyQuests::Refresh()) EXPECT_TRUE(quest.done) << quest.term << quest.ProgressText();

  Press("quests");
  for (int chest : DailyQuests::kChests) {
    Stock before = Owned();
    Press("claimChest");
    Press("confirm");
    EXPECT_NE(Owned(), before);
    EXPECT_EQ(DailyQuests::StatusOf(chest), DailyQuests::Claimed);
  }
}

TEST_F(QuestsTest, AnUpgradeThatReachesAGoalMarksTheButtonAtOnce) {
  CacheGame::Count(GameContext::TypeItemAchievements::GetUpgrade, 2);  // of 3
  CacheGame::SetTotalCoinJorVO(1000);
  EXPECT_FALSE(Marked());
  Press("ships");
  Press("btnUpgrade");
  EXPECT_TRUE(Marked());
}

TEST_F(QuestsTest, ASpinThatCompletesAQuestMarksTheButtonAtOnce) {
  while (!TodaysQuests().contains("LuckyWheelEasy")) NextDay();
  EXPECT_FALSE(Marked());
  Press("wheelButton");
  Press("btnFreeSpinSprite");
  EXPECT_TRUE(Marked());
}

TEST_F(QuestsTest, RatingTheGameCompletesItsQuest) {
  CacheGame::SetMaxLevel("Normal", 14);
  while (!TodaysQuests().contains("RateGame")) NextDay();
  Press("quests");
  Press("rate");
  EXPECT_TRUE(VuroCacheGame::IsAlreadyRate());
  EXPECT_EQ(DailyQuests::Refresh().back().kind, Kind::RateGame) << "complete quests come last";
  EXPECT_EQ(DailyQuests::StatusOf(1), DailyQuests::Claimable);
}

TEST_F(QuestsTest, AchievementsAreClaimedTierByTierAndNotBeyondTheLast) {
  using enum GameContext::TypeItemAchievements;
  CacheGame::Count(KillEnemy, 600);  // past the targets 100 and 500
  Press("quests");
  Press("achievementsTab");
  for (int tap = 0; tap < 3; ++tap) InOneSave([&] { Press("btnReward_Obj"); });  // the furthest comes first
  EXPECT_TRUE(Reads(ScriptLocalization::Notifi_Achi_PleaseComplete()));
  EXPECT_EQ(Achievement::Read(KillEnemy).tiersClaimed, 2);
  EXPECT_EQ(CacheGame::GetTotalCoin(), 1500);
  EXPECT_EQ(CacheGame::GetTotalItemPowerUp(), 2);

  CacheGame::Count(KillEnemy, 1'000'000);
  for (int tier = 2; tier < 8; ++tier) Press("btnReward_Obj");
  EXPECT_TRUE(Reads("Completed!"));
  EXPECT_EQ(CacheGame::GetCompleteAllLevelAchievement("KillEnemy"), 1);
  Stock before = Owned();
  EXPECT_FALSE(Achievement::Read(KillEnemy).Claim());
  EXPECT_EQ(Owned(), before);
}

}  // namespace
