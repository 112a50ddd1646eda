// What each special kind does beyond what cast_test.cpp asks of all of them.
#include "engine/data/content.h"
#include "engine/data/random.h"
#include "engine/draw/beam.h"
#include "engine/draw/line.h"
#include "game/enemies/base_enemy_ai.h"
#include "game/enemies/item_controller.h"
#include "game/enemies/meteors.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/enemies/special/counter_bug.h"
#include "game/enemies/special/enemy_energy_orb.h"
#include "game/enemies/special/enemy_nhen.h"
#include "game/enemies/special/enemy_ong_shield_controller.h"
#include "game/enemies/special/enemy_over_change.h"
#include "game/enemies/special/enemy_slashing_eye.h"
#include "game/enemies/special/enemy_sword_ship.h"
#include "game/enemies/special/enemy_twin_star.h"
#include "game/enemies/special/laser_bursts.h"
#include "game/enemies/special/snake.h"
#include "game/enemies/spline_move_bullet.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "tests/play.h"
#include "tools/cast.h"

namespace {

constexpr Vec2 kTargetPlace{0, -4.2f};  // of the dummy ship in the scene "Field"

// The constructor opens "Field" before a test's body runs, so a test that needs a fresh scene or
// another one calls Open again itself.
class SpecialKinds : public Play {
 public:
  SpecialKinds() { Open("Field"); }

  // An enemy without a path, on screen and with its first frame behind it.
  Ref<BaseEnemy> Put(const std::string& kind, Vec2 at = {0, 3}) {
    auto enemy = Pool::Named("EnemyPool")->Take("enemies/" + kind, {at})->Get<BaseEnemy>();
    // The object comes from a pool and may have lived before, so Restart has to precede the wait:
    // the frames that follow must already belong to the new life.
    enemy->Restart();
    hand.Wait(0.05);
    return enemy;
  }

  // The first enemy of a line of a level file.
  Ref<BaseEnemy> Enter(const std::string& line) {
    // The text becomes a level of one wave whose first group makes the enemy. at() throws if the
    // line yields no wave or no group, so a bad line ends the test here.
    CastMember member;
    member.group = Recipe::Read("test", "wave\n" + line).waves.at(0).groups.at(0);
    return member.Enter(hand);
  }

  // Seconds until the condition holds; 20 if it never does.
  double TimeUntil(const std::function<bool()>& holds) {
    // The condition is checked before each step of 1/60 s, so one that already holds gives 0. The
    // time stays spent, and a second call measures from where the first one stopped.
    int frames = 0;
    for (; frames < 20 * 60 && !holds(); ++frames) hand.Wait(1 / 60.0);
    return frames / 60.0;
  }

  // Lets a shot of the player appear at a place, and waits for its contacts.
  void ShootAt(Vec2 place, const std::string& tag = "PlayerBullet", const std::string& value = "BulletPlayerValue") {
    Json data = Json::Parse(R"({"layer": "PlayerBullet", "ZelbBullet": {}, "CircleCollider": {"radius": 0.05}})");
    // Tag and value component are filled in per call, so one helper serves for plain shots, homing
    // shots and small birds. The power stays 10, the loss per shot that the tests reckon with.
    data["tag"] = tag;
    data[value] = Json::Parse(R"({"power": 10})");
    auto bullet = ZelbObjectPool::Instance()->GetBullet(Template::FromData(data), place);
    // This spans more than two frames of 1/60 s. Afterwards the bullet is released whether it hit
    // or not, so that it can't touch something during a later wait.
    hand.Wait(0.04);
    ZelbObjectPool::Instance()->ReleaseBullet(bullet);
  }

