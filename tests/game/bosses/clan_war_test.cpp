#include <optional>
#include <set>

#include "engine/data/random.h"
#include "engine/draw/beam.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/bosses/clan_war/clan_war_boss.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_balance.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/clan_war_messages.h"
#include "game/start/direct_start.h"
#include "game/state/cache_pvp.h"
#include "tests/boss_watch.h"
#include "tests/game/bosses/boss_play.h"
#include "tests/war_fight.h"

namespace {

constexpr int kEndless = 2'000'000'000;  // hit points that no craft wears down

class WarPlay : public BossPlay {
 protected:
  // Logs in, and prepares a fight against a boss with so many hit points.
  void Prepare(const WarBoss& foe, int64_t hitPoints, int64_t damage = 0) {
    ASSERT_TRUE(server.LogIn(hand));
    fight.emplace(server, foe, hitPoints, damage);
    Dodger::TakeShip(LevelBalance::Of(foe.scene));
    SelectLevelOfScene(foe.scene);
  }
  void Begin(const WarBoss& foe, int64_t hitPoints) {
    Prepare(foe, hitPoints);
    Open(foe.scene);
    ASSERT_TRUE(hand.WaitUntil([&] { return bool(boss = Scenes::FindFirst<BossAction>()); }, 10));
  }
  // The boss alone, without the lists of its phases.
  void SpawnAlone(const WarBoss& foe, int64_t hitPoints, int64_t damage = 0) {
    Prepare(foe, hitPoints, damage);
    OpenWithoutFire("Duel");
    Spawn(std::string("bosses/") + foe.name);
    boss->pathMover()->Stop();
  }
  ClanWarBoss& War() const { return static_cast<ClanWarBoss&>(*boss); }
  void Hit(int damage = 1) { boss->enemyCollisionBase->TakeDamage(damage, false), hand.Wait(0.05); }
  void AnswerWith(const SCClanWarTakeDamage& answer) { server.Push(answer), hand.Wait(0.05); }
  static bool BeamsShine() {
    for (auto& beam : Scenes::FindAll<LaserBeam>()) {
      if (beam->on() && beam->isActive() && beam->object().GetInParents<BossAction>()) return true;
    }
    return false;
  }

