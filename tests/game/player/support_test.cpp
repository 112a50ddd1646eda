// Wingmen and wings: perks, damage, boosts and skills.
#include <fstream>
#include <regex>
#include <sstream>

#include "engine/draw/sprite_animation.h"
#include "engine/object/messages.h"
#include "engine/time/time.h"
#include "game/levels/main_scene.h"
#include "game/net/event_name.h"
#include "game/net/records/player.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft_animations.h"
#include "game/player/support/wingmen.h"
#include "game/player/support/wings.h"
#include "game/state/cache_pvp.h"
#include "game/state/vip_bonus_value.h"
#include "tests/game/player/ship_play.h"

namespace {

using enum WingmanTypeEnum;
using WingTypeEnum::WingOfJustice, WingTypeEnum::WingOfRedemption, WingTypeEnum::WingOfResolution;

class SupportTest : public ShipTest {
 protected:
  static Wingman& Left() { return *Player().LeftWingman(); }
  static Ref<SceneObject> Part(const char* name) { return Player().object().FindBelow(name); }

  // Arrives with this craft alone beside a ship that holds its fire.
  void ArriveWith(CraftEntry craft, Rank rank = Rank::C, int level = 100) {
    CacheGame::SetWingManLeftUserSelected(0);
    CacheGame::SetWingUserSelected(0);
    Take(craft, rank, level);
    Arrive();
    Ship().StopShootMainWeapon();
    ZelbObjectPool::Instance()->ReleaseAllBullet();
  }

  static int Power() { return Player().Wing() ? Player().Wing()->mainWeaponPower : Left().mainWeaponPower; }

  // Replaces the ship, as the backup popup does.
  void CallBackup() {
    Player().usingAircraftBackup = true;
    Player().InitAircraftBackup(AircraftTypeEnum::SkyWraith);
    hand.Wait(0.05);
    Ship().StopShootMainWeapon();
  }