  static void Act(Ref<BaseEnemy> enemy, const std::string& action) { enemy->SetAction("Started", 0, action); }
  // Deals the damage directly, so no bullet, collider or contact decides whether it arrives.
  static void Hit(Ref<BaseEnemy> enemy, int damage) { enemy->enemyCollisionBase->TakeDamage(damage, false); }
  static int Bullets() { return ZelbBulletManager::Instance()->activeBulletCount(); }
  static int Kills() { return MainScene::Instance()->numEnemyKilled; }
};

// ---- swarms

// The first gun's bullets fly in arcs, those of the second are slower from line to line, the third's speeds are random.
TEST_F(SpecialKinds, AShotPaceMakesBulletsFlyTheSameCurveInLessTime) {
  for (auto [kind, gun] : {std::pair("crab2", "leftHook"), {"dart3", "wake"}, {"hulk2", "spray"}}) {
    // Both runs start from a newly opened scene and the same seed; without the seed the random
    // speeds of "spray" would differ between them and the places could not be compared.
    auto placeAfter = [&](double seconds, const std::string& factor) {
      Open("Field");
      Random::Seed(7);
      // This piece closes the template's string and adds the pace, giving for example {"template":
      // "enemies/crab2", "ShotPace": {"factor": 1.5}}.
      std::string paced = R"(", "ShotPace": {"factor": )" + factor + "}}";
      Json enemy = Json::Parse(R"({"template": "enemies/)" + std::string(kind) + paced);
      auto pattern = Instantiate(Template::FromData(enemy), Place{{0, 3}})->FindChild(gun)->Get<ZelbBaseShot>();
      pattern->Shot();
      Ref<ZelbBullet> bullet = ZelbObjectPool::Instance()->GetActiveBulletsList(pattern->m_bulletPrefab).back();
      hand.Wait(seconds);
      return bullet->position();
    };
    Vec2 usual = placeAfter(1.5, "1");
    // Guards the comparison below: bullets that hardly moved would be close to each other at any
    // pace.
    EXPECT_GT(Distance(usual, {0, 3}), 2) << kind;
    // 1 s at a factor of 1.5 equals 1.5 s at a factor of 1, so both bullets should have come
    // equally far along the same curve.
    EXPECT_LT(Distance(usual, placeAfter(1, "1.5")), 0.1f) << kind;
  }
}

TEST_F(SpecialKinds, AWispWeavesAndAFleaDashes) {
  auto wisp = Enter("1 wisp row dive"), flea = Enter("1 flea row dive");
  // The area starts as a single point and grows with each position, so that after 3 s its width is
  // the full sideways swing of the wisp.
  Rect wispArea{wisp->position(), wisp->position()};
  float slowest = INFINITY, fastest = 0;
  for (int frame = 0; frame < 180; ++frame) {
    Vec2 before = flea->position();
    hand.Wait(1 / 60.0);
    wispArea = wispArea.With(wisp->position());
    // The first ten frames don't count for the flea's speed. After that the distance of one frame
    // times 60 gives units per second, so 0.11 units in a frame are a speed of 6.6.
    if (frame < 10) continue;
    slowest = std::min(slowest, Distance(before, flea->position()) * 60);
    fastest = std::max(fastest, Distance(before, flea->position()) * 60);
  }
  EXPECT_NEAR(wispArea.Size().x, 1.1, 0.05);
  EXPECT_LT(slowest, 0.2);
  EXPECT_NEAR(fastest, 6.6, 0.2);
}

TEST_F(SpecialKinds, SomeFireWhenShotDownButNotWhenTheyLeave) {
  for (auto [kind, bullets] : {std::pair("wasp", 1), {"spore", 6}, {"boulder", 10}}) {
    Put(kind)->Die(EnemyKilledBy::DeadZone);
    EXPECT_EQ(Bullets(), 0) << kind;
    auto enemy = Put(kind);
    // The blow is dealt twice in the same moment, yet the checks below allow one burst and one
    // kill per enemy: a spore gives 6 bullets, not 12.
    Hit(enemy, 5000);
    Hit(enemy, 5000);
    hand.Wait(0.2);
    EXPECT_EQ(Bullets(), bullets) << kind;
    // The next kind begins by expecting no bullets at all, so those of this one have to go first.
    ZelbObjectPool::Instance()->ReleaseAllBullet();
  }
  // Six enemies died, but the three taken by the dead zone are not counted.
  EXPECT_EQ(Kills(), 3);
}

