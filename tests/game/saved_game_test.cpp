/*
 * Checks how the saved game keeps, guards and reports its numbers, texts and dates. Most tests
 * share a fixture that owns an engine and turns each change event into a line of text; a test
 * changes something, then compares the lines gathered since it last asked. Store::Discard() drops
 * what isn't on the disk yet, which shows what has really been saved. The last test stands apart:
 * a child process saves in a loop until it is killed, and the parent reads what it left.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/data/store.h"
#include "engine/device/ad_stand_in.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/device/remote_settings.h"
#include "engine/object/engine.h"
#include "engine/object/template.h"
#include "game/state/anti_cheat.h"
#include "game/state/cache_game.h"
#include "game/state/cache_remote_config.h"
#include "game/state/card.h"
#include "game/state/config_loader_init.h"
#include "game/state/data_remote.h"
#include "game/state/get_card_in_box.h"
#include "game/state/save_together.h"
#include "game/state/state_change.h"
#include "game/state/vuro_cache_game.h"

namespace {

class SavedGameTest : public testing::Test {
 protected:
  // The change events since the last call: "SetTotalGem 100 103 why where GemIn".
  std::vector<std::string> Told() { return std::exchange(told_, {}); }

  Engine engine;

 private:
  // Declared before listener_, since members are built in this order and the listener writes into
  // it.
  std::vector<std::string> told_;
  int listener_ = StateChange::Told.Add([this](const StateChange& change) {
    std::string line = change.what;
    for (const Json& value : {change.before, change.now}) line += ' ' + (value.IsText() ? value.Text() : value.Dump());
    for (const std::string& text : {change.why, change.where, change.counted, change.card}) {
      if (!text.empty()) line += ' ' + text;
    }
    told_.push_back(line);
  });
};

using Lines = std::vector<std::string>;

TEST_F(SavedGameTest, EditedValuesReadAsZeroAndAreReported) {
  AntiCheat::SetInt("a", -5);
  AntiCheat::SetIntConverted("b", 5, -7);
  AntiCheat::SetString("c", "Đà Nẵng");
  EXPECT_EQ(AntiCheat::GetInt("a", 1, -7), -5);
  EXPECT_EQ(AntiCheat::GetInt("b", 1, -7), 5);
  EXPECT_EQ(AntiCheat::GetString("c", "none"), "Đà Nẵng");
  // The checksum sees each letter outside ASCII as "?", so these two texts count as the same.
  EXPECT_EQ(AntiCheat::md5("c", std::string("Đà Nẵng")), AntiCheat::md5("c", std::string("?? N?ng")));
  EXPECT_EQ(Told(), Lines());

  Store::Delete("CHECKSUMb");  // older versions wrote none
  EXPECT_EQ(AntiCheat::GetIntConverted("old", "b", 1, -7), 5);
  EXPECT_EQ(Told(), Lines());

  // Each value is broken in its own way: a gets another number under the suffixed key where it is
  // kept, b keeps its number but not the matching checksum, c gets another text.
  Store::SetInt("anot_fake", 999);
  Store::SetText("CHECKSUMb", "x");
  Store::SetText("c", "Huế");
  // A number that fails its check reads as 0, not as the default 1 given here; a text falls back
  // to its default.
  EXPECT_EQ(AntiCheat::GetInt("a", 1, -7), 0);
  EXPECT_EQ(AntiCheat::GetInt("b", 1, -7), 0);
  EXPECT_EQ(AntiCheat::GetIntConverted("old", "b", 1, -7), 0);
  EXPECT_EQ(AntiCheat::GetString("c", "none"), "none");
  // For a text a missing checksum counts as tampering, unlike for the converted number above.
  Store::Delete("CHECKSUMc");
  EXPECT_EQ(AntiCheat::GetString("c", "none"), "none");
  // One line for each of the five reads, so a bad value is reported again when it is read again.
  EXPECT_EQ(Told(), (Lines{"tampered null 999 a", "tampered null 5 b", "tampered null 5 b", "tampered null Huế c",
                           "tampered null none c"}));
}

TEST_F(SavedGameTest, AConvertedKeyThatHoldsTextReadsAsItsDefault) {
  Store::SetText("b", "many");
  EXPECT_EQ(AntiCheat::GetIntConverted("old", "b", 3, -7), 3);
  EXPECT_EQ(AntiCheat::GetInt("b", 3, -7), 3);
}

TEST_F(SavedGameTest, TheFirstShipAndWingmanAreOwnedWithoutReadingTheStore) {
  CacheGame::SetSpaceShipIsUnlockedJorVO(1, 0);
  CacheGame::SetWingManIsUnlockedJorVO(1, 5);
  // With this checksum a real read of ship 1 would report tampering, so the empty list below
  // proves that the getter answers without one.
  Store::SetText("CHECKSUMMoKhoa11MayBay", "edited");
  EXPECT_EQ(CacheGame::GetSpaceShipIsUnlocked(1), 1);
  EXPECT_EQ(CacheGame::GetWingManIsUnlocked(1), 1);
  EXPECT_EQ(Told(), Lines());
}

TEST_F(SavedGameTest, OfTheGeneralCardsFromTheServerOnlyTheWingmensAreSavedAtOnce) {
  // The wingmen have to come first: a save after the other two could take their changes along and
  // hide that they don't save by themselves.
  VuroCacheGame::SetWingmanGeneralCardsJorVO(1);
  VuroCacheGame::SetSpaceShipGeneralCardsJorVO(2);
  VuroCacheGame::SetWingGeneralCardsJorVO(3);
  Store::Discard();
  EXPECT_EQ(VuroCacheGame::GetWingmanGeneralCards(), 1);
  EXPECT_EQ(VuroCacheGame::GetSpaceShipGeneralCards(), 0);
  EXPECT_EQ(VuroCacheGame::GetWingGeneralCards(), 0);
}

TEST_F(SavedGameTest, ConvertedNumbersOutOfRangeAreClampedAndLogged) {
  Lines logged;
  int listener = Log::Listen([&](Log::Kind, std::string_view text) { logged.emplace_back(text); });
  // The last values that fit. The stored form matches (value + 1) * -7: 306783378 * -7 =
  // -2147483646 and -306783378 * -7 = 2147483646 lie within 32 bits, while one step further
  // doesn't.
  for (int32_t value : {306783377, -306783379}) {
    CacheGame::SetTotalGemJorVO(value);
    EXPECT_EQ(CacheGame::GetTotalGem(), value);
  }
  EXPECT_EQ(logged, Lines());
  CacheGame::SetTotalGemJorVO(INT32_MAX);
  EXPECT_EQ(CacheGame::GetTotalGem(), 306783377);
  CacheGame::SetTotalGemJorVO(INT32_MIN);
  EXPECT_EQ(CacheGame::GetTotalGem(), -306783379);
  EXPECT_EQ(logged.size(), 2u);
  // The listener writes to a local list, so it must go before the test returns.
  Log::StopListening(listener);
}

TEST_F(SavedGameTest, ChangesRaiseEvents) {
  using Mode = CacheGame::Mode;
  struct Case {
    std::function<void()> change;
    Lines told;
  };
  // The cases share one store and run in order, so each starts from what the ones before left:
  // coins go 1000, 1010, 1021, 1020. A gain of 10 coins or 2 gems isn't counted as income, 11
  // coins are; a loss of one coin is counted already. The JorVO setters tell nothing. Gems or
  // energy set to the value they have tell nothing either, but general wing cards tell even of 0
  // to 0.
  const Case cases[] = {
      {[] { CacheGame::SetTotalCoin(1010, "Chest", "Map"); }, {"SetTotalCoin 1000 1010 Chest Map"}},
      {[] { CacheGame::SetTotalCoin(1021, "Chest", "Map"); }, {"SetTotalCoin 1010 1021 Chest Map GoldIn"}},
      {[] { CacheGame::SetTotalCoin(1020, "", ""); }, {"SetTotalCoin 1021 1020 GoldOut"}},
      {[] { CacheGame::SetTotalCoinJorVO(5); }, {}},
      {[] { CacheGame::SetTotalGem(100, "", ""); }, {}},
      {[] { CacheGame::SetTotalGem(102, "", ""); }, {"SetTotalGem 100 102"}},
      {[] { CacheGame::SetTotalGem(99, "", ""); }, {"SetTotalGem 102 99 GemOut"}},
      {[] { CacheGame::SetTotalEnergy(0, "", ""); }, {}},
      {[] { CacheGame::SetTotalEnergy(900, "", ""); }, {"SetTotalEnergy 0 900"}},
      {[] { CacheGame::SetNumStarLevel(3, 1, 1, "Hard", Mode::Normal); }, {"SetNumStarLevel 0 1"}},
      {[] { CacheGame::SetNumStarLevel(3, 1, 1, "Hard", Mode::Extra); }, {"SetNumStarLevelExtra 0 1"}},
      {[] { CacheGame::SetNumStarLevelJorVO(3, 2, 1, "Hard", Mode::Normal); }, {}},
      {[] { CacheGame::SetSpaceShipIsUnlocked(2, 1); }, {"SetSpaceShipIsUnlocked 0 1"}},
      {[] { VuroCacheGame::SetSpaceShipCards(AircraftTypeEnum::BataFD, 1, "Gift", "Shop"); },
       {"SetSpaceShipCards:BataFD 0 1 Gift Shop CardIn BataFD"}},
      {[] { VuroCacheGame::SetWingGeneralCards(0, "", ""); }, {"SetWingGeneralCards 0 0 WingGeneralCards"}},
      {[] { VuroCacheGame::SetWingCardsJorVO(WingTypeEnum::WingOfJustice, 4); }, {}},
  };
  for (const Case& each : cases) {
    each.change();
    EXPECT_EQ(Told(), each.told);
  }
}

TEST_F(SavedGameTest, ATransactionTellsOfItsChangesOnceTheyAreOnTheDisk) {
  GameContext::isInGameCampaign = true;
  SaveTogether([&] {
    CacheGame::SetTotalGem(110, "", "");
    // The inner transaction fails after its change, so the gems go back to 110, the value set by
    // the outer one, and the event for 7 is dropped.
    auto refused = [] {
      CacheGame::SetTotalGem(7, "", "");
      throw DataError("refused");
    };
    EXPECT_THROW(SaveTogether(refused), DataError);
    SaveTogether([] { CacheGame::SetTotalEnergy(900, "", ""); });
    EXPECT_EQ(Told(), Lines());
  });
  EXPECT_EQ(Told(), (Lines{"SetTotalGem 100 110 GemIn", "SetTotalEnergy 0 900"}));
  Store::Discard();
  EXPECT_EQ(std::pair(CacheGame::GetTotalGem(), CacheGame::GetTotalEnergy()), std::pair(110, 900));
}

TEST_F(SavedGameTest, CampaignProgress) {
  EXPECT_EQ(CacheGame::GetCurrentWorld(), 1);
  // Seven levels make a world. In whole numbers (7 - 1) / 7 + 1 = 1, (8 - 1) / 7 + 1 = 2 and (98 -
  // 1) / 7 + 1 = 14.
  for (auto [level, world] : {std::pair{7, 1}, {8, 2}, {98, 14}, {105, 15}}) {
    CacheGame::SetMaxLevel("Hell", level);
    EXPECT_EQ(CacheGame::GetCurrentWorld(), world);
  }
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 1);

  CacheGame::SetSpaceShipIsUnlocked(1, 0);
  EXPECT_EQ(CacheGame::GetSpaceShipIsUnlocked(1), 1);

  EXPECT_FALSE(CacheGame::HasFirstSessionGame());
  // Even 0 counts, since what matters is that a value has been saved.
  CacheGame::SetFirtSessionGame(0);
  EXPECT_TRUE(CacheGame::HasFirstSessionGame());
}

TEST_F(SavedGameTest, LentShipsEarnNoQuestProgress) {
  CacheGame::SetNumberDailyQuestAchieved("KillBossEasy", 1);
  Scenes::Load("LevelTryPlane");
  for (int i = 0; i < 3; ++i) engine.Frame(0.02);
  ASSERT_EQ(Scenes::ActiveName(), "LevelTryPlane");
  CacheGame::SetNumberDailyQuestAchieved("KillBossEasy", 2);
  CacheGame::SetNumberAchievementAchieved("KillBoss", 2);
  EXPECT_EQ(CacheGame::GetNumberDailyQuestAchieved("KillBossEasy"), 1);
  EXPECT_EQ(CacheGame::GetNumberAchievementAchieved("KillBoss"), 0);
}

TEST_F(SavedGameTest, DatesAreSavedAndOffersExpire) {
  const DateTime now(2019, 7, 20, 12, 30, 5);
  Calendar::Set(now);
  EXPECT_EQ(VuroCacheGame::GetCountdownFreeTime(), now - Interval::Days(200));
  EXPECT_EQ(VuroCacheGame::GetTimeFinishSaleCardPack(), now + Interval::Hours(24));
  EXPECT_EQ(VuroCacheGame::GetLuckyBoxExpiredDate(), now + Interval::Days(3));
  VuroCacheGame::SetNextTimeReward(now);
  VuroCacheGame::SetLastDayOf30Days();

  Calendar::Set(now + Interval::Days(1));
  // The first read saved its default, so a day later the date is still counted from the first day.
  EXPECT_EQ(VuroCacheGame::GetLuckyBoxExpiredDate(), now + Interval::Days(3));
  EXPECT_EQ(VuroCacheGame::GetNextTimeReward(), now);
  // It holds the day of the month on which it was set, the 20th, not today's 21st.
  EXPECT_EQ(VuroCacheGame::GetLastDayOf30Days(), 20);
  Store::SetText("M_NextTimeReward", "soon");
  EXPECT_EQ(VuroCacheGame::GetNextTimeReward(), DateTime());
}

TEST_F(SavedGameTest, EventsCollectWithinTheirBounds) {
  const std::string kIce = "IceCream_4_2019";
  VuroCacheGame::SetEventMissionProgress(2, 150);
  VuroCacheGame::AddEventMissionCollected(2, 80);
  // 150 + 80 would pass the mission's end at 200, so just 50 of the 80 are collected and added to
  // the resources.
  EXPECT_EQ(VuroCacheGame::GetEventMissionRemainProgress(2), 0);
  EXPECT_EQ(VuroCacheGame::GetEventResources(kIce), 50);
  EXPECT_EQ(VuroCacheGame::GetEventMissionRemainProgress(0), 0);
  EXPECT_EQ(VuroCacheGame::GetEventMissionMaxProgress(5), 0);

  // From 50 the resources go to 60, 70 and, instead of -30, 0. The flag decides whether a gain
  // also counts as accumulated, and spending doesn't lower that sum: it stays 10.
  VuroCacheGame::AddRemoveEventResources(kIce, 10, true);
  VuroCacheGame::AddRemoveEventResources(kIce, 10, false);
  VuroCacheGame::AddRemoveEventResources(kIce, -100, true);
  EXPECT_EQ(VuroCacheGame::GetEventResources(kIce), 0);
  EXPECT_EQ(VuroCacheGame::GetEventAccumulatedResources(kIce), 10);

  VuroCacheGame::RemoveSpinTickets(3);
  EXPECT_EQ(VuroCacheGame::GetSpinTickets(), 0);

  struct Case {
    DateTime now;
    const char* finish;
    bool runs;
  };
  // The event runs from 20 July up to but not including the finish, which is written month first:
  // read as 8 November, it would still run on 11 August. A finish that isn't a date means no
  // event.
  for (const Case& each : {Case{DateTime(2019, 7, 19, 23, 59), "8/11/2019", false},
                           {DateTime(2019, 7, 20), "8/11/2019", true},
                           {DateTime(2019, 8, 11), "8/11/2019", false},
                           {DateTime(2019, 7, 20), "never", false}}) {
    Calendar::Set(each.now);
    CacheRemoteConfig::GetDayFinishEvent(each.finish);
    VuroCacheGame::UpdateIsInEvent(kIce);
    EXPECT_EQ(VuroCacheGame::IsInEvent(kIce), each.runs) << each.now.Text("d/M/yyyy") << each.finish;
  }
}

TEST_F(SavedGameTest, CardBoxesGrantWhatTheyReport) {
  ConfigLoaderInit::Instance();
  for (int i = 0; i < 100; ++i) {
    GameContext::AddGiftToPlayer("BoxCard" + std::to_string(i % 4 + 1), 1, true, "Box", "");
    const Card* card = Card::OfGift(EnumText(GameContext::typeItemPopupItemReward));
    ASSERT_TRUE(card);
    int32_t won = GameContext::numItemPopupItemReward;
    Lines told = Told();
    ASSERT_EQ(told.size(), 1u);
    // The card's count already includes the win: with 7 cards after winning 3 the line must hold "
    // 4 7". The leading space keeps 14 from passing as 4.
    std::string counts = ' ' + std::to_string(card->Count() - won) + ' ' + std::to_string(card->Count());
    EXPECT_NE(told[0].find(counts + " Box CardIn"), std::string::npos) << told[0];
    EXPECT_TRUE(GetCardInBox::textCardShowToast.starts_with(std::to_string(won) + ' '));
  }
}

TEST_F(SavedGameTest, FormatsNumbersAndRecognisesAdNetworks) {
  for (auto [number, text] :
       std::initializer_list<std::pair<int64_t, const char*>>{{0, "0"},
                                                              {999, "999"},
                                                              {1000, "1.000"},
                                                              {-5000, "-5.000"},
                                                              {-500, "-500"},
                                                              {1234567, "1.234.567"},
                                                              {INT64_MAX, "9.223.372.036.854.775.807"}}) {
    EXPECT_EQ(GameContext::FormatNumber(number), text);
  }

  for (auto [list, id, higher] : {std::tuple{"", "north-7", false},
                                  {"south;north", "north-7", true},
                                  {"south;east", "north-7", false},
                                  {"south;", "north-7", true},
                                  {"south;", "", false}}) {
    CacheRemoteConfig::GetHigherPriceAdIds(list);
    // The id at the end, after "busy", is the one compared, so south in the list doesn't help.
    // "north" matches "north-7", so a part of the id is enough.
    AdStandIn::Instance()->networks = std::string("idle;0;south;busy;1;") + id;
    EXPECT_EQ(GameContext::IsHigherPriceAdNetwork(), higher) << list;
  }
  AdStandIn::Instance()->networks.reset();
  EXPECT_FALSE(GameContext::IsHigherPriceAdNetwork());
}

TEST_F(SavedGameTest, RemoteSettingsReplaceTheScenesOwn) {
  SceneObject::Make("DataRemote")->Add<DataRemote>();
  engine.Frame(0.02);
  EXPECT_EQ(DataRemote::PackRemoteModeHard, 1.5f);
  EXPECT_EQ(DataRemote::PackRemoteStarsLoadWave, 200);
  RemoteSettings::Receive({{"PackRemoteModeCrazy", 2.5}, {"PackRemote699", 7.9}});
  EXPECT_EQ(DataRemote::PackRemoteModeCrazy, 2.5f);
  // A setting of whole numbers drops the fraction: 7.9 becomes 7. One that wasn't received keeps
  // its value, as the next line shows.
  EXPECT_EQ(DataRemote::PackRemote699, 7);
  EXPECT_EQ(DataRemote::PackRemoteModeHard, 1.5f);
  RemoteSettings::Receive({});
}

void KillSoon() {
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  // SIGKILL can't be caught, so the process gets no chance to flush or to finish a write.
  kill(getpid(), SIGKILL);
}

// Saves the next number over and over; after each time the file "done" grows by a byte.
[[noreturn]] void SaveUntilKilled(const std::string& folder) {
  Store::Open(folder);
  std::filesystem::remove_all(Folders::Data());  // this process had one of its own
  std::ofstream done(folder + "/done");
  for (int32_t number = 1;; ++number) {
    CacheGame::SetTotalCoinJorVO(number);
    CacheGame::SetTotalGemJorVO(number);
    Store::Save();
    // The byte comes only after Save() has returned, and the flush hands it to the system, so it
    // outlives the process and stands for a finished save.
    done.put('.').flush();
    // Starting the killer after the first save guarantees at least one byte.
    if (number == 1) std::thread(KillSoon).detach();
  }
}

TEST(SavedGameDeathTest, LosesNothingWhenKilledWhileSaving) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // a fresh process, which runs this test up to the next line
  // The child inherits the variable, and false keeps it from being replaced there, so both
  // processes use the parent's folder although the child has a data folder of its own.
  setenv("TEST_SAVED_GAME", (Folders::Data() + "/killed").c_str(), false);
  std::string folder = getenv("TEST_SAVED_GAME");
  std::filesystem::create_directories(folder);
  EXPECT_EXIT(SaveUntilKilled(folder), testing::KilledBySignal(SIGKILL), "");
  Store::Open(folder);
  int32_t saved = int32_t(std::filesystem::file_size(folder + "/done"));
  EXPECT_GT(saved, 0);
  // The kill can fall between a save and its byte: with 41 bytes the store may hold 42, but not
  // 40.
  EXPECT_GE(CacheGame::GetTotalCoin(), saved);
  EXPECT_EQ(CacheGame::GetTotalGem(), CacheGame::GetTotalCoin());
}

}  // namespace
