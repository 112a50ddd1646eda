#include "game/net/shop_messages.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/popups/popup_manager.h"
#include "game/shop/vip/vip_benefits.h"
#include "game/state/home_init_data.h"
#include "game/state/vip_bonus_value.h"
#include "tests/game/shop/shopper.h"

namespace {

struct VipTest : Shopper {};

TEST_F(VipTest, PointsGiveTheLevelAndItsBonuses) {
  using Vip = VipBonusValue;
  const struct {
    int32_t points, level;
    std::array<float, 4> rates;  // gold drops, ship, wingmen, wing
    std::array<int, 4> boxes;
    std::array<int, 6> uses;  // ship's skill, wing's skill, power-ups, backup ships, doubled quests, seconds
  } cases[] = {
      {100000, 15, {1, 0.2f, 0.3f, 0.1f}, {9000, 81000, 26, 243}, {1, 2, 2, 2, 1, 60}},
      {4999, 14, {1, 0.2f, 0.3f, 0.1f}, {9000, 81000, 26, 243}, {1, 1, 2, 2, 1, 45}},
      {2000, 12, {1, 0.15f, 0.15f, 0.05f}, {9000, 81000, 26, 243}, {1, 1, 2, 2, 1, 30}},
      {300, 8, {1, 0.1f, 0.1f, 0}, {9500, 85500, 28, 256}, {1, 0, 1, 2, 0, 0}},
      {20, 4, {0.6f, 0.02f, 0, 0}, {9500, 85500, 30, 270}, {0, 0, 0, 1, 0, 0}},
      {4, 1, {0.3f, 0, 0, 0}, {10000, 90000, 30, 270}, {}},
      {0, 0, {}, {10000, 90000, 30, 270}, {}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.points);
    CachePvp::myVipPoint(each.points);
    EXPECT_EQ(CachePvp::myVip(), each.level);
    EXPECT_EQ((std::array{Vip::goldDropChangeRate, Vip::damePlaneRate, Vip::dameDroneRate, Vip::dameWingRate}),
              each.rates);
    EXPECT_EQ((std::array{Vip::SmallGoldCost, Vip::BigGoldCost, Vip::SmallGemCost, Vip::BigGemCost}), each.boxes);
    EXPECT_EQ((std::array{Vip::useSkillAirCraftBonus, Vip::useSkillWingBonus, Vip::itempPowerUpDrop,
                          Vip::useBackUpAircraft, Vip::rewardsDailyTask, Vip::timeBonusVip}),
              each.uses);
    EXPECT_EQ(GameContext::CALLING_BACKUP_TIMES, 1 + Vip::useBackUpAircraft);
  }
}

TEST_F(VipTest, TheBonusesOfPointsAndMembershipShowInAFightAfterARestart) {
  auto fly = [this] {
    Restart();
    hand.Wait(12);
    Open("Level1");
    hand.Wait(0.5);
    return Scenes::FindFirst<PlayerInit>();
  };
  Ref<PlayerInit> plain = fly();
  const int skills = plain->Aircraft()->UsingSkillNumber();
  const float power = plain->Aircraft()->mainWeaponPower.percent;

  Enter();
  for (const char* product : {"inapp_100usd", "inapp_100usd", "inapp_100usd", "royalty_membership_7_days"}) {
    Buy(Offers::Ordinary(product));
  }
  Ref<PlayerInit> vip = fly();
  EXPECT_EQ(vip->Aircraft()->UsingSkillNumber(), skills + 2);
  EXPECT_FLOAT_EQ(vip->Aircraft()->mainWeaponPower.percent, power + 0.1f);
  EXPECT_FLOAT_EQ(vip->CoinPercentBonus(), 0.3f);
  EXPECT_EQ(GameContext::CALLING_BACKUP_TIMES, 3);
}

TEST_F(VipTest, EveryBenefitHasItsTextWithItsNumber) {
  for (int level = 1; level <= 15; ++level) {
    for (const std::string& key : RewardPopupVip::OfLevel(level).types) {
      std::string text = VipSystemDescription(key);
      EXPECT_TRUE(text.find("Unknow") == text.npos && text.find("%{") == text.npos) << key;
      size_t digits = key.find_first_of("0123456789");
      if (digits == key.npos || key.starts_with("X2")) continue;
      EXPECT_NE(text.find(std::to_string(std::stoi(key.substr(digits)))), text.npos) << key << ": " << text;
    }
  }
}

TEST_F(VipTest, APurchaseRaisesTheLevelWhichIsAnnouncedOutsideLevels) {
  Enter();
  popups().ShowShopPopup();
  EXPECT_TRUE(Shown("lNotVip"));
  Tap("pack3/buy");
  EXPECT_EQ(TextOf("lProgressBar"), "10/20");
  hand.Wait(2);
  EXPECT_EQ(TextOf("congratulation_vip/title"), "VIP 3");
  Tap("congratulation_vip/ok");

  Tap("vipPanel");
  EXPECT_EQ(TextOf("lVipBenefit"), "VIP 4 benefits");
  EXPECT_EQ(TextOf("row3/words"), "+2% main gun damage");
  EXPECT_EQ(TextOf("sListNeed"), "[ffff00]10[-] more to reach VIP [ffff00]4[-]");
  Tap("buttonLeft");
  EXPECT_FALSE(Shown("sListNeed"));

  Open("Level1");
  Buy(Offers::Ordinary("inapp_100usd"));
  hand.Wait(2);
  EXPECT_FALSE(PopupManager::Instance()->IsCongratulationVipActive());
}

TEST_F(VipTest, AMemberIsRewardedOnceOnEachDay) {
  const DateTime evening(2030, 3, 1, 23, 50);
  Calendar::Set(evening);
  Enter();
  Buy(Offers::Ordinary("royalty_membership_7_days"));
  const struct {
    double hours;
    int rewards;
  } visits[] = {{0.1, 1}, {0.2, 2}, {12, 2}, {-30, 2}, {72, 3}, {8 * 24, 3}};
  for (const auto& visit : visits) {
    Calendar::Set(evening + Interval::Hours(visit.hours));
    Open("Home");
    popups().ShowRoyaltyPopup();
    hand.Wait(0.1);
    EXPECT_EQ(GoldGained(), 1000 * visit.rewards) << visit.hours;
    EXPECT_EQ(GemsGained(), 40 * visit.rewards);
  }
}

TEST_F(VipTest, TheMembershipButtonShowsToAShareOfPlayersAndToFormerMembers) {
  for (auto [number, wasMember, shown] : {std::array{10, 0, 1}, {11, 0, 0}, {11, 1, 1}}) {
    VuroCacheGame::SetRoyalPackRandomNumber(number);
    VuroCacheGame::SetIsRoyalPackSubscribedBefore(wasMember);
    CacheGame::SetMaxLevel("Normal", 3);
    Open("SelectLevel");
    Open("Home");
    EXPECT_EQ(bool(Shown("btnRoyalPack")), shown) << number;
  }
}

TEST_F(VipTest, TheHomeScreenSavesTheServersRoyalPack) {
  Enter();
  GoOnline();
  const std::pair<const char*, bool> answers[] = {{R"({"type": 0, "data": {"status": 0}})", true},
                                                  {R"({"type": 0, "status": 1})", true},
                                                  {R"({"type": 2})", true},
                                                  {R"({"type": 0, "data": {"status": 1}})", false}};
  for (auto [answer, held] : answers) {
    server.Answer("get_royalty_pack_info", answer);
    Open("Home");
    hand.Wait(0.2);
    EXPECT_EQ(VuroCacheGame::IsAlreadyBuyRoyalPack(), held) << answer;
  }
}

}  // namespace