// ---- meteors

TEST_F(SpecialKinds, AMeteorThatLeavesCountsAsShotDown) {
  auto meteor = Enter("1 meteor row dive");
  // Nothing shoots at the meteor; it becomes inactive by flying its path to the end.
  TimeUntil([&] { return !meteor->isActive(); });
  EXPECT_EQ(Kills(), 1);
}

TEST_F(SpecialKinds, AShowersMeteorsCanBeShotDownInEveryLife) {
  auto shower = Put("rift")->object().GetInChildren<RandomShootMeteor>();
  // Eight meteors over a full circle and without delay are all out when Shot returns, so they can
  // be counted at once.
  shower->m_bulletNum = 8;
  shower->m_randomRangeSize = 360;
  shower->m_randomDelayMin = shower->m_randomDelayMax = 0;
  // The second round gets its meteors from the pool, where those of the first went with no hit
  // points left; they must come back with the shower's Hp.
  for (int life = 0; life < 2; ++life) {
    shower->Shot();
    int inQuarter[4] = {};
    for (auto& bullet : ZelbObjectPool::Instance()->GetActiveBulletsList("bullets/meteor")) {
      // Sorts by quarter circle, so an angle of 200 falls into quarter 2. The angle has to lie
      // from 0 to below 360, or the index leaves the array.
      ++inQuarter[int(bullet->m_angle / 90)];
      auto meteor = bullet->object().GetInChildren<BaseEnemy>();
      EXPECT_EQ(meteor->currentHP, shower->Hp);
      Hit(meteor, shower->Hp);
    }
    // Eight meteors spread evenly put 2 into each of the 4 quarters.
    EXPECT_EQ(std::ranges::count(inQuarter, 2), 4);
    hand.Wait(0.15);
    EXPECT_EQ(Bullets(), 0);
  }
}

TEST_F(SpecialKinds, AWanderingBulletTakesWhatPathsThereAre) {
  for (const char* paths : {"[]", R"(["paths/down"])", R"(["paths/down", "paths/halt"])"}) {
    Json data = Json::Parse(R"({"template": "bullets/wanderer_hot", "RandomMove": {}})");
    data["RandomMove"]["listPathRandom"] = Json::Parse(paths);
    // The path is drawn at random, so a single bullet would not show that every choice in the list
    // works.
    for (int draw = 0; draw < 8; ++draw) {
      auto bullet = ZelbObjectPool::Instance()->GetBullet(Template::FromData(data), {0, 3});
      // The second character of the text is the closing bracket just for the empty list, and then
      // the bullet must do without a path.
      EXPECT_EQ(bullet->Get<SplineMoveBullet>()->flying(), paths[1] != ']') << paths;
    }
  }
  // The test has released none of its 24 bullets; the death of the boss is what must clear them.
  MainScene::Instance()->bossDead = true;
  hand.Wait(0.05);
  EXPECT_EQ(Bullets(), 0);
}

// ---- scripted flights

TEST_F(SpecialKinds, AFlightIsShiftedAndMirroredAndEndsOnItsPath) {
  auto courier = Enter("1 courier row zigzag from right at 0.5,0");
  hand.Wait(1.3);
  EXPECT_LT(Distance(courier->position(), {1.9f, 4.8f}), 0.01f);
  // A dot product of two unit vectors above 0.99 means less than about 8 degrees between them.
  EXPECT_GT(Dot(courier->object().right(), Vec2{-4.8f, -1.6f}.Normalized()), 0.99f) << "it faces its next point";
  EXPECT_GT(TimeUntil([&] { return courier->pathMover()->flying(); }), 4);
  hand.Wait(0.3);
  EXPECT_NEAR(courier->object().angle(), 270, 1);
  EXPECT_LT(TimeUntil([&] { return !courier->isActive(); }), 5);
}

