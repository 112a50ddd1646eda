// The kit's sample level, and its classes one by one.
#include <set>

#include "engine/device/log.h"
#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/object/template.h"
#include "engine/time/time.h"
#include "game/levels/waves/level_manager.h"
#include "game/samples/kit/battleship.h"
#include "game/samples/kit/enemies.h"
#include "game/samples/kit/flight.h"
#include "game/samples/kit/hud.h"
#include "game/samples/kit/items.h"
#include "game/samples/kit/player.h"
#include "game/samples/kit/reflective_laser.h"
#include "game/samples/kit/turns.h"
#include "tests/game/samples/pilot.h"
#include "tests/play.h"

namespace {

using namespace Zorvik;
using Zorvik::QuickAccess::Player;

class KitLevel : public Play {
 protected:
  KitLevel() { Log::SetOutput(false); }

  static std::string Notice() {
    auto notice = Scenes::FindFirst<HUDManager>()->object().FindPart<Label>("endGameNotification");
    return notice->object().active() ? notice->text() : "";
  }
};

// What the enemies do at this moment, by the names of their actions.
std::set<std::string> ActionsInSight() {
  std::set<std::string> seen;
  for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
    bool paused = enemy.pathMover()->paused();
    if (dynamic_cast<Demo::Asteroid*>(&enemy) && paused) seen.insert("DelayRandom");
    if (dynamic_cast<Demo::Enemy1*>(&enemy) && enemy.object().angle() == 270) seen.insert("LookDown");
    if (dynamic_cast<Demo::Enemy2*>(&enemy) && paused) seen.insert(enemy.isRemoved ? "GoAway" : "MoveCircle");
    if (dynamic_cast<Demo::BossDemo1*>(&enemy) && !enemy.pathMover()->flying()) {
      bool patrols = enemy.position().y == enemy.pathMover()->currentPath()->Point(1).y;
      seen.insert(patrols ? "MovePatrol" : "MoveRandom");
    }
    if (enemy.ID == "Baby") seen.insert(enemy.parent()->name() == "Baby" ? "SpawnBabyEnemy" : "StartSpawnEnemy");
  }
  if (Scenes::FindFirst<Demo::ItemDemo>()) seen.insert("DropItem");
  return seen;
}

TEST_F(KitLevel, CanBeWonWithTheFingerAlone) {
  Open("KitLevel");
  std::set<std::string> seen;
  auto over = [&] {
    seen.merge(ActionsInSight());
    return !Notice().empty();
  };
  Pilot pilot(hand, Player::transform(), {0, 1});
  EXPECT_TRUE(pilot.PlayUntil(over, 240));
  EXPECT_EQ(Notice(), "VICTORY");
  EXPECT_NEAR(Time::Now(), 90, 15);
  const std::set<std::string> all{"DelayRandom", "DropItem",   "GoAway",         "LookDown",       "MoveCircle",
                                  "MovePatrol",  "MoveRandom", "SpawnBabyEnemy", "StartSpawnEnemy"};
  EXPECT_EQ(seen, all);
  for (const char* line : {"enemy1 start0", "enemy1 index: ", "enemy1 die"}) EXPECT_TRUE(Logged(line)) << line;
}

TEST_F(KitLevel, IsLostByAnIdleShip) {
  Open("KitLevel");
  EXPECT_TRUE(hand.WaitUntil([] { return !Notice().empty(); }, 120));
  EXPECT_EQ(Notice(), "GAME OVER");
  EXPECT_EQ(Player::Health()->CurrentHP(), -1) << "three hits leave it alive";
  hand.Wait(2);
  hand.Tap("again");
  hand.Wait(1);
  EXPECT_EQ(Notice(), "");
}

constexpr double kFrame = 1 / 60.0;

template <class T>
Ref<T> Made(const std::string& json, Vec2 at = {}) {
  return Instantiate(Template::FromData(Json::Parse(json)), {at})->Get<T>();
}

