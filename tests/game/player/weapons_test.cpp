// Seekers, the guns that pick-ups lend, lightning, and the guns of the older player set-up.
#include "engine/time/time.h"
#include "engine/world/body.h"
#include "engine/world/pool.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/enemies/missiles/missiles.h"
#include "game/player/craft/get_data_shop_to_main.h"
#include "game/player/craft/player_controller.h"
#include "game/player/support/older_wingmen.h"
#include "game/player/support/wing.h"
#include "game/player/weapons/gun_missile_homing.h"
#include "game/player/weapons/lightning.h"
#include "game/player/weapons/player_missiles.h"
#include "tests/game/player/ship_play.h"

namespace {

class WeaponsTest : public ShipTest {
 protected:
  // A level whose ship holds its fire.
  void ArriveQuietly() {
    Arrive();
    Player().Get<PlayerController>()->PlayerStopShoot();
    ZelbObjectPool::Instance()->ReleaseAllBullet();
  }

  template <class T>
  static Ref<T> Make(const std::string& json, Vec2 place = {}) {
    return Instantiate(Template::FromData(Json::Parse(json)), {place})->template Get<T>();
  }

  static Ref<Seeker> Launch(const char* bullet, Vec2 place, float angle) {
    auto seeker = ZelbObjectPool::Instance()->GetBullet(bullet, place)->Get<Seeker>();
    seeker->object().SetAngle(angle);
    seeker->FindTarget();
    return seeker;
  }

  double SecondsUntil(const std::function<bool()>& test) {
    double start = Time::Real();
    EXPECT_TRUE(hand.WaitUntil(test, 20));
    return Time::Real() - start;
  }