TEST_F(SpecialKinds, EveryFlightFiresOnScreenAndLeaves) {
  // The names come from the content itself, so a flight added there is tested without a change
  // here.
  for (const std::string& flight : Content::List("flights", ".json")) {
    auto courier = Enter("1 courier row " + flight);
    EXPECT_LT(TimeUntil([] { return Bullets() > 0; }), 4) << flight;
    // TimeUntil stopped at the first shot, so this is the place the courier fires from.
    EXPECT_TRUE((Rect{{-3.3f, -2}, {3.3f, 5.8f}}.Contains(courier->position()))) << flight;
    // Waiting for the bullets as well lets the next flight start its count at none.
    EXPECT_LT(TimeUntil([&] { return !courier->isActive() && Bullets() == 0; }), 15) << flight;
  }
}

TEST_F(SpecialKinds, AFlightSwitchesToAPathWithActions) {
  // The run with -1 must fire nothing and comes first; after the other one, bullets still in
  // flight could be counted in it.
  for (float delaySetPath : {-1.f, 0.f}) {
    auto enemy = Put("courier")->Get<BaseEnemyAI>();
    enemy->tweenGoPoint = {{.position = {1, 3}, .durationNDelay = {0.2f, 0}},
                           {.typeTimeShot = 8, .position = {0, 1}, .isRelative = true, .durationNDelay = {0.2f, 0.1f}},
                           {.position = {-3, 0}, .durationNDelay = {0.2f, 0}}};
    enemy->attrSetPath = {
        .newPath = "paths/down", .delaySetPath = delaySetPath, .dataAction = {{14, 1, {1, 0}, {2, 0}}}};
    enemy->SetGoToPoint();
    // The first two legs take 0.2 s and 0.1 + 0.2 s and end at (1, 4). The remaining 2.25 s at
    // speed 4 are 9 units, hence y = -5 in the run without actions.
    hand.Wait(0.5 + 5 / 4.0 + 1);
    bool acts = delaySetPath == 0;
    // The third point lies at x -3, so an x of 1 shows that the path took over before that leg.
    EXPECT_FLOAT_EQ(enemy->position().x, 1);
    EXPECT_NEAR(enemy->position().y, acts ? -1 : -5, 0.15);
    EXPECT_EQ(enemy->pathMover()->speed, acts ? 1 : 4);
    EXPECT_EQ(Bullets() > 0, acts);
    enemy->ForceDie();
  }
}

TEST_F(SpecialKinds, AScriptedEnemyLeavesAGemOnlyWhenShotDown) {
  auto items = [] { return Pool::Named("ItemPool")->object().GetAll<ItemController>().size(); };
  Put("courier")->Get<BaseEnemyAI>()->ForceDie();
  EXPECT_EQ(items(), 0u);
  Hit(Put("courier"), 5000);
  EXPECT_EQ(items(), 1u);
}

TEST_F(SpecialKinds, ALevelFileRefusesWhatAKindCannotDo) {
  // Each line asks a kind for a movement or an attack it doesn't have. Reading alone must throw,
  // before an enemy is made.
  for (const char* line : {"1 mite row zigzag", "1 courier row zigzag drift 3", "1 twins row hover then patrol",
                           "1 eye row hover Shoot 1", "1 meteor row dive Attack 1"}) {
    EXPECT_THROW(Recipe::Read("test", std::string("wave\n") + line), DataError) << line;
  }
}

// ---- the special kinds

