// The three bosses with parts of their own: the summer boss, the War Turtle and the Sword Saint.
#include "engine/draw/line.h"
#include "game/bosses/phased/phased_boss.h"
#include "game/bosses/sword_saint/override_swords.h"
#include "game/bosses/war_turtle/ice_spirits.h"
#include "game/enemies/enemy_collision.h"
#include "tests/game/bosses/boss_play.h"

namespace {

class SpecialBoss : public BossPlay {
 protected:
  void Begin(const std::string& name) {
    Open("Empty");
    OpenWithoutFire();
    Spawn("bosses/" + name);
  }
  void HitDownToPercent(int percent) { HitDownTo(boss->maxHP / 100 * percent); }
  Ref<SceneObject> Ship() { return &Player().Aircraft()->object(); }
  bool ShipIsHit() { return Player().Aircraft()->aircraftIsReloading; }

  std::vector<Ref<SceneObject>> BareCores() {
    auto cores = Scenes::FindAllWithTag("Boss3_Shield_Core");
    std::erase_if(cores, [](auto& core) { return !core->template Get<Collider>()->enabled(); });
    return cores;
  }
  void BreakBareCore() { BareCores().at(0)->Get<EnemyCollisionBase>()->TakeDamage(1e6, false); }
};

// ---- the summer boss

TEST_F(SpecialBoss, HeatwaveBaresOneCoreAtATimeAndLeavesAfterTheLast) {
  Begin("heatwave");
  const Ref<BossAction> first = boss;
  const float speed = boss->pathMover()->speed;
  for (int life = 0; life < 2; ++life) {
    ASSERT_EQ(boss, first) << "the pool hands it out again";
    EXPECT_EQ(boss->pathMover()->speed, speed);
    EXPECT_EQ(Scenes::FindAllWithTag("Boss3_Shield_Core").size(), 3u);
    EXPECT_TRUE(BareCores().empty());
    boss->Call("ChangeShieldGoldLoop", 0.5);
    hand.Wait(0.6);
    ASSERT_EQ(BareCores().size(), 1u);
    BreakBareCore();
    auto bare = BareCores();
    hand.Wait(0.5);
    EXPECT_NE(BareCores(), bare) << "two cores take turns";
    BreakBareCore();
    hand.Wait(0.5);
    ASSERT_EQ(BareCores().size(), 1u);
    BreakBareCore();
    EXPECT_TRUE(hand.WaitUntil([&] { return !boss->object().active(); }, 8)) << "it sets off only once";
    Spawn("bosses/heatwave");
  }
}

// ---- the War Turtle

TEST_F(SpecialBoss, TheTurtlesHeightIsDeadlyFromItsOverrideUntilItsLethalHit) {
  Begin("war_turtle");
  boss->Call("StartBossAction");
  auto flyHigh = [&] { return SecondsUntil([&] { return Ship()->SetPosition({3.3f, 1.4f}), ShipIsHit(); }, 0.2) >= 0; };
  EXPECT_FALSE(flyHigh());
  HitDownToPercent(70);
  EXPECT_TRUE(Scenes::Find("armed")) << "the line is stressed before it counts";
  EXPECT_FALSE(flyHigh());
  HitDownToPercent(60);
  EXPECT_TRUE(flyHigh());

  Begin("war_turtle");
  HitDownToPercent(60);
  hand.Wait(1);
  HitDownTo(0);
  EXPECT_FALSE(flyHigh());
}

TEST_F(SpecialBoss, TheIceBeamsWarningWaitsWhileTheGameIsPaused) {
  Begin("war_turtle");
  boss->Call("SuperIceBeam");
  hand.Wait(1);
  Time::SetScale(0);
  hand.Wait(5);
  EXPECT_TRUE(Scenes::Find("effectSign"));
  EXPECT_FALSE(Scenes::Find("iceBeam"));
  Time::SetScale(1);
  EXPECT_NEAR(SecondsUntil([] { return bool(Scenes::Find("iceBeam")); }), 2, 0.05);
}

TEST_F(SpecialBoss, TheIceBeamFollowsTheShipAtTheSamePaceAtEveryFrameRate) {
  auto turnOf = [this](int framesPerSecond) {
    Begin("war_turtle");
    Ship()->SetPosition({3, -5});
    boss->Call("SuperIceBeam");
    Hand(engine, 1.0 / framesPerSecond).Wait(2);
    return Scenes::Find("animGun_Back")->angle();
  };
  EXPECT_NEAR(turnOf(30), turnOf(120), 0.5);
}

TEST_F(SpecialBoss, AMirrorChangesColourWithItsChargeAndFiresBackAboveAHundred) {
  Begin("war_turtle");
  boss->Call("ReflectMirror", 1);
  hand.Wait(1.5);
  auto mirror = Scenes::FindFirst<MirrorElementControll>();
  ASSERT_TRUE(mirror);
  const std::pair<float, const char*> looks[] = {{40, "blue"}, {41, "yellow"}, {70, "yellow"},
                                                 {71, "red"},  {100, "red"},   {101, "shoot"}};
  for (auto [charge, state] : looks) {
    mirror->SetCount(charge);
    hand.Wait(0.05);
    EXPECT_EQ(mirror->Get<Animator>()->state(), state) << charge;
  }
  hand.Wait(0.6);
  EXPECT_EQ(mirror->Count(), 0);
  EXPECT_FALSE(Scenes::FindAllWithTag("EnemyBullet").empty());
}

TEST_F(SpecialBoss, TheDeadZoneEndsTheTurtlesOverrideToo) {
  Begin("war_turtle");
  HitDownToPercent(60);
  hand.Wait(7);
  ASSERT_TRUE(Scenes::Find("deadlyHeight") && Scenes::FindFirst<MirrorElementControll>());
  boss->Die(EnemyKilledBy::DeadZone);
  EXPECT_FALSE(Scenes::Find("deadlyHeight") || Scenes::FindFirst<MirrorElementControll>());
}

TEST_F(SpecialBoss, IceSpiritsGrowWithTheTurtlesHitPoints) {
  auto hitPointsOfSpirit = [this](float endure) {
    Open("Empty");
    OpenWithoutFire();
    Json tougher = Json::Object{{"partsEndure", endure}};
    Spawn(Template::FromData(Json::Object{{"template", "bosses/war_turtle"}, {"BossWarTurtleAction", tougher}}));
    boss->Call("IcySpirit", 1);
    hand.Wait(1);
    return Scenes::Find("spirit")->Get<BaseEnemy>()->currentHP;
  };
  EXPECT_EQ(hitPointsOfSpirit(3), 3 * hitPointsOfSpirit(1));
}

TEST_F(SpecialBoss, AnIceSpiritThatWasShotDownCanBeCastAgain) {
  Begin("war_turtle");
  for (int cast = 0; cast < 2; ++cast) {
    boss->Call("IcySpirit", 1);
    ASSERT_NEAR(SecondsUntil([] { return bool(Scenes::Find("spirit")); }), 0.5, 0.04);
    Ref<SceneObject> spirit = Scenes::Find("spirit");
    EXPECT_NEAR(SecondsUntil([&] { return spirit->Get<Collider>()->enabled(); }), 0.75, 0.04);
    spirit->Get<EnemyCollisionBase>()->TakeDamage(1e6, false);
    hand.Wait(0.5);
    EXPECT_FALSE(spirit->active());
  }
}

TEST_F(SpecialBoss, AMovingPartOfAMirrorGroupFliesItsPathEachTimeItIsShown) {
  Open("Empty");
  Ref<SceneObject> part = Instantiate("phased/mirror_group")->FindChild("part");
  for (int shown = 0; shown < 2; ++shown) {
    part->SetActive(true);
    hand.Wait(1);
    EXPECT_NEAR(part->position().x, 2, 0.1);
    part->Get<Behaviour>()->Call("HideGameObj");
    EXPECT_FALSE(part->active());
    EXPECT_EQ(part->localPosition(), Vec2());
  }
}

TEST_F(SpecialBoss, EveryVortexTracesItsCurvesAtTheShipsHeightAndErasesThem) {
  Begin("war_turtle");
  for (int vortex = 0; vortex < 2; ++vortex) {
    boss->Call("VortexLaser", 0);
    auto drawn = [] { return Scenes::Find("curve") && Scenes::Find("curve")->Get<Line>()->points.size() > 5; };
    ASSERT_TRUE(hand.WaitUntil(drawn, 5));
    EXPECT_NEAR(Scenes::Find("curve")->position().y, Ship()->position().y, 0.01);
    EXPECT_TRUE(hand.WaitUntil([] { return !Scenes::Find("curve"); }, 8));
  }
}

TEST_F(SpecialBoss, AVortexBulletRunsAStrokeAndThenTracesItsCurve) {
  OpenWithoutFire();
  auto bullet = Pool::Named("EnemyPool")->Take("phased/vortex_bullet", {{3, 2}});
  auto stroke = bullet->FindPart<Line>("lineParent"), curve = bullet->FindPart<Line>("curve");
  EXPECT_NEAR(stroke->position().y, 2 + Ship()->position().y, 0.01);
  hand.Wait(0.3);
  EXPECT_GE(stroke->points.size(), 2u);
  EXPECT_TRUE(curve->points.empty());
  hand.Wait(0.2);
  EXPECT_FALSE(curve->points.empty());
  hand.Wait(0.7);
  EXPECT_GT(curve->points.size(), 5u);
}

// ---- the Sword Saint

TEST_F(SpecialBoss, TwoSlashesOfEachRowRunThroughTheShipAndTheBladesLeaveTheScreen) {
  Begin("sword_saint");
  HitDownToPercent(60);
  ASSERT_TRUE(hand.WaitUntil([] { return bool(Scenes::Find("trace")); }, 10));
  auto ultimate = Scenes::FindFirst<BossSwordSlashingUltimate>();
  int throughShip = 0;
  for (auto& line : ultimate->object().GetAll<Line>())
    throughShip += Distance(Lerp(line->points[0], line->points[1], 0.5f), Ship()->position()) < 0.01f;
  EXPECT_EQ(throughShip, 2);
  hand.Wait(4);
  for (auto& slash : {"slash1", "slash2", "slash3", "slash4"})
    EXPECT_GT(ultimate->object().FindChild(slash)->FindChild("blade")->position().y, 10);
}

TEST_F(SpecialBoss, TheSaintsBodyCostsNoLifeWhereTheTurtlesDoes) {
  for (auto [name, livesLost] : {std::pair{"sword_saint", 0}, {"war_turtle", 1}}) {
    Begin(name);
    ASSERT_TRUE(hand.WaitUntil([&] { return !ShipIsHit(); }, 10));
    int lives = Player().Life();
    Ship()->SetPosition(boss->position() + Vec2{0.8f, 0});  // beside the sword in its third hand
    hand.Wait(0.3);
    EXPECT_EQ(lives - Player().Life(), livesLost) << name;
  }
}

TEST_F(SpecialBoss, APhaseChangeEndsASwingOfTheSaintsSwords) {
  Begin("sword_saint");
  boss->Call("SwordTwoHand");
  hand.Wait(1.4);
  EXPECT_TRUE(Scenes::Find("edge") && Scenes::Find("great") && Scenes::Find("oneSide"));
  HitDownToPercent(60);
  hand.Wait(0.05);
  EXPECT_FALSE(Scenes::Find("edge") || Scenes::Find("great") || Scenes::Find("oneSide"));
  EXPECT_TRUE(Scenes::Find("short"));
}

TEST_F(SpecialBoss, TheBouncingSwordFiresFromItsFirstBounce) {
  Begin("sword_saint");
  boss->Call("SpinningSword");
  ASSERT_TRUE(hand.WaitUntil([] { return bool(Scenes::Find("sparks")); }, 10));
  hand.Wait(0.05);
  EXPECT_TRUE(Scenes::Find("pearl_flame"));
}

// ---- both

TEST_F(SpecialBoss, APhaseChangeOrTheLethalHitAtAnyMomentOfAnOverrideUndoesIt) {
  for (const char* name : {"war_turtle", "sword_saint"}) {
    for (double moment = 0.3; moment < 17; moment += 1.9) {
      SCOPED_TRACE(name + std::to_string(moment));
      Begin(name);
      HitDownToPercent(60);
      hand.Wait(moment);
      HitDownToPercent(25);
      EXPECT_TRUE(Hittable());
      EXPECT_FALSE(Scenes::Find("bigEye") || Scenes::Find("iceStorm") || Scenes::Find("iceBeam"));
      hand.Wait(moment);
      HitDownTo(0);
      hand.Wait(0.1);
      EXPECT_GT(boss->object().localScale().x, 0.9f);
      for (const char* attack : {"bigEye", "slashingSword", "gunSwords", "iceStorm", "iceBeam", "deadlyHeight"})
        EXPECT_FALSE(Scenes::Find(attack)) << attack;
    }
  }
}

}  // namespace