  static int Out(const char* pool) {
    int count = 0;
    for (auto& each : Scenes::FindAll<Behaviour>(true)) count += Pool::Named(pool)->IsOut(&each->object());
    return count;
  }
};

// ---- seekers

TEST_F(WeaponsTest, AMissileMeetsAMovingTarget) {
  ArriveQuietly();
  auto target = MakeTarget({-3, 3}, 0.3f);
  target->object().Add<Body>()->velocity = {2.5f, 0};
  auto missile = Launch("shots/homing", {2, -4}, -20);
  EXPECT_NEAR(SecondsUntil([&] { return bool(missile->target()); }), 0.25, 0.03);
  SecondsUntil([&] { return !missile->isActive(); });
  EXPECT_EQ(target->hits, 1);
}

TEST_F(WeaponsTest, AMissileThatLosesItsTargetFliesOnAndReturns) {
  ArriveQuietly();
  auto first = MakeTarget({-3, 5}, 0.3f), nearer = MakeTarget({3, 0}, 0.3f);
  auto missile = Launch("shots/homing", {2, -4}, 0);
  hand.Wait(0.5);
  EXPECT_EQ(missile->target(), &first->object());
  first->object().SetActive(false);
  const float angle = missile->object().angle();
  hand.Wait(0.2);
  EXPECT_EQ(missile->object().angle(), angle) << "it looks for no other";
  EXPECT_NEAR(missile->CurrentVelocity(), missile->initialVelocity + 0.7 * missile->acceleration, 0.3);
  SecondsUntil([&] { return !missile->isActive(); });
  EXPECT_EQ(nearer->hits, 0);
}

TEST_F(WeaponsTest, AnEnemyMissileFollowsTheShipForAWhile) {
  ArriveQuietly();
  auto gun = Make<CtrlMissile>(R"({"CtrlMissile": {"m_bulletPrefab": "bullets/missile_seeker"}})", {-2, 4});
  gun->object().SetAngle(220);
  gun->Shot();
  auto missile = Scenes::FindFirst<MissileHommingCtrl>();
  EXPECT_NEAR(SecondsUntil([&] { return bool(missile->target()); }), 0.25, 0.03);
  EXPECT_NEAR(missile->object().angle(), 220, 0.01);
  EXPECT_NEAR(SecondsUntil([&] { return !missile->target(); }), missile->timeFollow, 0.03);
  EXPECT_NEAR(AngleBetween(missile->object().angle(), AngleOf(Ship().position() - missile->position())), 0, 6);

  auto stray = Launch("bullets/missile_seeker", {0, 12}, 0);
  stray->speedRotation = 0;
  SecondsUntil([&] { return !stray->isActive(); });
}

TEST_F(WeaponsTest, AFusedMissileKeepsItsFuse) {
  ArriveQuietly();
  std::vector<double> flights;
  for (int life = 0; life < 2; ++life) {
    auto missile = Launch("bullets/missile_fused", {0, 5}, 180);
    flights.push_back(SecondsUntil([&] { return !missile->isActive(); }));
    EXPECT_GT(Out("ExplosionPool"), 0);
    hand.Wait(3);
  }
  EXPECT_NEAR(flights[0], 0.29 + 1.58, 0.32);
  EXPECT_NEAR(flights[1], flights[0], 0.02);
}

TEST_F(WeaponsTest, ABlastBugExplodesAtTheEndOfItsChase) {
  for (auto [distance, lost] : {std::pair(10.7f, 0), std::pair(8.2f, 1)}) {
    ArriveQuietly();
    const int lives = Player().Life();
    auto bug = Launch("bullets/blast_bug", Ship().position() + Vec2{0, distance}, 180);
    EXPECT_NEAR(SecondsUntil([] { return Out("ExplosionPool") > 0; }), bug->timeFollow, 0.03);
    hand.Wait(1);
    EXPECT_FALSE(bug->isActive());
    EXPECT_EQ(Player().Life(), lives - lost) << distance;
  }
}

// ---- what pick-ups lend

TEST_F(WeaponsTest, HeatMissilesAreDealtOutInTurn) {
  ArriveQuietly();
  Ship().SetPosition({0, -3});
  auto left = MakeTarget({-2.5f, 4}, 0.4f), right = MakeTarget({2.5f, 4}, 0.4f);
  Ship().damageHeatMissile = 7;
  Ship().ShotHeatMissileGun();
  hand.Wait(6);
  EXPECT_EQ(left->damage, 8 * 7);
  EXPECT_EQ(right->damage, 8 * 7);

  Ship().ShotHeatMissileGun();
  left->object().SetActive(false);
  hand.Wait(6);
  EXPECT_EQ(right->hits, 8 + 16) << "those of an enemy that is gone take another";
}

TEST_F(WeaponsTest, AHeatMissilesPopOutEndsWithItsLife) {
  ArriveQuietly();
  auto missile = Launch("shots/heat_missile", {}, 0);
  hand.Wait(0.1);
  ZelbObjectPool::Instance()->ReleaseAllBullet();
  ASSERT_EQ(ZelbObjectPool::Instance()->GetBullet("shots/heat_missile", {1, 1})->Get<Seeker>(), missile);
  hand.Wait(2);
  EXPECT_EQ(missile->position(), (Vec2{1, 1}));
}

TEST_F(WeaponsTest, TheLaserBurstLastsAndStartsAnew) {
  ArriveQuietly();
  auto target = MakeTarget({0, 0}, 3.2f);
  Ship().damageLaserBeam = 5;
  Ship().ShotLaserBeam();
  EXPECT_NEAR(SecondsUntil([&] { return target->hits > 0; }), 0.2, 0.04);
  hand.Wait(1.8);
  Ship().ShotLaserBeam();
  hand.Wait(8);
  EXPECT_NEAR(target->hits, 2 * 10 * (1.8 + 4.5), 4) << "two beams, ten times a second";
  EXPECT_EQ(target->damage, 5 * target->hits);
}

// ---- lightning

TEST_F(WeaponsTest, LightningStrikesTheNearestInRealTime) {
  const struct {
    float shown, waiting, seconds;
    int strikes;
  } cases[] = {{0.5f, 1, 5, 4}, {0.5f, 1, 0, 0}, {0, 0, 1, 10}};
  Fly(AircraftTypeEnum::ThunderBolt, Rank::S, 0);
  for (const auto& each : cases) {
    ArriveQuietly();
    std::vector<Ref<Target>> targets;
    for (float y = 5; y > -2; --y) targets.push_back(MakeTarget({2, y}, 0.3f));
    auto lightning = Ship().object().GetInChildren<VuroLightningBolt>();
    lightning->shootingTime = each.shown, lightning->waitingTime = each.waiting;
    lightning->numberOfEnemies = 99;
    Time::SetScale(0);
    lightning->ActiveLightning(9, each.seconds);
    EXPECT_LE(targets.back()->hits, 1);
    hand.Wait(7);
    for (size_t i = 0; i < targets.size(); ++i) {
      EXPECT_EQ(targets[i]->damage, i < 2 ? 0 : 4 * each.strikes) << "five bolts; target " << i;
    }
    EXPECT_FALSE(Scenes::FindFirst<LightningBolt>());
  }
}

TEST_F(WeaponsTest, ABoltStaysAndItsSparkReturnsWhenTheEnemyDies) {
  Fly(AircraftTypeEnum::ThunderBolt, Rank::S, 0);
  ArriveQuietly();
  auto enemy = MakeTarget({2, 2}, 0.3f);
  Ship().object().GetInChildren<VuroLightningBolt>()->ActiveLightning(9, 0.1f);
  Ref<SceneObject> spark = enemy->object().child(0);
  ASSERT_TRUE(spark);
  enemy->object().SetActive(false);
  enemy->SetPosition({-3, 7});
  hand.Wait(0.05);
  EXPECT_FALSE(Pool::Named("ExplosionPool")->IsOut(spark));
  EXPECT_EQ(enemy->object().childCount(), 0);
  EXPECT_LT(Distance(Scenes::FindFirst<LightningBolt>()->destination->position(), {2, 2}), 0.001);
}

// ---- all at once

TEST_F(WeaponsTest, AMinuteOfAllGunsLeavesNothingOutOfItsPool) {
  const auto wingmen = CraftEntry::All(Card::kWingman), wings = CraftEntry::All(Card::kWing);
  Fly(AircraftTypeEnum::ThunderBolt, Rank::SSS, 180);
  for (size_t round = 0; round < 4; ++round) {
    SCOPED_TRACE(round);
    Take(wingmen[round], Rank::SSS, 180);
    Take(wingmen[round + 3], Rank::SSS, 180, WingmanPosType::RightWingman);
    Take(wings[round % wings.size()], Rank::SSS, 180);
    Arrive();
    for (int turn = 0; turn < 6; ++turn) {
      for (float x : {-3.f, 0.5f, 2.5f}) {
        Pool::Named("EnemyPool")->Take("enemies/bastion", {{x, 4}})->Get<EnemyAction2017>()->Restart();
      }
      Ship().SetPosition({float(turn) - 3, -4});
      Ship().damageHeatMissile = Ship().damageLaserBeam = Ship().damageWaveCutter = 10;
      Ship().ShotHeatMissileGun(), Ship().ShotLaserBeam(), Ship().ShotWaveCutterGun();
      Ship().UseActiveSkill(), Player().Wing()->UseActiveSkill();
      hand.Wait(10);
    }
    Player().Get<PlayerController>()->PlayerStopShoot();
    hand.Wait(5);
    EXPECT_EQ(ZelbBulletManager::Instance()->activeBulletCount(), 0);
    EXPECT_EQ(Out("ExplosionPool"), 0);
    EXPECT_EQ(Out("EnemyPool"), 0);
  }
}

// ---- the older set-up

const std::string kSingleShot = R"("ZelbShotCtrl": {"m_startOnAwake": false, "m_loop": false},
    "VexnorLinearShot": {"m_bulletPrefab": "shots/small", "m_bulletNum": 1, "m_angle": 0, "m_bulletSpeed": 20})";