  ScriptedServer server;
  std::optional<WarFight> fight;
};

// ---- whole fights

class WarFightTest : public WarPlay, public testing::WithParamInterface<WarBoss> {
 protected:
  void Play(Limits limits, unsigned seed, BossWatch* watch = nullptr) {
    Dodger dodger(hand, Player(), limits, seed);
    for (double start = Time::Now(); !Level().gameFinished && Time::Now() < start + 200;) {
      dodger.Play(limits.interval);
      if (watch) watch->Look(dodger);
    }
  }
};

TEST_P(WarFightTest, IsWonInItsThirdPhaseAfterAllAttacks) {
  for (unsigned seed : {1u, 2u, 3u}) {
    SCOPED_TRACE(seed);
    Open("Empty");
    Random::Seed(seed);
    Begin(GetParam(), GetParam().hitPoints);
    int endings = 0;
    Level().OnFinished.Add([&](GameStateType) { ++endings; });
    std::set<std::string> unseen;
    for (auto& pattern : boss->object().GetAll<ZelbBaseShot>(true)) {
      if (pattern->type().name.starts_with("CtrMissile")) continue;  // raise no events
      std::string name = pattern->object().Path();
      unseen.insert(name);
      pattern->m_shotFiredCallbackEvents.Add([&unseen, name] { unseen.erase(name); });
    }
    BossWatch watch;
    Play({}, seed, &watch);
    EXPECT_EQ(Level().outcome(), GameStateType::Victory);
    EXPECT_EQ(War().phase, 2);
    EXPECT_EQ(unseen, std::set<std::string>());
    EXPECT_LE(watch.quiet(), 4);
    EXPECT_EQ(LevelManager::enemySpawned.size() > 1, Template::Exists(std::string("bosses/scenes/") + GetParam().name));
    EXPECT_EQ(fight->credited, GetParam().hitPoints);
    EXPECT_EQ(PanelUITop::Instance()->curScore, GetParam().hitPoints);
    EXPECT_EQ(CachePvp::damageAmount, GetParam().hitPoints);
    hand.Wait(6);
    EXPECT_EQ(endings, 1);
  }
}

TEST_P(WarFightTest, IsWonByASkilledPlayerAtLeastEverySecondTime) {
  constexpr int kTries = 8;
  int won = 0;
  for (unsigned seed = 1; seed <= kTries; ++seed) {
    Open("Empty");
    Random::Seed(seed);
    Begin(GetParam(), GetParam().hitPoints);
    Play(kSkilled, seed);
    won += Level().outcome() == GameStateType::Victory;
  }
  EXPECT_GE(won, kTries / 2);
}

TEST_P(WarFightTest, IsLostByAShipThatRests) {
  for (Vec2 place : {Vec2{0, -4}, Vec2{3.2f, -5.8f}, Vec2{-2, -2}}) {
    Open("Empty");
    Begin(GetParam(), kEndless);
    HoldFire();
    Player().Aircraft()->SetPosition(place);
    hand.WaitUntil([] { return Level().gameFinished; }, 150);
    EXPECT_EQ(Level().outcome(), GameStateType::GameOver) << place.x << ' ' << place.y;
  }
}

// The sixth minute needs no more objects than the third.
TEST_P(WarFightTest, GoesOnWithoutEndOnTheSameObjects) {
  Begin(GetParam(), kEndless);
  Player().ChangeNumberLife(9999);
  auto mostInAMinute = [&] {
    size_t most = 0;
    for (int second = 0; second < 60; ++second)
      hand.Wait(1), most = std::max(most, Scenes::FindAll<Behaviour>(true).size());
    return most;
  };
  hand.Wait(120);
  size_t third = mostInAMinute();
  hand.Wait(120);
  EXPECT_LE(mostInAMinute(), third * 11 / 10);
  EXPECT_FALSE(Level().gameFinished);
}

INSTANTIATE_TEST_SUITE_P(All, WarFightTest, testing::ValuesIn(kWarBosses),
                         [](const auto& info) { return info.param.name; });

// ---- attacks

struct Attack {
  int boss;
  int phase;
  const char* action;
  const char* pattern;  // below the boss; empty for beams, "missile" for a pattern that raises no events
  double at;            // seconds from the call to its first shot
  double until = 0;     // when beams go off
};

// clang-format off
const Attack kAttacks[] = {
    {1, 0, "ShootMainWeaponLeftRight", "rightWeave", 0.2},
    {1, 0, "ShootMainWeaponCenter", "nets", 1.1},
    {1, 0, "ShootMissile", "missile", 0.7},
    {1, 1, "ShootRandomBullet", "spit", 2},
    {2, 0, "ShootMainMiniGun", "leftDust", 0.9},
    {2, 0, "ShootMainWeapon", "petals", 0.3},
    {2, 0, "ShootLaser", "", 3, 6},
    {2, 1, "ShootGunPlasma", "rightPlasma", 3.8},
    {3, 0, "ShootMainWeaponHead", "meteors", 2},
    {3, 0, "ShootMainWeaponLeftRight", "leftRake", 0.3},
    {3, 0, "ShootMainWeaponCenter", "embers", 0.2},
    {3, 1, "ShootPlasma", "leftPlasma", 0.3},
    {3, 1, "ShootSpitFire", "spit", 2.7},
    {3, 2, "ShootBulletSole", "rings", 2},
    {4, 0, "ShootAmingBullet", "feather1", 1.2},  // a mark comes 0.95 s before
    {4, 0, "ShootLaser", "", 3, 7},
    {4, 0, "ShootMissilleGun", "missile", 0.2},
    {4, 1, "ShootArrow", "arrows", 3},
    {4, 1, "ShootBoomerangGun", "leftThrow", 0.2},
    {4, 2, "ShootBoomerangRandom", "ring", 0.5},
    {5, 0, "ShootMainWeanponLeftRight", "leftSparks", 0.6},
    {5, 0, "ShootTargetDuoi", "sting", 1.4},
    {5, 0, "ShootRau", "leftFeeler", 2},
    {5, 1, "ShootLaserLeftRight", "leftLaser", 1.5},
    {5, 1, "ShootPlasma", "plasma", 1.36 + 2.5},
    {5, 1, "ShootMainWeanponCenter", "flicker", 0.2},
    {6, 0, "ShootTarget", "gaze", 2},
    {6, 0, "ShootVeTinhNho", "node1/fan", 2},
    {6, 0, "ShowShieldVeTinhTo", "objVetinh1/gun", 0.8},
    {6, 1, "ShootVeTinhNhoSecondGun", "node1/whip", 2},
};
// clang-format on

class WarAttackTest : public WarPlay, public testing::WithParamInterface<int> {
 protected:
  const WarBoss& Foe() const { return kWarBosses[GetParam() - 1]; }
};

TEST_P(WarAttackTest, FiresAtItsTime) {
  SpawnAlone(Foe(), kEndless);
  for (const Attack& attack : kAttacks) {
    if (attack.boss != GetParam()) continue;
    SCOPED_TRACE(attack.action);
    War().phase = attack.phase;
    double start = Time::Now(), first = -1;
    const bool isMissile = attack.pattern == std::string("missile");
    auto happened = [&] {
      return first >= 0 || (!*attack.pattern && BeamsShine()) ||
             (isMissile && !Scenes::FindAllWithTag("EnemyBullet").empty());
    };
    int listener = 0;
    Ref<ZelbBaseShot> pattern;
    if (*attack.pattern && !isMissile) {
      pattern = boss->object().FindPath(attack.pattern)->Get<ZelbBaseShot>();
      listener = pattern->m_shotFiredCallbackEvents.Add([&] { first = first < 0 ? Time::Now() - start : first; });
    }
    boss->Call(attack.action);
    ASSERT_TRUE(hand.WaitUntil(happened, 8));
    EXPECT_NEAR(Time::Now() - start, attack.at, 0.08);
    if (attack.until > 0) EXPECT_NEAR(attack.at + SecondsUntil([] { return !BeamsShine(); }), attack.until, 0.1);
    if (pattern) pattern->m_shotFiredCallbackEvents.Remove(listener);
    hand.Wait(9);
    ZelbObjectPool::Instance()->ReleaseAllBullet();
    boss->pathMover()->Stop();
  }
}

// Whatever it is doing, and wherever that takes place.
TEST_P(WarAttackTest, EndsWithTheLethalHit) {
  for (const Attack& attack : kAttacks) {
    if (attack.boss != GetParam()) continue;
    SCOPED_TRACE(attack.action);
    Open("Empty");
    Begin(Foe(), kEndless);
    Player().ChangeNumberLife(99);
    HoldFire();
    ASSERT_TRUE(hand.WaitUntil([&] { return boss->fighting(); }, 15));
    War().phase = attack.phase;
    boss->Call(attack.action);
    hand.Wait(attack.at + (std::string(attack.action) == "ShootSpitFire" ? 3.5 : 0.4));
    Hit(kEndless);
    Hit();
    EXPECT_TRUE(boss->bossFx);
    ZelbObjectPool::Instance()->ReleaseAllBullet();
    hand.Wait(1.5);
    EXPECT_TRUE(Scenes::FindAllWithTag("EnemyBullet").empty());
    EXPECT_FALSE(BeamsShine());
    for (auto& edge : Scenes::FindAll<EdgeCollider>()) EXPECT_FALSE(edge->isActive()) << edge->object().Path();
    EXPECT_TRUE(hand.WaitUntil([] { return Level().gameFinished; }, 1));
    EXPECT_EQ(Level().outcome(), GameStateType::Victory);
  }
}

// Weapons finish what they began, and the boss flies on.
TEST_P(WarAttackTest, OutlastsAPhaseChange) {
  Begin(Foe(), kEndless);
  Player().ChangeNumberLife(99);
  HoldFire();
  ASSERT_TRUE(hand.WaitUntil([&] { return boss->fighting(); }, 15));
  for (const Attack& attack : kAttacks) {
    if (attack.boss != GetParam()) continue;
    SCOPED_TRACE(attack.action);
    War().phase = attack.phase;
    boss->Call(attack.action);
    hand.Wait(attack.at + 0.3);
    boss->Call("StartBossAction");
    Vec2 before = boss->position();
    EXPECT_TRUE(hand.WaitUntil([&] { return Distance(boss->position(), before) > 0.05f && Hittable(); }, 16));
  }
}

INSTANTIATE_TEST_SUITE_P(All, WarAttackTest, testing::Range(1, int(std::size(kWarBosses)) + 1),
                         [](const auto& info) { return kWarBosses[info.param - 1].name; });

TEST_F(WarPlay, CirclesGrowOneAfterTheOtherAndGoOut) {
  SpawnAlone(kWarBosses[5], kEndless);
  for (int attack = 0; attack < 2; ++attack) {
    boss->Call("CircleScale");
    EXPECT_NEAR(SecondsUntil([] { return bool(Scenes::Find("circle2")); }), 2.6, 0.1);
    EXPECT_NEAR(SecondsUntil([] { return !Scenes::Find("circles"); }), 2 * 5.2,
                0.2);  // the second run of the second one
  }
}

TEST_F(WarPlay, TheSeaOfFireIsMarkedFirstAlsoWhenTheGamePauses) {
  SpawnAlone(kWarBosses[2], kEndless);
  boss->Call("ShootSpitFire");
  EXPECT_NEAR(SecondsUntil([] { return bool(Scenes::Find("mark")); }), 2.7, 0.05);
  Time::SetScale(0);
  hand.Wait(5);
  Time::SetScale(1);
  auto burns = [] { return Scenes::Find("sea")->Get<Collider>()->enabled(); };
  EXPECT_NEAR(SecondsUntil(burns), 2.6, 0.05);
  EXPECT_FALSE(Scenes::Find("mark"));
  EXPECT_NEAR(SecondsUntil([&] { return !burns(); }), 3, 0.05);
}

TEST_F(WarPlay, AMeteorThatIsShotBurstsAndGoesBackToItsPool) {
  OpenWithoutFire("Duel");
  for (bool fromServer : {false, true}) {
    Ref<ZelbBullet> meteor = ZelbObjectPool::Instance()->GetBullet("bullets/goliath_meteor", {0, 2});
    auto hitBox = meteor->Get<EnemyCollisionBase>();
    hitBox->TakeDamage(17'999, fromServer);
    hand.Wait(0.2);
    EXPECT_TRUE(meteor->isActive()) << "its hit points are full whenever it comes out of the pool";
    hitBox->TakeDamage(1, fromServer);
    hitBox->TakeDamage(1, fromServer);
    hand.Wait(0.2);
    EXPECT_FALSE(meteor->isActive());
    EXPECT_EQ(Scenes::FindAllWithTag("EnemyBullet").size(), 8u);
    ZelbObjectPool::Instance()->ReleaseAllBullet();
  }
}

// Its tweens end with its flight, or they would drag it along its old way.
TEST_F(WarPlay, AFeatherFromThePoolStartsAnew) {
  OpenWithoutFire("Duel");
  auto take = [](Vec2 at) { return ZelbObjectPool::Instance()->GetBullet("bullets/seraph_feather", at); };
  Ref<ZelbBullet> feather = take({-2, -1});
  hand.Wait(2.5);
  ZelbObjectPool::Instance()->ReleaseBullet(feather);
  ASSERT_EQ(take({2, -1}), feather);
  hand.Wait(1.45);
  EXPECT_NEAR(feather->position().x, 2, 0.01);
  EXPECT_NEAR(feather->position().y, -1.5, 0.01);
  hand.Wait(2);
  EXPECT_FALSE(feather->isActive());
}

// ---- the bar and the server

struct Bar {
  int64_t total, left;
  double fill;
  const char *count, *percent;
};

TEST_F(WarPlay, ShowsTheServersHitPointsInSegments) {
  // clang-format off
  const Bar bars[] = {
      {1000, 1000, 1, "x9", "100%"},
      {1000, 950, 0.5, "x9", "95%"},
      {1000, 900, 1, "x8", "90%"},
      {1000, 1, 0.01, "x0", "1%"},
      {1000, 0, 0, "x0", "0%"},
      {1000, -5, 0, "x0", "0%"},
      {1000, 1200, 1, "x9", "100%"},
      {1005, 1005, 0.05, "x10", "100%"},
      {7, 7, 1, "x6", "100%"},
      {0, 0, 0, "x0", "0%"},
      {60'000'000'010, 60'000'000'010, 1, "x9", "100%"},
      {60'000'000'010, 30'000'000'005, 1, "x4", "50%"},
  };
  // clang-format on
  for (const Bar& bar : bars) {
    SCOPED_TRACE(std::to_string(bar.left) + " of " + std::to_string(bar.total));
    Open("Empty");
    SpawnAlone(kWarBosses[0], bar.total);
    War().SetHPBar(bar.left);
    EXPECT_NEAR(Scenes::Find("bgHealbar_FilledClanWar")->Get<UISprite>()->fill(), bar.fill, 0.001);
    EXPECT_EQ(Scenes::Find("lNumber")->Get<Label>()->text(), bar.count);
    EXPECT_EQ(Scenes::Find("lPercentHP")->Get<Label>()->text(), bar.percent);
  }
}

TEST_F(WarPlay, OnlyTheHitAfterTheLastHitPointKills) {
  SpawnAlone(kWarBosses[0], 1000, 400);
  EXPECT_EQ(Scenes::Find("lPercentHP")->Get<Label>()->text(), "60%");
  CachePvp::isUseRuneClanWar = true;
  Hit(5);
  EXPECT_EQ(server.Take("clan_war_take_damage").at(0)["damageAmount"], Json(5)) << "no rune is configured";
  CachePvp::clanwarInfo->info->runeConfigs = {{"dimension", 50}};
  Hit(5), Hit(7);
  auto hits = server.Take("clan_war_take_damage");
  EXPECT_EQ(hits.at(0)["damageAmount"], Json(7));
  EXPECT_EQ(hits.at(1)["damageAmount"], Json(11));

  int score = PanelUITop::Instance()->curScore;
  AnswerWith({.damageRemain = 950, .damageAmount = 3});
  EXPECT_EQ(PanelUITop::Instance()->curScore, score + 3);
  AnswerWith({.damageRemain = 980});  // out of order: the latest one counts
  EXPECT_EQ(War().currentHPTemp, 80);
  AnswerWith({{.status = SCClanWarTakeDamage::ERROR}});
  EXPECT_EQ(War().currentHPTemp, 80);
  AnswerWith({{.status = SCClanWarTakeDamage::BOSS_DIED}});
  Hit();
  EXPECT_FALSE(boss->bossFx) << "segments are left";
  fight->left = 0;
  AnswerWith({.damageRemain = 0});
  EXPECT_FALSE(boss->bossFx);
  Hit();
  EXPECT_TRUE(boss->bossFx);
  EXPECT_FALSE(Scenes::Find("bgHealbar_BorderClanWar"));
}

TEST_F(WarPlay, WithoutARecordTheBossFightsAndCantBeHurt) {
  SelectLevelOfScene("LevelBoss4");
  OpenWithoutFire("LevelBoss4");
  ASSERT_TRUE(hand.WaitUntil([&] { return boss->fighting(); }, 15));
  for (int hit = 0; hit < 3; ++hit) Hit(1'000'000);
  EXPECT_FALSE(boss->bossFx || Scenes::Find("bgHealbar_BorderClanWar"));
  EXPECT_TRUE(server.Take("clan_war_take_damage").empty());
  EXPECT_GE(SecondsUntil([] { return ZelbBulletManager::Instance()->activeBulletCount() > 0; }), 0);
}

TEST_F(WarPlay, ACutLineLeadsOnceToTheEndSceneAlsoWhileTheBossDies) {
  for (bool dies : {false, true}) {
    Open("Empty");
    Begin(kWarBosses[0], kEndless);
    HoldFire();
    ASSERT_TRUE(hand.WaitUntil([&] { return boss->fighting(); }, 15));
    if (dies) Hit(kEndless), Hit();
    EXPECT_EQ(boss->bossFx, dies);
    server.isDown = true;
    server.Drop();
    ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "ClanWarEndGame"; }, 12));
    Ref<SceneObject> kept = SceneObject::Make("kept");
    hand.Wait(10);
    EXPECT_TRUE(kept) << "the scene was loaded again";
    server.isDown = false;
  }
}

}  // namespace