// With two rows 0.6 s apart: warnings from 1.5 s, blades from 3.2 s, each hit line from 0.1 s to 0.55 s after that.
TEST_F(SpecialKinds, TheEyeStrikesThroughTheShipWhereItWarned) {
  auto eye = Put("eye", {1, 3});
  Act(eye, "Attack");
  auto blade = eye->object().GetInChildren<EnemySlashingElement>();
  EXPECT_NEAR(TimeUntil([&] { return blade->sign->isActive(); }), 1.5, 0.04);
  // Copied, because the blade is compared with the warning 1.8 s later, when the sign may have
  // changed.
  std::vector<Vec2> warned = blade->sign->points;
  EXPECT_LT(Distance(Lerp(warned[0], warned[1], 0.5f), kTargetPlace), 0.01f);
  // Counted from the warning: 3.2 + 0.1 - 1.5 = 1.8 s.
  EXPECT_NEAR(TimeUntil([&] { return blade->edgeCollider->isActive(); }), 1.8, 0.04);
  for (size_t end : {0, 1}) {
    // The collider's points are local to its object, while the warned points are in the scene, so
    // they are converted first.
    EXPECT_LT(Distance(blade->edgeCollider->object().world().Point(blade->edgeCollider->points[end]), warned[end]),
              0.01f);
  }
  EXPECT_NEAR(TimeUntil([&] { return !blade->edgeCollider->isActive(); }), 0.45, 0.04);
  Act(eye, "Vanish");
  hand.Wait(0.55);
  EXPECT_EQ(Kills(), 1);
}

TEST_F(SpecialKinds, TheSwordLungesAtTheShipThatIsThereAndGlidesBack) {
  auto sword = Put("sword");
  hand.Wait(3);
  for (Vec2 ship : {kTargetPlace, Vec2{2, -3}}) {
    Scenes::FindWithTag("player")->SetActive(false);  // as when a backup ship takes over
    auto next = SceneObject::Make("ship");
    next->SetTag("player");
    next->SetPosition(ship);
    // The attack is started once. In the second round the sword has to turn by itself to the ship
    // that now carries the tag.
    if (ship == kTargetPlace) Act(sword, "Attack");
    EXPECT_LT(TimeUntil([&] { return Distance(sword->position(), ship) < 0.02f; }), 6);
    EXPECT_LT(TimeUntil([&] { return sword->object().GetInChildren<EnemySwordShipArea>()->isBlink; }), 6);
    EXPECT_LT(Distance(sword->position(), {0, 3}), 0.01f);
  }
}

TEST_F(SpecialKinds, TheSwordDodgesOnceArmedToTheOtherSide) {
  for (size_t points : {4, 1}) {
    auto sword = Put("sword", {1, 3});
    // With four points the dodge from x 1 ends on the left; cut down to a single point, the list
    // leaves no place on that side.
    sword->Get<EnemySwordShipController>()->listPoint.resize(points);
    // This shot comes right after the spawn, before the sword is armed, and must not move it; the
    // same shot 3 s later does.
    ShootAt({1, 1.8f});
    hand.Wait(3);
    EXPECT_EQ(sword->position(), (Vec2{1, 3}));
    ShootAt({1, 1.8f});
    hand.Wait(0.55);
    EXPECT_NE(sword->position(), (Vec2{1, 3}));
    EXPECT_EQ(sword->position().x < 0, points == 4);
    // The next round takes a sword from the pool again and needs a zone that notices shots.
    sword->Die(EnemyKilledBy::DeadZone);  // with its zone still switched off
  }
}