// How far the ship goes in one frame, as a share of its way to the finger or of the finger's own way.
TEST_F(KitLevel, SteersInTwoWays) {
  Open("Empty");
  const struct {
    MoveMode mode;
    float step;  // speed times the frame's duration
    bool lerp;
    float share;
  } cases[] = {{MoveMode::Touch, 1, true, 0.5f},       {MoveMode::Touch, 2.4f, true, 1},
               {MoveMode::Touch, 0.2f, false, 0.1f},   {MoveMode::Relative, 1, true, 0.5f},
               {MoveMode::Relative, 2.4f, true, 1.2f}, {MoveMode::Relative, 2.6f, true, 1},
               {MoveMode::Relative, 0.2f, false, 0.1f}};
  for (const auto& each : cases) {
    auto ship = Made<DruPlayerController>(R"({"tag": "Player", "DruPlayerController": {"offsetTouch": [0, 0]}})");
    hand.Wait(kFrame);
    ship->moveMode = each.mode, ship->lerpMove = each.lerp, ship->speed = each.step * 60;
    auto finger = [](Vec2 place) { return Camera::MainView().ToPixels(place); };
    Input::Down(0, finger(each.mode == MoveMode::Touch ? Vec2{2, 0} : Vec2{0, 3}));
    hand.Wait(kFrame);
    if (each.mode == MoveMode::Relative) {
      EXPECT_EQ(ship->position(), Vec2()) << "the first frame only takes up the finger";
      Input::Move(0, finger({2, 3}));
      hand.Wait(kFrame);
    }
    EXPECT_NEAR(ship->position().x, 2 * each.share, 0.01f) << int(each.mode) << ", " << each.step;
    Input::Up(0);
    hand.Wait(0.1);
    ship->object().Destroy();
  }
}

TEST_F(KitLevel, AShipThatFliesByItselfKeepsItsLock) {
  Open("Empty");
  auto ship = Made<DruPlayerController>(R"({"DruPlayerController": {}})");
  hand.Wait(kFrame);
  bool first = false, second = false;
  ship->AutoMove({0, 3}, 1, [&] { first = true; });
  hand.Wait(0.5);
  ship->SetLockMove(false);
  EXPECT_TRUE(ship->LockMove());
  EXPECT_TRUE(Logged("không được set LookMove"));
  ship->AutoMove({2, 0}, 1, [&] { second = true; });
  hand.Wait(1.1);
  EXPECT_FALSE(first) << "another flight took its place";
  EXPECT_TRUE(second);
  EXPECT_EQ(ship->position(), Vec2(2, 0));
  EXPECT_FALSE(ship->LockMove());
}

TEST_F(KitLevel, TheLaserBouncesOffTheSides) {
  Open("Empty");
  const struct {
    float angle;
    std::vector<Vec2> points;
  } cases[] = {{10, {}},
               {170, {}},
               {90, {{0, 0}, {0, 6.4f}}},
               {45, {{0, 0}, {3.6f, 3.6f}, {0.8f, 6.4f}}},
               {225, {{0, 0}, {-3.6f, -3.6f}, {-0.8f, -6.4f}}},
               {20, {{0, 0}, {3.6f, 1.31f}, {-3.6f, 3.93f}, {3.18f, 6.4f}}}};
  for (const auto& each : cases) {
    auto laser = Made<ReflectiveLaser>(R"({"ReflectiveLaser": {"lines": ["a", "b", "c", "d"]}, "children": [
        {"name": "a", "Line": {}}, {"name": "b", "Line": {}}, {"name": "c", "Line": {}}, {"name": "d", "Line": {}}]})");
    laser->object().SetAngle(each.angle);
    hand.Wait(kFrame);
    for (size_t i = 0; i < laser->lines.size(); ++i) {
      const Line& line = *laser->lines[i];
      ASSERT_EQ(line.enabled(), i + 1 < each.points.size()) << each.angle << ", line " << i;
      if (!line.enabled()) continue;
      EXPECT_LT(Distance(line.points[0], each.points[i]), 0.02f) << each.angle << ", line " << i;
      EXPECT_LT(Distance(line.points[1], each.points[i + 1]), 0.02f) << each.angle << ", line " << i;
    }
    laser->object().Destroy();
  }
}