TEST_F(WeaponsTest, TheSecondaryGunWarmsUpAndFires) {
  ArriveQuietly();
  auto controller = Make<SecondaryWeaponController>(R"({"SecondaryWeaponController": {"secondaryWeaponUse": ""},
      "SecondaryWeaponShootManager": {"secondaryWeaponGunIns": ""}, "SecondaryWeaponGunBulletHell": {"mainWeaponZelb": ""},
      "children": [{"name": "fxBeforeShoot", "active": false}], )" +
                                                    kSingleShot + "}");
  auto warmUp = controller->object().child(0);
  auto flying = [] { return ZelbBulletManager::Instance()->activeBulletCount() > 0; };
  controller->SecondaryWeaponStartShoot();
  EXPECT_NEAR(SecondsUntil([&] { return warmUp->active(); }), 6, 0.03);
  EXPECT_NEAR(SecondsUntil(flying), 1, 0.03);
  EXPECT_NEAR(SecondsUntil([&] { return warmUp->active(); }), 5, 0.03);
  controller->SecondaryWeaponStopShoot();
  EXPECT_FALSE(warmUp->active());
  EXPECT_FALSE(hand.WaitUntil(flying, 8));
}

TEST_F(WeaponsTest, TheOlderLightningStrikesThreeUntilItIsStopped) {
  const std::string bolts = R"("lightningBoltPrefab": ["a", "b", "c", "d"]}, "children": [
      {"name": "a", "template": "effects/bolt"}, {"name": "b", "template": "effects/bolt"},
      {"name": "c", "template": "effects/bolt"}, {"name": "d", "template": "effects/bolt"},
      {"name": "topLeft", "at": [1.5, 2.5]}, {"name": "bottomRight", "at": [2.5, 0.5]}]})";
  auto shown = [] { return Scenes::FindAll<LightningBolt>().size(); };
  ArriveQuietly();
  std::vector<Ref<Target>> targets;
  for (float y : {4.f, 3.f, 2.f, 1.f}) targets.push_back(MakeTarget({2, y}, 0.3f));
  GetDataShopToMain::Instance()->secondaryWeaponPower = 11;
  auto gun = Make<SecondaryWeaponGun>(R"({"SecondaryWeaponGunLightingBolt": {)" + bolts);
  gun->SecondaryWeaponStartShoot();
  hand.Wait(3.7);
  EXPECT_EQ(shown(), 3);
  gun->SecondaryWeaponStopShoot();
  EXPECT_EQ(shown(), 0);

  Make<LightningWeapon>(R"({"LightningWeapon": {)" + bolts);
  EXPECT_NEAR(SecondsUntil([&] { return shown() == 2; }), 5, 0.05);
  for (size_t i = 0; i < targets.size(); ++i) EXPECT_EQ(targets[i]->damage, i < 3 ? 22 : 0) << i;
}

