#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/stat.h>

#include <filesystem>
#include <set>

#include "engine/data/random.h"
#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "engine/object/event.h"
#include "engine/time/calendar.h"

namespace {

TEST(CalendarTest, ReadsAndWritesDates) {
  struct Case {
    const char *text, *form, *again;  // no form: any usual one
  };
  const Case cases[] = {
      {"31/12/2019 23:59:59", "dd/MM/yyyy HH:mm:ss", "2019-12-31 23:59:59"},
      {"2019/12/31 23:59:59", "dd/MM/yyyy HH:mm:ss", ""},
      {"31/12/2019 23:59:59 ", "dd/MM/yyyy HH:mm:ss", ""},
      {"1/12/2019", "dd/MM/yyyy", ""},
      {"1/12/2019", "d/M/yyyy", "2019-12-01 00:00:00"},
      {"29/02/2019", "dd/MM/yyyy", ""},
      {"", "dd/MM/yyyy", ""},
      {"7/20/2019", nullptr, "2019-07-20 00:00:00"},
      {"7/20/2019 12:30:05 AM", nullptr, "2019-07-20 00:30:05"},
      {"2020-02-29T17:30:00", nullptr, "2020-02-29 17:30:00"},
      {"20/7/2019", nullptr, ""},
      {"soon", nullptr, ""},
  };
  for (const Case& each : cases) {
    auto read = each.form ? DateTime::Parse(each.text, each.form) : DateTime::Parse(each.text);
    EXPECT_EQ(read ? read->Text("yyyy-MM-dd HH:mm:ss") : "", each.again) << each.text;
  }
  EXPECT_FALSE(DateTime::Parse("7/20/2019" + std::string(1'000'000, ' ')));
  EXPECT_EQ(DateTime().Text("d/M/yyyy H:mm"), "1/1/0001 0:00");
  EXPECT_EQ(DateTime(2027, 3, 1, 0, 5).Text("hh:mm") + DateTime(2027, 3, 1, 13, 5).Text(" hh:mm"), "12:05 01:05");
  EXPECT_EQ(DateTime() - Interval::Days(3), DateTime());
  EXPECT_EQ(DateTime(1970, 1, 2).Since1970(), 86400000);
  EXPECT_EQ(DateTime(2026, 12, 26).weekday(), 6);
  EXPECT_THROW(DateTime(2019, 0, 1), DataError);
  Interval left = DateTime(2020, 3, 1) - DateTime(2020, 2, 27, 22, 58, 57);
  EXPECT_EQ((std::array{left.days(), left.hours(), left.minutes(), left.seconds()}), (std::array{2, 1, 1, 3}));
}

TEST(CalendarTest, KeepsRunningFromASetTime) {
  Engine engine;
  Calendar::Set(DateTime(2019, 7, 20, 23, 59, 59));
  engine.Frame(2);
  EXPECT_EQ(Calendar::Now(), DateTime(2019, 7, 21, 0, 0, 1));
}

TEST(RandomTest, KeepsItsRangesAndItsSeed) {
  Random::Seed(7);
  std::set<int> below, through;
  for (int i = 0; i < 500; ++i) {
    below.insert(Random::Below(-1, 2));
    through.insert(Random::Through(-1, 2));
    float share = Random::Share();
    EXPECT_TRUE(share >= 0 && share < 1);
  }
  EXPECT_EQ(below, (std::set{-1, 0, 1}));
  EXPECT_EQ(through, (std::set{-1, 0, 1, 2}));
  EXPECT_EQ(Random::Below(3, 3), 3);
  auto draw = [] {
    std::vector<int> cards = {1, 2, 3, 4, 5, 6, 7, 8};
    Random::Seed(3);
    Random::Shuffle(cards);
    return cards;
  };
  EXPECT_EQ(draw(), draw());
  std::vector<int> drawn = draw();
  EXPECT_EQ(std::set<int>(drawn.begin(), drawn.end()).size(), 8u);
}

class StoreTest : public testing::Test {
 protected:
  StoreTest() {
    Log::SetOutput(false);
    Store::Open(folder);
  }
  ~StoreTest() override { Store::Open(Folders::Data()); }
  // Has no time limit of its own, so a slow machine cannot fail it.
  static void RunUntil(Engine& engine, const std::function<bool()>& done) {
    for (; !done(); usleep(1000)) engine.Frame(0.01);
  }
  std::vector<std::string> DamagedFiles() const {
    std::vector<std::string> texts;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
      if (entry.path().string().find("damaged") != std::string::npos) texts.push_back(*Files::Read(entry.path()));
    }
    return texts;
  }
  std::string Reopened(const std::string& key) {
    Store::Open(Folders::Data());
    Store::Open(folder);
    return Store::Text(key, "none");
  }

  std::string folder = [] {
    std::string made = Folders::Data() + "/store";
    std::filesystem::remove_all(made);
    std::filesystem::create_directories(made);
    return made;
  }();
  std::string path = folder + "/store.json";
};