TEST_F(SpecialKinds, TheCannonsPodsBurstAndStunIt) {
  auto enemy = Put("cannon");
  auto cannon = enemy->Get<EnemyOverChangeController>();
  cannon->damageIsStun = 100;
  cannon->SetDamageLimit(100);
  Act(enemy, "Attack");
  std::vector<int> bursts;
  for (int hit = 1, pods = 3; hit <= 100; ++hit) {
    Hit(enemy, 1);
    int left = cannon->effect_L->active() + cannon->effect_R->active() + cannon->effect_B->active();
    // exchange stores the new count and returns the old one, so a hit is noted just when the
    // number of pods has changed.
    if (std::exchange(pods, left) != left) bursts.push_back(hit);
  }
  // One pod goes with each third of the limit of 100: 33 points are not yet a third, the 34th
  // passes it, the 67th passes two thirds, and the 100th uses up the rest.
  EXPECT_EQ(bursts, (std::vector{34, 67, 100}));
  EXPECT_NEAR(TimeUntil([&] { return cannon->isStun; }), 0.25, 0.04);
  // No beam in this cycle; the next one starts after the pause of 2 s.
  EXPECT_NEAR(TimeUntil([&] { return cannon->gunLaser->active(); }), 4 + 2 + 4.25, 0.05);
  Hit(enemy, 1);
  // The counter was used up before the stun. It is full again now, and a hit while the beam is on
  // takes nothing from it.
  EXPECT_EQ(cannon->DamageLimit(), 100);
}

TEST_F(SpecialKinds, TheCannonsCounterIsFullAfterADeathWhileFiring) {
  auto enemy = Put("cannon");
  auto cannon = enemy->Get<EnemyOverChangeController>();
  ShootAt({0, 2.4f});
  EXPECT_EQ(enemy->currentHP, enemy->maxHP) << "its shield is up";
  Act(enemy, "Attack");
  EXPECT_NEAR(TimeUntil([&] { return cannon->gunLaser->active(); }), 4.25, 0.04);
  Hit(enemy, enemy->maxHP);
  Hit(Put("cannon"), 1);
  // The reference was taken before the first cannon died, so this relies on the pool handing out
  // the same object again.
  EXPECT_EQ(cannon->DamageLimit(), cannon->damageIsStun - 1);
}

TEST_F(SpecialKinds, TheBeaconWarnsThenShinesWhileItTurns) {
  auto head = Put("beacon")->object().GetInChildren<EnemyLaserRoundter>();
  head->timeWarning = 1.75f, head->timeLaser = 2.5f, head->speedRotation = 35;
  float angle = head->object().angle();
  head->ShootLaserStep1();
  EXPECT_NEAR(TimeUntil([&] { return head->blueLaserArc.at(3)->active(); }), 1, 0.04);
  // 70 degrees in the first second is twice the speedRotation of 35.
  EXPECT_NEAR(head->object().angle() - angle, 70, 2);
  EXPECT_NEAR(TimeUntil([&] { return head->spriteBasedLaserList.at(3)->on(); }), 1.75, 0.04);
  EXPECT_NEAR(TimeUntil([&] { return !head->spriteBasedLaserList[3]->on(); }), 2.6, 0.04);
}

TEST_F(SpecialKinds, ABeamCostsOneLifeButAllInATutorial) {
  for (auto [scene, all] : {std::pair("Duel", false), {"LevelTutorial2", true}}) {
    Open(scene);
    hand.Wait(5);
    PlayerInit& player = *AllPlayerManager::LocalPlayer();
    // The lives are read after this change, so the expectation doesn't depend on what the scene
    // started with.
    player.ChangeNumberLife(3);
    int lives = player.Life();
    // Both touches come in the same moment. In "Duel" the second must cost nothing.
    for (int touch = 0; touch < 2; ++touch) LethalContact(*player.Aircraft()->Get<Collider>());
    EXPECT_EQ(std::max(player.Life(), 0), all ? 0 : lives - 1);
  }
}