// Where each turn's enemies appear, in their order, with the properties that they get.
TEST_F(KitLevel, TurnsSpawnWhereTheyShould) {
  Open("Empty");
  Made<LevelManager>(R"({"LevelManager": {}})");
  const struct {
    const char* turn;
    std::vector<Vec2> places;
  } cases[] = {
      {R"("TurnManagerEx1": {"listMiniTurn": [{"enemyPrefab": "kit/asteroid", "number": 2}, {"enemyPrefab": "kit/asteroid", "number": 0}]})",
       {{1, 2}, {1, 2}, {1, 2}}},
      {R"("TurnManagerEx2": {"listMiniTurn": [{"enemyPrefab": "kit/asteroid", "startPosition": [[1, 0], [-1, 1]]}, {"enemyPrefab": "kit/asteroid"}]})",
       {{2, 2}, {0, 3}, {1, 2}}},
      {R"("TurnManagerEx3": {"listMiniTurn": [{"enemyPrefab": "kit/asteroid", "endPosition": [[3, 1], [2, 2]]}, {"enemyPrefab": "kit/asteroid"}]})",
       {{1, 2}, {1, 2}, {1, 2}}},
      {R"("FreeTurn": {"listMiniTurn": [{"enemyPrefab": "kit/asteroid", "number": 2}]})", {{1, 2}, {1, 2}}}};
  for (const auto& each : cases) {
    auto turn = Made<TurnManager>(std::string("{") + each.turn + "}", {1, 2});
    std::vector<Vec2> places;
    Pool::Named("EnemyPool")->onSpawned.Add(turn, [&](SceneObject& enemy) { places.push_back(enemy.position()); });
    hand.Wait(kFrame);
    EXPECT_EQ(turn->StartCountDelayTurn(), int(each.places.size())) << each.turn;
    hand.Wait(1.2);
    EXPECT_EQ(places, each.places) << each.turn;
    std::vector<float> properties = turn->GetEnemyList().At(1)->properties;
    EXPECT_EQ(properties,
              dynamic_cast<Demo::TurnManagerEx3*>(turn.Get()) ? std::vector<float>({2, 2}) : std::vector<float>())
        << each.turn;
    turn->object().Destroy();
  }
}

// What an enemy was doing must not go on in its next life.
TEST_F(KitLevel, MovementsEndWithTheEnemy) {
  const struct {
    const char *enemy, *action;
  } cases[] = {{"kit/enemy1", "LookDown"}, {"kit/enemy2", "MoveCircle"}, {"kit/enemy2", "GoAway"},
               {"kit/boss", "MovePatrol"}, {"kit/boss", "MoveRandom"},   {"kit/enemy3", ""}};
  for (const auto& each : cases) {
    Open("Empty");
    Made<LevelManager>(R"({"LevelManager": {}})");
    std::string path = *each.action ? R"("path": "kit/path_halt", )" : "";  // Enemy3 has paths of its own
    auto turn =
        Made<TurnManager>(R"({"TurnManagerEx1": {)" + path +
                          R"("listMiniTurn": [{"properties": [2, 1], "enemyPrefab": ")" + each.enemy + "\"}]}}");
    hand.Wait(kFrame);
    turn->StartCountDelayTurn();
    Ref<BaseEnemy> enemy = turn->GetEnemyList().At(0);
    ASSERT_TRUE(enemy) << each.enemy;
    hand.Wait(*each.action ? 0.3 : 3.5);
    if (*each.action) enemy->GetActionByName(each.action)->operator()();
    const Vec2 before = enemy->position();
    const float angle = enemy->object().angle();
    hand.Wait(0.3);
    EXPECT_TRUE(enemy->position() != before || enemy->object().angle() != angle) << each.enemy << each.action;
    enemy->Die(EnemyKilledBy::TimeOut);
    enemy->object().SetActive(true);
    const Vec2 dead = enemy->position();
    const float turned = enemy->object().angle();
    hand.Wait(0.5);
    EXPECT_EQ(enemy->position(), dead) << each.enemy << each.action;
    EXPECT_EQ(enemy->object().angle(), turned) << each.enemy << each.action;
  }
}

// Enemies are pooled, and their guns with them.
TEST_F(KitLevel, AnEnemyFiresInItsNextLifeToo) {
  Open("Empty");
  Made<LevelManager>(R"({"LevelManager": {}})");
  auto turn = Made<TurnManager>(R"({"TurnManagerEx3": {"timeToNextEnemy": 1, "listMiniTurn": [
      {"enemyPrefab": "kit/enemy3", "endPosition": [[0, 3], [1, 3]]}]}})");
  hand.Wait(kFrame);
  turn->StartCountDelayTurn();
  Ref<BaseEnemy> enemy = turn->GetEnemyList().At(0);
  enemy->OnTakeDamage(1000);
  hand.Wait(1.1);
  ASSERT_TRUE(enemy->isActive());
  hand.Wait(3);
  EXPECT_TRUE(enemy->object().FindPart<ZelbShotCtrl>("gun")->shooting());
}

