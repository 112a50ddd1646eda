#include <gtest/gtest.h>

#include <algorithm>
#include <sstream>

#include "engine/data/content.h"
#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/config_loader_init.h"
#include "game/state/config_tables.h"
#include "game/state/damage_bullet_item_config.h"
#include "game/state/save_load_upgrade_shop.h"
#include "game/state/serializable_set.h"

namespace {

class TablesTest : public testing::Test {
 protected:
  ~TablesTest() override { Log::StopListening(listener_); }

  Engine engine;
  std::vector<std::string> problems;

 private:
  int listener_ = Log::Listen([this](Log::Kind kind, std::string_view text) {
    if (kind >= Log::kError) problems.emplace_back(text);
  });
};

std::vector<int32_t> Numbers(int32_t first, int32_t last) {
  std::vector<int32_t> numbers;
  while (first <= last) numbers.push_back(first++);
  return numbers;
}

// Every combination of a prefix and a suffix.
std::vector<std::string> Join(const std::vector<std::string>& beginnings, const std::vector<std::string>& endings) {
  std::vector<std::string> joined;
  for (const std::string& beginning : beginnings) {
    for (const std::string& ending : endings) joined.push_back(beginning + ending);
  }
  return joined;
}

std::vector<std::string> Texts(int32_t first, int32_t last) {
  std::vector<std::string> texts;
  for (int32_t number : Numbers(first, last)) texts.push_back(std::to_string(number));
  return texts;
}

template <class Table, class Key>
void ExpectRows(const std::vector<Key>& keys) {
  for (const Key& key : keys) EXPECT_NO_THROW(Table::Get(key));
}

template <class... Sheets>
void ExpectAllRows(const std::vector<int32_t>& keys) {
  (ExpectRows<Sheets>(keys), ...);
}

TEST_F(TablesTest, ShippedDataAnswersEveryKeyOfTheGame) {
  EXPECT_TRUE(ConfigLoaderInit::Instance()->loadDataExcelCompleted);
  EXPECT_EQ(problems, std::vector<std::string>());

  ExpectRows<AircraftSheet>(Numbers(1, 10));
  ExpectRows<WingmanSheet>(Numbers(1, 7));
  ExpectRows<WingSheet>(Numbers(1, 3));
  ExpectRows<RankSheet>(Numbers(1, 7));
  ExpectAllRows<AirC1BataFDSheet, AirC2SkyWraithSheet, AirC3FuryOfAresSheet, AirC6MacBirdSheet, AirC7TwilightXSheet,
                AirC8StarbombSheet, AirC9IceShardSheet, AirC10ThunderBoltSheet, WingM1GaltingSheet,
                WingM2AutoGaltingSheet, WingM3LazerSheet, WingM4DoubleGaltingSheet, WingM5HomingMissileSheet,
                WingM6SplasherSheet, WingM7LightningBladeSheet, WingOfJustice1Sheet, WingOfRedemption2Sheet,
                WingOfResolution3Sheet>(Numbers(0, 210));
  ExpectAllRows<AirCUpgradeCostSheet, WingMUpgradeCostSheet, WingUpgradeCostSheet>(
      Numbers(1, RankSheet::Get(6).max_level + 1));

  ExpectRows<DailyLogin30Sheet>(Numbers(1, 30));
  ExpectRows<LevelClearRewardSheet>(Numbers(1, 105));
  for (int32_t world : Numbers(0, 14))
    ExpectRows<ExtraLevelRequirementSheet>(std::vector{world * 7 + 3, world * 7 + 7});
  auto worlds = Join({"World"}, Texts(1, 15));
  ExpectRows<StarChestSheet>(Join(Join({"Normal_", "Hard_", "Hell_"}, worlds), {"_1", "_2", "_3", "_Extra"}));
  ExpectRows<EndGameVideoRewardSheet>(Join(Join(worlds, {"Show"}), Texts(1, 5)));
  ExpectRows<DamageBulletItemSheet>(Join({"DamageItemWorld"}, Texts(0, 15)));

  ExpectRows<DailyLoginConfig>(Join({"Day"}, Texts(1, 7)));
  ExpectRows<LuckyWheelConfig>(Join({"Slot"}, Texts(1, 12)));
  ExpectRows<DailyQuestGiftConfig>(Join({"Level1", "Level2", "Level3", "Level5"}, worlds));
  ExpectRows<DailyQuestConfig>(Join({"GetGold", "UseTimeSphere", "UsePowerUp", "KillBoss", "PassLevel", "KillEnemy",
                                     "PlayPvp", "WinPvp", "PlayEndless", "LuckyWheel"},
                                    {"Easy", "Hard"}));
  ExpectRows<DailyQuestConfig>(std::vector<std::string>{"ShareFacebook", "RateGame"});
  for (std::string kind : {"GetGold", "GetUpgrade", "KillEnemy", "KillBoss", "CollectItem", "UseTimeSphere"}) {
    size_t tiers = AchievementsDataConfig::Get(kind + "NumGift").list_Value.size();
    EXPECT_GT(tiers, 0u);
    EXPECT_EQ(AchievementsDataConfig::Get(kind + "Value").list_Value.size(), tiers);
    EXPECT_EQ(AchievementsDataConfig::Get(kind + "TypeGift").list_Value.size(), tiers);
  }

  ExpectRows<ShopUpgradeConfig>(
      Join({"MainWeaponPowerValue", "MainWeaponQuantityValue", "MainWeaponSpeedValue"},
           {"Plane1", "Plane2", "Plane3", "Plane4Noel", "Plane5Noel", "Plane6", "Plane7", ""}));
  ExpectRows<ShopUpgradeConfig>(
      Join({"WingmanPowerValue"}, {"Galting1", "AutoGalting2", "Laser3", "DouleGalting4", "HomingMissile5"}));
  ExpectRows<ShopUpgradeConfig>(
      Join({"LaserPower", "MissilePower", "WindSlashPower", "SuperWeaponDuration"}, {"Value"}));
  for (std::string upgrade :
       {"MainWeaponPower", "MainWeaponQuantity", "MainWeaponSpeed", "LifeQuantity", "LaserPower", "MissilePower",
        "WindSlashPower", "SuperWeaponDuration", "GoldDropChance", "WingmanPower", "SecondaryWeaponPower"}) {
    const ShopUpgradeConfig& prices = ShopUpgradeConfig::Get(upgrade + "Price");
    EXPECT_EQ(prices.list_PriceValue.size(), prices.totalLevel + 1);
  }
  EXPECT_NO_THROW((MonsterConfig::Get(210102), EquipConfig::Get(601110), TestTypesConfig::Get("1")));
}

// A misspelt gift name would silently grant nothing.
TEST_F(TablesTest, EveryGiftIsOneThatItsReaderGrants) {
  ConfigLoaderInit::Instance();
  using Names = std::vector<std::string>;
  const Names questItems = {"Gold", "Gem", "PowerUp", "EMP", "Life"}, boxes = Join({"BoxCard"}, Texts(1, 4)),
              items = {"Gold", "Gem", "PowerUp", "ActiveSkill", "Life"}, energy = {"Energy"}, none = {""},
              firstShips = Join(Join({"Aircraft"}, {"General", "1", "2", "3", "6", "7"}), {"Card"}),
              lastShips = Join(Join({"Aircraft"}, Texts(8, 10)), {"Card"}),
              drones = Join(Join({"Drone"}, {"General", "1", "2", "3", "4", "5", "6", "7"}), {"Card"}),
              wings = Join(Join({"Wing"}, {"General", "1", "2", "3"}), {"Card"});

  auto expect = [](const std::vector<Names>& known, const auto& rows, auto gifts) {
    EXPECT_FALSE(rows.empty());
    for (const auto& [key, row] : rows) {
      for (const std::string& gift : gifts(row)) {
        EXPECT_TRUE(std::ranges::any_of(known, [&](const Names& names) { return std::ranges::count(names, gift); }))
            << key << ": " << gift;
      }
    }
  };
  auto name = [](const auto& row) { return Names{row.name}; };
  auto list = [](const auto& row) { return row.typeGiftList; };
  const std::vector<Names> all = {items, boxes, energy, firstShips, lastShips, drones, wings};
  expect(all, EventAccumulatedSheet::GetDictionary(), name);
  expect(all, LuckyBoxGoldSheet::GetDictionary(), name);
  expect(all, LuckyBoxGemSheet::GetDictionary(), name);
  expect(all, SummerHoliday_Box1Sheet::GetDictionary(), name);
  expect(all, SummerHoliday_Box2Sheet::GetDictionary(), name);
  expect(all, SummerHoliday_Box3Sheet::GetDictionary(), name);
  expect({items, firstShips}, DailyLogin30Sheet::GetDictionary(), name);
  expect({questItems, boxes}, EndGameVideoRewardSheet::GetDictionary(), list);
  expect({questItems, boxes}, DailyQuestGiftConfig::GetDictionary(), list);
  expect({questItems}, DailyLoginConfig::GetDictionary(), [](auto& row) { return Names{row.typeGiftList}; });
  expect({none, items, boxes, energy, firstShips, lastShips, drones, wings}, StarChestSheet::GetDictionary(),
         [](auto& row) {
           return Names{row.TypeGift1, row.TypeGift2, row.TypeGift3};
         });
  expect({items, firstShips, lastShips}, LevelClearRewardSheet::GetDictionary(), [](auto& row) {
    return Names{row.TypeGift1, row.TypeGift2, row.TypeGift3, row.TypeGift4, row.TypeGift5, row.TypeGift6};
  });
}

TEST_F(TablesTest, TextTableSkipsInvalidRows) {
  const std::string heading = "a\r\nb\r\nc\r\n";
  struct Case {
    std::string text;
    std::string prices;  // of the row "x"
    std::string problem;
  };
  const Case cases[] = {
      {heading + "x\t3\t0,0\r\n", "0 0 ", ""},
      {heading + "x\t3\t0\r\nlast\t1\t1", "", ""},
      {heading + "x\t3\t2.5\r\n", "2.5 ", ""},
      {heading + "x\t3\t1\r\nx\t3\t2\tmore\r\n", "2 ", ""},
      {"a\r\nb", "none", ""},
      {"a\nb\nc\nx\t3\t1\n", "none", ""},
      {heading + "bad\t-3\t1\r\nx\t3\t1", "1 ", "tables/ShopUpgrade.txt:4: totalLevel: \"-3\" is no number that fits"},
      {heading + "x\t3\t1\r\nbad\t3\t\r\n", "1 ", "tables/ShopUpgrade.txt:5: no cell for list_PriceValue"},
  };
  for (const Case& each : cases) {
    problems.clear();
    ShopUpgradeConfig::Parse(each.text);
    std::ostringstream prices;
    if (!ShopUpgradeConfig::GetDictionary().contains("x"))
      prices << "none";
    else
      for (float price : ShopUpgradeConfig::Get("x").list_PriceValue) prices << price << ' ';
    EXPECT_EQ(prices.str(), each.prices) << each.text;
    EXPECT_EQ(problems, each.problem.empty() ? std::vector<std::string>() : std::vector{each.problem});
  }
  ShopUpgradeConfig::Parse("");
  ConfigLoader::Load();  // fills what is empty
  const ShopUpgradeConfig* held = &ShopUpgradeConfig::Get("LaserPowerPrice");
  ConfigLoader::Load();
  EXPECT_EQ(&ShopUpgradeConfig::Get("LaserPowerPrice"), held);
}

TEST_F(TablesTest, ABrokenDownloadFallsBackToTheBuiltInSet) {
  SerializableSet sound = SerializableSet::BuiltIn();
  sound.LuckyBoxGolds->resize(2);
  SerializableSet repeated = sound, incomplete = sound, lacking = sound, unpaid = sound, later = sound;
  repeated.WingMUpgradeCosts->push_back(repeated.WingMUpgradeCosts->front());
  incomplete.Aircrafts.reset();
  std::erase_if(*lacking.AirC1BataFDs, [](const ShipGunRow& row) { return row.level == 67; });
  unpaid.LevelClearRewards->pop_back();
  later.LuckyBoxGolds->back().name = "Aircraft11Card";
  struct Case {
    int32_t enabled;
    const SerializableSet* set;
    size_t prizes;
    std::string problem;
  };
  const Case cases[] = {
      {1, &sound, 2, ""},
      {1, &later, 1, ""},
      {0, &sound, 12, ""},
      {2, &sound, 12, ""},
      {1, nullptr, 12, ""},
      {1, &repeated, 12, "downloaded data set: WingMUpgradeCosts repeats 1"},
      {1, &incomplete, 12, "downloaded data set: Aircrafts is missing"},
      {1, &lacking, 12, "downloaded data set: AirC1BataFDs lacks 67"},
      {1, &unpaid, 12, "downloaded data set: LevelClearRewards lacks 105"},
  };
  for (const Case& each : cases) {
    problems.clear();
    CachePvp::ClearPlayerPref();
    CachePvp::assetBundleEnable(each.enabled);
    if (each.set) CachePvp::serializableSet(*each.set);
    auto loader = ConfigLoaderInit::Instance();
    EXPECT_TRUE(loader->loadDataExcelCompleted);
    EXPECT_EQ(LuckyBoxGoldSheet::GetDictionary().size(), each.prizes);
    EXPECT_EQ(AircraftSheet::GetDictionary().size(), 10u);
    EXPECT_EQ(problems, each.problem.empty() ? std::vector<std::string>() : std::vector{each.problem});
    loader->object().Destroy();
  }
}

TEST_F(TablesTest, APrizeOfALaterVersionLeavesTheJackpotAsRareAsItWas) {
  SerializableSet set = SerializableSet::BuiltIn();
  set.LuckyBoxGems->at(11).name = "Aircraft11Card";
  CachePvp::serializableSet(set);
  const std::vector<LuckyBoxRow> prizes = *CachePvp::serializableSet()->LuckyBoxGems;
  ASSERT_EQ(prizes.size(), 12u);
  EXPECT_EQ(prizes[11].total_percent - prizes[10].total_percent, prizes[11].percent);
}

TEST_F(TablesTest, ItemGunsGrowWithTheWorld) {
  for (auto [level, world] : {std::pair{0, 1}, {1, 1}, {7, 1}, {8, 2}, {99, 15}, {500, 15}}) {
    CacheGame::SetCurrentLevel(level);
    EXPECT_EQ(DamageBulletItemConfig::GetCurrentWorld(), "DamageItemWorld" + std::to_string(world));
  }
  Scenes::Load("LevelTutorial5");
  for (int i = 0; i < 3; ++i) engine.Frame(0.02);
  EXPECT_EQ(DamageBulletItemConfig::GetCurrentWorld(), "DamageItemWorld0");
  CacheGame::SetCurrentLevel(1);
}

TEST_F(TablesTest, UpgradeShopKeepsTheLastMatch) {
  EXPECT_FALSE(SaveLoadUpgradeShop::Instance());
  auto shop = SceneObject::Make("shop")->Add<SaveLoadUpgradeShop>();
  EXPECT_EQ(SaveLoadUpgradeShop::Instance(), shop);
  SaveLoadUpgradeShop::EachField(*shop, [](const char*, UpgradeInShop& data) {
    ReadJson(Json::Parse(R"({"listItemUpgrade": [{"nameItem": "MainWeapon", "listTypeUpgradeInItem": [
      {"nameTypeUpgradeItem": "Speed", "totalLevel": 4, "listLevelKeyValue": [
        {"indexLevel": 2, "price": 20, "value": 7}, {"indexLevel": 3, "price": 30, "value": 8}]},
      {"nameTypeUpgradeItem": "Speed", "totalLevel": 9, "listLevelKeyValue": [{"indexLevel": 2, "price": 25}]}]}]})"),
             data);
  });
  engine.Frame(0.02);
  EXPECT_EQ(shop->LoadPriceData("MainWeapon", "Power", 2), 25);  // the price that was looked up at the start
  EXPECT_EQ(shop->LoadPriceData("MainWeapon", "Speed", 3), 30);
  EXPECT_EQ(shop->LoadPriceData("mainweapon", "Speed", 2), 30);
  EXPECT_EQ(shop->LoadValueData("MainWeapon", "Speed", 9), 0);
  EXPECT_EQ(shop->LoadTotalLevelData("MainWeapon", "Speed"), 9);
}

}  // namespace