TEST_F(SpecialKinds, TheWardenIsStunnedOnlyByBothCores) {
  auto enemy = Enter("1 warden row hover endure 2 Attack 1");
  auto shield = enemy->object().GetInChildren<EnemyOngShieldController>();
  shield->timeStun = 2;
  TimeUntil([] { return Bullets() > 0; });
  hand.Wait(1);
  // "endure 2" doubles what a core can take, so the plain hpShield would not break it.
  int core = 2 * shield->shieldElement1->hpShield;
  shield->shieldElement1->TakeDamage(core, false);
  shield->shieldElement2->TakeDamage(core - 1, false);
  EXPECT_FALSE(shield->isStun);
  shield->shieldElement2->TakeDamage(1, false);
  EXPECT_FALSE(shield->Get<Collider>()->enabled());
  EXPECT_EQ(enemy->currentHP, enemy->maxHP);
  // Bullets fired before the stun would end the last wait of this test at once.
  ZelbObjectPool::Instance()->ReleaseAllBullet();
  EXPECT_NEAR(TimeUntil([&] { return enemy->pathMover()->flying(); }), 2, 0.04);
  EXPECT_EQ(shield->shieldElement1->currentHP, core);
  constexpr double kWindUp = 1.05;
  EXPECT_NEAR(TimeUntil([] { return Bullets() > 0; }), 2.5 + kWindUp, 0.06);
}

// The shot appears inside both the shield and the hull, as a fast one does between two physics steps.
TEST_F(SpecialKinds, NoShotPassesTheWardensShield) {
  auto enemy = Put("warden");
  ShootAt(enemy->position());
  EXPECT_EQ(enemy->currentHP, enemy->maxHP);
  // With both cores broken the shield is down, and the same shot now costs the hull its full power
  // of 10.
  for (auto& core : enemy->object().GetAll<EnemyOngShieldElement>()) core->TakeDamage(core->hpShield, false);
  ShootAt(enemy->position());
  EXPECT_EQ(enemy->currentHP, enemy->maxHP - 10);
}

TEST_F(SpecialKinds, TheTwinsSatellitesTakeTurns) {
  auto enemy = Put("twins");
  auto satellites = enemy->Get<EnemyTwinStarController>()->enemyTwinStarChild;
  Act(enemy, "Attack");
  for (size_t turn : {1, 0, 1}) {
    EXPECT_LT(TimeUntil([&] { return satellites[turn]->listGun->shooting(); }), 3);
    EXPECT_FALSE(satellites[1 - turn]->listGun->shooting());
    Vec2 place = satellites[turn]->position();
    // Moving the parent shows that the shooting satellite keeps its own place in the scene instead
    // of being carried along.
    enemy->SetPosition(enemy->position() + Vec2{0.3f, 0});
    hand.Wait(0.6);
    EXPECT_LT(Distance(satellites[turn]->position(), place), 0.01f);
  }
}

TEST_F(SpecialKinds, EitherOfTheWeaversSpidersKillsIt) {
  for (size_t side : {0, 1}) {
    auto weaver = Put("weaver", {1, 3});
    auto spider = weaver->object().GetAll<Enemy_NhenChild>().at(side);
    // The weaver stands at x 1, yet its spiders are at equal distances from the middle of the
    // screen.
    EXPECT_NEAR(spider->position().x, side ? 3.32 : -3.32, 0.01);
    spider->TakeDamage(spider->hpNhenChild - 1, false);
    EXPECT_TRUE(weaver->isActive());
    spider->TakeDamage(1, false);
    EXPECT_EQ(Kills(), int(side) + 1);
  }
}