TEST_F(StoreTest, KeepsValuesOverRuns) {
  Store::SetInt("Coins", -5);
  Store::SetFloat("Rate", 0.1f);
  Store::SetFloat("Whole", 3);
  Store::SetText("Tên", "phi công \"7\"\n");
  Store::SetText("Gone", "x");
  Store::Delete("Gone");
  EXPECT_TRUE(Store::Save());
  struct stat about;
  ASSERT_EQ(stat(path.c_str(), &about), 0);
  EXPECT_EQ(about.st_mode & 0777, 0600u);
  EXPECT_EQ(Reopened("Tên"), "phi công \"7\"\n");
  EXPECT_EQ(Store::Int("Coins"), -5);
  EXPECT_EQ(Store::Float("Rate"), 0.1f);
  EXPECT_EQ(Store::Float("Whole"), 3);
  EXPECT_EQ(Store::Int("Tên", 9), 9);
  EXPECT_FALSE(Store::Has("Gone"));
  Store::DeleteAll();
  EXPECT_EQ(Reopened("Tên"), "none");
}

TEST_F(StoreTest, IsWrittenInTheBackgroundAndOnPause) {
  Engine engine;
  Store::SetText("a", "1");
  RunUntil(engine, [&] { return std::filesystem::exists(path); });
  EXPECT_NE(Files::Read(path)->find("\"a\""), std::string::npos);
  Store::SetText("b", "2");
  engine.Pause(true);
  EXPECT_NE(Files::Read(path)->find("\"b\""), std::string::npos);
}

TEST_F(StoreTest, ReportsAFailedWriteOnceAndRetriesWithoutAnotherChange) {
  Engine engine;
  int reports = 0;
  Store::OnFailure().Add([&] { ++reports; });
  for (int failure = 1; failure <= 2; ++failure) {
    std::filesystem::remove_all(folder);
    Store::SetInt("Coins", failure);
    EXPECT_FALSE(Store::Save());
    EXPECT_FALSE(Store::Save());
    EXPECT_EQ(reports, failure);
    std::filesystem::create_directories(folder);
    RunUntil(engine, [&] { return std::filesystem::exists(path); });
    EXPECT_TRUE(Store::Save());
  }
  EXPECT_EQ(reports, 2);
}

TEST_F(StoreTest, ContinuesFromThePreviousSaveAfterDamage) {
  Engine engine;
  for (const char* coins : {"10", "11"}) {
    Store::SetText("Coins", coins);
    Store::Save();
  }
  std::string report;
  int listener = Log::Listen([&](Log::Kind, std::string_view text) { report = text; });
  Files::Replace(path, "{\"Coins\": 12");
  EXPECT_EQ(Reopened("Coins"), "10");
  engine.Frame(0.01);
  Log::StopListening(listener);
  EXPECT_NE(report.find("damaged"), std::string::npos);
  EXPECT_EQ(Reopened("Coins"), "10");
  EXPECT_EQ(DamagedFiles(), std::vector<std::string>{"{\"Coins\": 12"});

  Files::Replace(path, "");
  Files::Replace(path + ".previous", "[");
  EXPECT_EQ(Reopened("Coins"), "none");
}

TEST_F(StoreTest, LeavesAnUnreadableSaveAlone) {
  Store::SetText("Coins", "10");
  Store::Save();
  // Leaves a descriptor for the folder's lock, but none for the file.
  int lowestFree = dup(0);
  close(lowestFree);
  rlimit usual;
  getrlimit(RLIMIT_NOFILE, &usual);
  rlimit exhausted{rlim_t(lowestFree), usual.rlim_max};
  setrlimit(RLIMIT_NOFILE, &exhausted);
  EXPECT_THROW(Store::Open(folder), FileError);
  setrlimit(RLIMIT_NOFILE, &usual);
  EXPECT_THROW(Store::Open(path), FileError);  // not a folder
  EXPECT_EQ(Reopened("Coins"), "10");
  EXPECT_TRUE(DamagedFiles().empty());
}

TEST_F(StoreTest, IsOpenInOneProgramAtATime) {
  EXPECT_THROW(FolderLock{folder}, FileError);
  Store::Open(Folders::Data());
  FolderLock otherCopy(folder);
  EXPECT_THROW(Store::Open(folder), FileError);
}

TEST_F(StoreTest, IgnoresANumberOutOfRange) {
  Files::Replace(path, R"({"Coins": 4294967301})");
  Store::Open(folder);
  EXPECT_EQ(Store::Int("Coins", 7), 7);
}

TEST(JsonTest, KeepsErrorsShort) {
  try {
    Json::Parse('"' + std::string(1'000'000, 'a'));
    FAIL();
  } catch (const DataError& error) {
    EXPECT_LT(std::string_view(error.what()).size(), 300u);
  }
}

TEST(DeviceTest, OpensOnlyAddresses) {
  Log::SetOutput(false);
  Device::Take();
  EXPECT_TRUE(Device::OpenAddress("market://details?id=" + Program::Mine().identifier));
  for (const char* refused : {"file:///etc/passwd", "--help", "", "https://a b", "javascript:x"}) {
    EXPECT_FALSE(Device::OpenAddress(refused)) << refused;
  }
  EXPECT_EQ(Device::Take("open "), std::vector<std::string>{"open market://details?id=com.tormek.vashu"});
}

}  // namespace