// The ship rolls as it flies sideways, and has no more skins than its figure.
TEST_F(KitLevel, TheShipRollsAndChangesItsSkin) {
  Open("KitLevel");
  auto skeleton = Scenes::FindFirst<PlaneSkeletonCtrl>();
  auto figure = skeleton->Get<Figure>();
  hand.Down("360,400");
  hand.Wait(0.5);
  EXPECT_EQ(figure->animation(), "idle");
  hand.MoveTo("700,400", 0.3);
  EXPECT_EQ(figure->animation(), "right2");
  EXPECT_FALSE(figure->mirrored);
  hand.MoveTo("200,400", 0.4);
  EXPECT_TRUE(figure->mirrored);
  hand.Up();
  hand.Wait(1.5);
  EXPECT_EQ(figure->animation(), "idle");

  Player::Attack()->SetBulletLevel(2);
  EXPECT_EQ(skeleton->Rank(), 2);
  skeleton->SetRank(7);
  EXPECT_TRUE(Logged("không có rank 7"));
  EXPECT_EQ(skeleton->Rank(), 3);

  Vec2 place = Player::transform()->position();
  hand.Down("colour");
  hand.Wait(0.3);
  EXPECT_EQ(Player::transform()->position(), place) << "a press on a button doesn't steer";
  hand.MoveTo("360,700", 0.3);
  EXPECT_NE(Player::transform()->position(), place) << "until it leaves the button";
}

// A baby that gets away comes again, also when it is gone by then.
TEST_F(KitLevel, ABabyStartsItsTurnAnew) {
  Open("KitLevel");
  auto wave = Demo::FreeWave::Instance();
  for (int i = 0; i < 3; ++i) wave->StartTurn("Baby");
  wave->StartTurn("Nobody");
  EXPECT_TRUE(Logged("Không có turn Nobody"));
  Scenes::FindFirst<Demo::BossDemo1>();
  auto baby = Scenes::FindFirst<Demo::BabyEnemy>();
  const int before = LevelManager::enemySpawned["Baby"];
  baby->RestartTurn();
  baby->Die(EnemyKilledBy::DeadZone);
  hand.Wait(1.4);
  EXPECT_EQ(LevelManager::enemySpawned["Baby"], before);
  hand.Wait(0.2);
  EXPECT_EQ(LevelManager::enemySpawned["Baby"], before + 1);
}

// A gun shows once as many others have died as its first property says; the last one takes the body with it.
TEST_F(KitLevel, GunsOfTheBossAppearOneByOne) {
  Open("Empty");
  Made<LevelManager>(R"({"LevelManager": {}})");
  auto turn = Made<TurnManager>(
      R"({"BattleshipAsTurn": {"path": "kit/path_halt", "battleshipBody": {"enemyPrefab": "kit/boss"}, "listGunTurret": [
      {"enemyPrefab": "kit/boss_gun", "startPosition": [[-1, 0], [1, 0]]}, {"enemyPrefab": "kit/boss_gun", "properties": [1.7]},
      {"enemyPrefab": "kit/boss_gun", "properties": [2.7]}]}})");
  hand.Wait(kFrame);
  EXPECT_EQ(turn->StartCountDelayTurn(), 5);
  hand.Wait(0.1);
  auto body = turn->GetEnemyList().At(0);
  auto shown = [&] {
    std::string shown;
    for (BaseEnemy& each : turn->GetEnemyList()) {
      if (auto* gun = dynamic_cast<Demo::GunDemo1*>(&each))
        shown += gun->isActive() && gun->Get<Collider>()->enabled() ? '1' : '0';
    }
    return shown;
  };
  EXPECT_EQ(turn->GetEnemyList().At(1)->position(), body->position() - Vec2(1, 0));
  EXPECT_EQ(shown(), "1100");
  const char* after[] = {"0110", "0011", "0001", "0000"};
  for (int i = 0; i < 4; ++i) {
    turn->GetEnemyList().At(size_t(i) + 1)->OnTakeDamage(1000);
    EXPECT_EQ(shown(), after[i]);
  }
  hand.Wait(1.9);
  EXPECT_TRUE(turn->IsRunning());
  hand.Wait(0.2);
  EXPECT_FALSE(turn->IsRunning());
}

}  // namespace