  static Ref<ZelbBullet> EnemyBulletAt(Vec2 place) {
    return ZelbObjectPool::Instance()->GetBullet("bullets/orb_hot", place);
  }
};

// ---- perks

// All that a perk can change. Shares are in percent, the score's in tenths of a percent.
using Stats = std::map<std::string, float>;

TEST_F(SupportTest, RanksBringTheirPerks) {
  const struct {
    CraftEntry craft;
    std::vector<Stats> gains;  // at B, A, S, SS and SSS
  } cases[] = {
      {GatlingGun, {{{"second", 5}}, {{"own", 10}}, {{"second", 5}}, {{"coins", 5}}, {}}},
      {AutoGatlingGun, {{{"own", 8}}, {{"main", 7}}, {{"own", 8}}, {{"cooldown", -2.5}}, {}}},
      {Lazer, {{{"skill", 2}}, {{"own", 10}}, {{"skill", 3}}, {{"score", 15}}, {}}},
      {DoubleGalting, {{{"own", 8}}, {{"second", 7}}, {{"own", 8}}, {{"coins", 5}}, {}}},
      {HomingMissile, {{{"main", 5}}, {{"own", 10}}, {{"main", 5}}, {{"cooldown", -2.5}}, {}}},
      {Splasher, {{{"own", 8}}, {{"skill", 5}}, {{"own", 8}}, {{"score", 15}}, {}}},
      {LightningBlade, {{{"own", 10}}, {{"skill", 5}}, {{"blade", 2.1}}, {{"main", 8}}, {}}},
      {WingOfJustice, {{{"wing cooldown", -2}}, {{"lives", 1}}, {{"wing uses", 1}}, {{"own", 20}}, {{"wing uses", 1}}}},
      {WingOfRedemption, {{{"lives", 1}}, {{"uses", 1}}, {{"wing uses", 1}}, {{"own", 20}}, {{"lives", 1}}}},
      {WingOfResolution, {{{"lives", 1}}, {{"wing time", 3}}, {{"wing uses", 1}}, {{"own", 20}}, {{"main", 15}}}},
  };
  Fly(AircraftTypeEnum::SkyWraith, Rank::SS, 0);  // with a skill strong enough to show single percents
  for (const auto& [craft, gains] : cases) {
    float basePower = 0, baseSkill = 0;
    Stats expected;
    for (int rank = 1; rank <= 6; ++rank) {
      SCOPED_TRACE(craft.KeyName() + " at rank " + std::to_string(rank));
      CacheGame::SetWingManLeftUserSelected(0);
      Take(craft, Rank(rank), 210);
      Open("Ship");
      if (rank == 1) basePower = float(Power()), baseSkill = float(Ship().powerGunActiveSkill());
      Stats found{{"own", 100 * float(Power()) / basePower},
                  {"skill", 100 * float(Ship().powerGunActiveSkill()) / baseSkill},
                  {"main", 100 * Ship().mainWeaponPower.percent},
                  {"second", 100 * Ship().secondWeaponPower.percent},
                  {"cooldown", Ship().UsingSkillCountdownTime()},
                  {"uses", Ship().UsingSkillNumber()},
                  {"lives", Player().Life()},
                  {"coins", 100 * Player().CoinPercentBonus()},
                  {"score", 1000 * Player().ScorePercentBonus()}};
      if (auto blade = Part("lightBlade")) found["blade"] = blade->Get<PolygonCollider>()->points.at(3).y;
      if (auto wing = Player().Wing()) {
        found["wing uses"] = float(wing->UsingSkillNumber());
        found["wing time"] = wing->UsingSkillTime();
        found["wing cooldown"] = wing->UsingSkillCountdownTime();
      }
      if (rank == 1) expected = found;
      for (const auto& [name, gain] : rank > 1 ? gains[size_t(rank) - 2] : Stats()) expected.at(name) += gain;
      for (const auto& [name, value] : found) EXPECT_NEAR(value, expected[name], 0.45) << name;
    }
  }
}

// ---- damage

// How often a second the balance tool assumes that this craft strikes an enemy in its way.
double AssumedHits(const std::string& craft) {
  std::stringstream text;
  text << std::ifstream(SOURCE_DIR "/tools/balance/craft.py").rdbuf();
  std::string all = text.str();
  std::smatch found;
  std::regex_search(all, found, std::regex("name=\"" + craft + "\".*hits=([0-9.]+)"));
  return std::stod(found[1]);
}

TEST_F(SupportTest, WingmenDealTheDamageThatTheBalanceAssumes) {
  constexpr double kSeconds = 20;
  for (const CraftEntry& craft : CraftEntry::All(Card::kWingman)) {
    ArriveWith(craft);
    auto target = MakeTarget(Left().position() + Vec2{0, craft == LightningBlade ? 2.5f : 5.5f}, 0.5f);
    hand.Wait(5);
    target->damage = 0;
    hand.Wait(kSeconds);
    double assumed = AssumedHits(craft.KeyName()) * Power();
    EXPECT_NEAR(target->damage / kSeconds, assumed, 0.06 * assumed) << craft.KeyName();
  }
}

TEST_F(SupportTest, WingsDealTheDamageThatTheBalanceAssumes) {
  const std::pair<CraftEntry, Vec2> cases[] = {
      {WingOfJustice, {0.2f, 6}}, {WingOfRedemption, {0, 6}}, {WingOfResolution, {0, 2}}};
  for (const auto& [craft, place] : cases) {
    ArriveWith(craft);
    auto target = MakeTarget(Ship().position() + place, 0.5f);
    double seconds = Player().Wing()->UsingSkillTime();
    Player().Wing()->UseActiveSkill();
    hand.Wait(seconds + 2);
    double assumed = AssumedHits(craft.KeyName()) * Power();
    EXPECT_NEAR(target->damage / seconds, assumed, 0.15 * assumed) << craft.KeyName();
    int hits = target->hits;
    hand.Wait(2);
    EXPECT_EQ(target->hits, hits) << craft.KeyName() << " has ended its skill";
  }
}

TEST_F(SupportTest, LightningDealsTheDamageThatTheBalanceAssumes) {
  Fly(AircraftTypeEnum::ThunderBolt, Rank::S, 0);
  Arrive();
  Player().Get<PlayerController>()->PlayerStopShoot();
  auto target = MakeTarget({3, 0}, 0.3f);
  Ship().UseActiveSkill();
  hand.Wait(8);
  double assumed = AssumedHits("ThunderBolt") * Ship().powerGunActiveSkill();
  EXPECT_NEAR(target->damage / Ship().UsingSkillTime(), assumed, 0.1 * assumed);
}

// ---- boosts

TEST_F(SupportTest, OverChargesAddUpAndEndOneByOne) {
  ArriveWith(GatlingGun);
  const int plain = Power();
  hand.Wait(4.5);
  MainScene::Instance()->skillControllerScript->BtnUseSkill();
  EXPECT_NEAR(Power(), plain * 1.3, 1);
  EXPECT_TRUE(Part("effectDrone")->active());
  hand.Wait(2);
  Left().OverCharge_ChangePowerDrone();
  EXPECT_NEAR(Power(), plain * 1.6, 1);
  hand.Wait(3.1);
  EXPECT_NEAR(Power(), plain * 1.3, 1) << "five seconds of real time, although the skill slows the world";
  hand.Wait(2);
  EXPECT_EQ(Power(), plain);
  EXPECT_FALSE(Part("effectDrone")->active());
}

TEST_F(SupportTest, RevengeShortensTheDelaysAfterALostLife) {
  ArriveWith(DoubleGalting, Rank::SSS);
  const float& delay = Left().object().GetInChildren<ZelbShotCtrl>()->m_shotList[0].m_afterDelay;
  const float plain = delay;
  Player().Get<PlayerController>()->PlayerDie(false);
  hand.Wait(3);
  Left().Revenge();
  EXPECT_FLOAT_EQ(delay, 0.8f * plain) << "a second one does not add to it";
  hand.Wait(2.1);
  EXPECT_EQ(delay, plain) << "nor extend it";

  CallBackup();
  Left().Revenge();
  hand.Wait(9.9);
  EXPECT_FLOAT_EQ(delay, 0.6f * plain) << "twice as strong and as long after a backup ship";
  for (int more = 0; more < 4; ++more) CallBackup();
  Left().Revenge();
  EXPECT_GT(delay, 0);
}

TEST_F(SupportTest, BoostsLeaveNothingBehind) {
  VipBonusValue::dameDroneRate = 0.2f;
  for (const CraftEntry& craft : CraftEntry::All(Card::kWingman)) {
    for (bool backup : {false, true}) {
      auto afterwards = [&](bool boosted) {
        ArriveWith(craft, Rank::SSS);
        if (boosted) Left().OverCharge_ChangePowerDrone(), Left().Revenge();
        hand.Wait(1);
        if (backup) CallBackup();
        hand.Wait(4.5);
        Left().StopShootMainWeapon();
        hand.Wait(1);
        auto target = MakeTarget(Left().position() + Vec2{0, 2.5f}, 0.5f);
        Left().ShootMainWeapon();
        hand.Wait(6.9);
        return std::tuple(Power(), target->hits, target->damage / target->hits);
      };
      auto [power, hits, damage] = afterwards(true);
      auto [plainPower, plainHits, plainDamage] = afterwards(false);
      SCOPED_TRACE(craft.KeyName() + (backup ? " across a backup ship" : ""));
      EXPECT_EQ(power, plainPower);
      EXPECT_EQ(damage, plainDamage);
      EXPECT_NEAR(hits, plainHits, 1 + plainHits / 50);
    }
  }
}

TEST_F(SupportTest, ABackupShipGetsTheWingmensPerksAndWearsTheWing) {
  Fly(AircraftTypeEnum::SkyWraith, Rank::C, 0);
  Take(Splasher, Rank::A, 0);
  Take(HomingMissile, Rank::SS, 0, WingmanPosType::RightWingman);
  Take(WingOfResolution, Rank::C, 0);
  Arrive();
  auto perks = [] { return std::pair(Ship().powerGunActiveSkill(), Ship().UsingSkillCountdownTime()); };
  const auto before = perks();
  Player().Wing()->UseActiveSkill();
  CallBackup();
  EXPECT_EQ(perks(), before);
  hand.Drag("360,400", "460,600");
  hand.Wait(0.6);
  EXPECT_EQ(Player().Wing()->position(), Ship().position());
  EXPECT_LT(Distance(Left().parent()->position(), Ship().position() - Vec2{0, 0.5f}), 0.01);
  EXPECT_TRUE(Part("wing3SkillScript")->activeInTree()) << "its skill goes on";
}

// ---- laser and blade

TEST_F(SupportTest, LaserAndBladeComeAndGo) {
  const struct {
    WingmanTypeEnum type;
    const char* weapon;
    std::vector<double> changes, inRevenge;  // seconds from one change to the next
    bool staysWhenStopped;
  } cases[] = {{Lazer, "laserHitScript", {1, 2, 3}, {1, 1.6, 2.4}, false},
               {LightningBlade, "lightBlade", {2, 3}, {2, 2.4}, true}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.weapon);
    ArriveWith(each.type, Rank::SSS);
    auto weapon = Part(each.weapon);
    for (const auto* changes : {&each.changes, &each.inRevenge}) {
      if (changes == &each.inRevenge) Left().Revenge();
      Left().ShootMainWeapon();
      for (double expected : *changes) {
        double start = Time::Now();
        hand.WaitUntil([&, was = weapon->active()] { return weapon->active() != was; }, 5);
        EXPECT_NEAR(Time::Now() - start, expected, 0.04);
      }
    }
    Left().StopShootMainWeapon();
    hand.Wait(6);
    EXPECT_EQ(weapon->active(), each.staysWhenStopped);
  }
}