TEST_F(SpecialKinds, AHatchlingLosesTheSameShareToEveryHit) {
  struct Case {
    int maxHP, percent, hits;
  };
  // 7 % of 1000 is 70, so 14 hits leave 20 and the 15th kills. 7 % of 4 is less than a point, but
  // a hit takes at least 1, hence 4 hits.
  for (auto [maxHP, percent, hits] : {Case{1000, 7, 15}, {1000, 20, 5}, {4, 7, 4}}) {
    auto enemy = Put("hatchling");
    enemy->maxHP = enemy->currentHP = maxHP;
    enemy->Get<EnemyNhenConClanWarCollision>()->damageHit = percent;
    int taken = 0;
    // The limit of 100 keeps the loop from running forever if a hit should take nothing.
    for (; enemy->isActive() && taken < 100; ++taken) Hit(enemy, 99'999);
    EXPECT_EQ(taken, hits);
  }
}

TEST_F(SpecialKinds, TheJellyReleasesItsOrbOnlyWhenShotDown) {
  for (bool shot : {false, true}) {
    auto jelly = Put("jelly");
    hand.Wait(1);
    // The orb is a child of the jelly at first, so it is looked up before the death that separates
    // them.
    Ref<SceneObject> orb = &jelly->object().GetInChildren<Enemy305NhangnangluongFX>()->object();
    jelly->Die(shot ? EnemyKilledBy::Player : EnemyKilledBy::DeadZone);
    hand.Wait(2);
    EXPECT_EQ(Pool::Named("ExplosionPool")->IsOut(orb), shot);
    if (shot) EXPECT_NEAR(orb->position().y, 0, 0.05);
    EXPECT_LT(TimeUntil([&] { return !Pool::Named("ExplosionPool")->IsOut(orb); }), 7);
  }
}

TEST_F(SpecialKinds, TheRipperHuntsOnlyWithinThreeUnits) {
  // The three units are measured sideways: from (2.9, 0) the ship is about 5.1 units away and is
  // still hunted.
  for (auto [aside, hunts] : {std::pair(2.9f, true), {3.1f, false}}) {
    auto ripper = Put("ripper", {aside, 0});
    EXPECT_EQ(hand.WaitUntil([&] { return Distance(ripper->position(), kTargetPlace) < 0.1f; }, 5), hunts);
    ripper->Die(EnemyKilledBy::DeadZone);
  }
}

TEST_F(SpecialKinds, TheScarabsShieldHeatsUpAndFiresBack) {
  auto enemy = Put("scarab");
  auto bug = enemy->Get<CounterBugShieldControl>();
  Act(enemy, "Attack");
  hand.Wait(0.3);
  Hit(enemy, 50);
  ShootAt({0, 2.2f}, "PlayerBulletHoming");
  // Neither the direct damage nor the homing shot adds to the count that heats the shield.
  EXPECT_EQ(bug->shield->Count(), 0);
  for (int hit = 0; hit < 20; ++hit) ShootAt({0, 2.2f});
  EXPECT_EQ(enemy->currentHP, enemy->maxHP);
  EXPECT_EQ(bug->animShield->state(), "red");
  ShootAt({0, 2.2f});
  EXPECT_LT(TimeUntil([] { return Bullets() > 0; }), 0.6);
  EXPECT_LT(TimeUntil([&] { return !bug->isShield; }), 2);
  EXPECT_EQ(bug->shield->Count(), 0);
  Hit(enemy, 50);
  EXPECT_EQ(enemy->currentHP, enemy->maxHP - 50);
  for (int bird = 0; bird < 2; ++bird) ShootAt(enemy->position(), "Wing2SmallBird", "BulletItemValue");
  // 50 from the hit above and 10 from each of the two birds.
  EXPECT_EQ(enemy->currentHP, enemy->maxHP - 70) << "each bird hurts it";
}

TEST_F(SpecialKinds, TheSerpentClosesTheGapOfABrokenSegment) {
  for (int life = 0; life < 2; ++life) {
    auto serpent = Enter("1 serpent row sway");
    // A reference, so that the sizes read below follow the loss of a segment. In the second life
    // the list must have six again.
    auto& tails = serpent->Get<SnakeSphereControl>()->tails;
    ASSERT_EQ(tails.size(), 6u);
    hand.Wait(2);
    tails[2]->Get<TailCollision>()->TakeDamage(5000, false);
    hand.Wait(2.5);
    ASSERT_EQ(tails.size(), 5u);
    for (size_t i = 1; i < tails.size(); ++i) {
      // Neighbours in the list are compared, so the pair on either side of the lost segment has to
      // have closed up too.
      EXPECT_NEAR(Distance(tails[i]->position(), tails[i - 1]->position()), 1.15, 0.15) << i;
    }
    Hit(serpent, 5000);
  }
}

}  // namespace