TEST_F(WeaponsTest, CurvingMissilesFlyStraightOnAndReturn) {
  ArriveQuietly();
  auto gun = Make<GunMissileHoming>(R"({"GunMissileHoming": {"playerIns": "craft", "nameMissile": "shots/curving",
      "directMotion": [1, 0], "distancePos": [0, 6]}, "children": [{"name": "craft"}]})",
                                    {0, -3});
  gun->StartShootMissile();
  auto missile = Scenes::FindFirst<BulletHomingController>();
  EXPECT_NEAR(SecondsUntil([&] { return missile->Get<Body>()->velocity != Vec2(); }), 1 / 3.0, 0.04);
  const Vec2 velocity = missile->Get<Body>()->velocity;
  EXPECT_NEAR(velocity.Length(), 6, 0.01);
  auto target = MakeTarget(missile->position() + velocity * 0.8f, 0.3f);
  hand.Wait(1.9);
  target->object().SetActive(false);
  EXPECT_EQ(target->hits, 3) << "two a second";
  EXPECT_GT(target->damage, 0);
  gun->playerIns->SetActive(false);
  hand.Wait(4);
  EXPECT_EQ(Out("BulletHomingPool"), 0);
}

TEST_F(WeaponsTest, TheOlderWingmenComeFollowAndFire) {
  ArriveQuietly();
  CacheGame::SetWingManLeftUserSelected(1);
  CacheGame::SetWingManRightUserSelected(2);
  GetDataShopToMain::Instance()->powerWingman3Laser = 3;
  auto root = Make<WingmanController>(R"({"name": "pair", "WingmanController": {"listWingmanPrefab": [
      {"WingmanShootManager": {"wingmanGunIns": ""}, "WingmanGunBulletHell": {"mainWeaponZelb": ""}, )" +
                                      kSingleShot + R"(},
      {"WingmanShootManager": {"wingmanGunIns": ""}, "WingmanGunLaser": {},
       "children": [{"name": "laserHitScript", "turn": 90, "active": false, "VuroLaser": {}}]}]}})");
  root->playerTrans = &Ship().object();
  auto left = MakeTarget({-1, 0}, 0.3f), right = MakeTarget({1, 0}, 0.3f);
  root->WingmanStartShoot();
  EXPECT_NEAR(SecondsUntil([&] { return root->object().childCount() == 2; }), 2, 0.05);
  root->WingmanStartShoot();
  hand.Wait(1.95);
  root->WingmanStopShoot();
  hand.Wait(6);
  EXPECT_EQ(left->hits, 1);
  EXPECT_EQ(right->damage, 10 * 3);
}

}  // namespace