// ---- skills

TEST_F(SupportTest, BladeBirdsAndRingDestroyEnemyBullets) {
  const std::pair<CraftEntry, Vec2> cases[] = {
      {LightningBlade, {-1, 1.5f}}, {WingOfRedemption, {0, 1.9f}}, {WingOfResolution, {1, 1.5f}}};
  for (const auto& [craft, place] : cases) {
    ArriveWith(craft);
    auto touched = EnemyBulletAt(Ship().position() + place), far = EnemyBulletAt({3, 5});
    if (Player().Wing()) Player().Wing()->UseActiveSkill();
    hand.Wait(0.5);
    EXPECT_FALSE(touched->isActive()) << craft.KeyName();
    EXPECT_TRUE(far->isActive()) << craft.KeyName();
  }
}

TEST_F(SupportTest, TheWingButtonUsesTheSkillAndTheBirdsReturnOpaque) {
  ArriveWith(WingOfRedemption, Rank::S);
  hand.Wait(4.5);
  hand.Tap("buttonWingSkill");
  EXPECT_EQ(Player().Wing()->UsingSkillNumber(), 1);
  auto bird = Part("bird")->Get<Sprite>();
  hand.Wait(Player().Wing()->UsingSkillTime());
  EXPECT_NEAR(bird->tint.a, 0.5, 0.15);
  hand.Wait(0.6);
  EXPECT_FALSE(bird->isActive());
  hand.Wait(Player().Wing()->UsingSkillCountdownTime());
  hand.Tap("buttonWingSkill");
  hand.Wait(1);
  EXPECT_TRUE(bird->isActive());
  EXPECT_EQ(bird->tint.a, 1);
}

TEST_F(SupportTest, AVeryShortSkillStillEnds) {
  for (auto [type, shown] : {std::pair(WingOfRedemption, "objWing"), std::pair(WingOfResolution, "wing3SkillScript")}) {
    ArriveWith(type);
    Wing& wing = *Player().Wing();
    wing.ChangeUsingSkillTime(0.2f - wing.UsingSkillTime());
    wing.UseActiveSkill();
    EXPECT_TRUE(Part(shown)->active());
    hand.Wait(1.1);
    EXPECT_FALSE(Part(shown)->active()) << shown;
  }
}

TEST_F(SupportTest, APartnersWingAndLaserOnlyShow) {
  GameContext::modeGamePlay = GameContext::ModeGamePlay::PVP2vs2;
  for (int wing = 0; wing <= 3; ++wing) {
    SCOPED_TRACE(wing);
    CachePvp::MyTeamate.data =
        R"({"selectedShip": 1, "selectedLeftWingman": 3, "selectedWing": )" + std::to_string(wing) + "}";
    Arrive();
    Player().Get<PlayerController>()->PlayerStopShoot();
    Ship().SetPosition({3.3f, 5});
    PlayerInit& partner = *AllPlayerManager::Instance()->playerCoop;
    Vec2 place = partner.Aircraft()->position();
    auto target = MakeTarget(place + Vec2{-1, 1.3f}, 0.4f);
    auto bullet = EnemyBulletAt(place + Vec2{1.2f, 1.4f});
    Messages::Send(EventName::UDP::ActiveSkill2v2, 1);
    hand.Wait(2.5);
    EXPECT_EQ(target->hits > 0, wing > 0);
    EXPECT_EQ(target->damage, 0);
    EXPECT_TRUE(bullet->isActive());
    for (auto& sprite : partner.object().GetAll<Sprite>()) {
      EXPECT_LT(sprite->tint.a, 0.7) << sprite->object().Path();
      EXPECT_LE(sprite->order, 11) << sprite->object().Path();
    }
  }
}

// ---- in menus

TEST_F(SupportTest, MenusShowACraftAtItsRank) {
  Open("Empty");
  auto shown = SceneObject::Make("shown");
  auto sprite = shown->Add<Sprite>();
  shown->Add<SpriteAnimation>();
  shown->Add<WingmanAnimations>()->PlayAnimations(3, 5);
  EXPECT_EQ(sprite->picture.Get(), Picture::Find("wingman_heron_SS"));
  shown->Add<WingAnimations>()->PlayAnimations(2, 6);
  EXPECT_EQ(sprite->picture.Get(), Picture::Find("wing_mercy_SSS"));
}

}  // namespace
