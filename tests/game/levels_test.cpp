#include "engine/draw/sprite.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/world/pool.h"
#include "game/enemies/enemy_drop_item.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/frame/shake_camera.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_loader.h"
#include "game/levels/waves/level_manager.h"
#include "game/levels/waves/recipe.h"
#include "game/levels/waves/turn_design.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/pvp_data_helper.h"
#include "tests/play.h"

namespace {

using Mode = GameContext::ModeGamePlay;

class Levels : public Play {
 public:
  Levels() {
    GameContext::modeGamePlay = Mode::Campaign;
    CacheGame::SetSpeedPlayer(0);
    CacheGame::SetSpaceShipUserSelected(int(AircraftTypeEnum::BataFD));
  }

  void Open(const std::string& scene) {
    Play::Open(scene);
    Level().OnGameStateChange.Add([this](GameStateType state) { outcomes.push_back(state); });
  }
  static LevelManager& Level() { return static_cast<LevelManager&>(*LevelManagerCore::Instance()); }
  static PlayerInit& Player() { return *AllPlayerManager::LocalPlayer(); }
  static TurnManager& Turn(const char* name) { return *Scenes::Find(name)->Get<TurnManager>(); }

  static void Kill(Ref<BaseEnemy> enemy) { enemy->enemyCollisionBase->TakeDamage(enemy->currentHP, false); }
  static void KillAllBut(const Ref<BaseEnemy>& spared = {}) {
    std::vector<Ref<BaseEnemy>> all;
    for (BaseEnemy& enemy : LevelManager::aliveEnemy) all.push_back(&enemy);
    for (Ref<BaseEnemy>& enemy : all) {
      if (enemy != spared) Kill(enemy);
    }
  }
  static std::vector<int> Uids() {
    std::vector<int> uids;
    for (BaseEnemy& enemy : LevelManager::aliveEnemy) uids.push_back(enemy.uid);
    return uids;
  }

  std::vector<GameStateType> outcomes;
};

TEST_F(Levels, RunWavesTurnsAndEnemies) {
  Open("Waves");
  hand.Wait(2);
  EXPECT_EQ(Level().currentWave, 0);
  EXPECT_TRUE(Uids().empty());  // an empty wave pauses the level

  // Five that come together leave one frame apart, the last first.
  Level().NextWave();
  EXPECT_EQ(Uids(), (std::vector{2001001, 2001002, 2001003, 2001004, 2001005, 2002001}));
  std::vector<int> held(5);
  for (int frame = 1; frame < 10; ++frame) {
    engine.Frame(1 / 60.0);
    for (BaseEnemy& enemy : Turn("five").GetEnemyList()) held[size_t(enemy.index)] += enemy.position().y == 5;
  }
  EXPECT_EQ(held, (std::vector{6, 5, 4, 3, 2}));

  // Nothing goes on while time stands still.
  Time::SetScale(0);
  float height = (*LevelManager::aliveEnemy.begin()).position().y;
  hand.Wait(3);
  EXPECT_EQ((*LevelManager::aliveEnemy.begin()).position().y, height);
  EXPECT_EQ(Uids().size(), 6u);
  Time::SetScale(1);

  // The next turn runs out of time: its enemies get "Time Out", last first, and it no longer counts for the wave. An
  // enemy that died earlier and was reused elsewhere is left alone.
  std::vector<int> told;
  hand.Wait(1.2);
  Kill(&*Turn("timed").GetEnemyList().begin());
  auto reborn = Pool::Named("EnemyPool")->Take("enemies/mite", {{0, 3}})->Get<BaseEnemy>();
  reborn->Restart();
  for (BaseEnemy& enemy : Turn("timed").GetEnemyList()) {
    enemy.forceRemoveEvent.Add([&told, uid = enemy.uid] { told.push_back(uid); });
  }
  hand.Wait(1);
  EXPECT_EQ(told, (std::vector{2002003, 2002002}));
  EXPECT_FALSE(reborn->isRemoved);
  auto wave = Scenes::Find("wave")->Get<WaveManager>();
  EXPECT_EQ(wave->TurnRemain(), 1);

  // Help that a boss calls for, twice.
  auto helpers = FreeWavePelarqo::Instance();
  for (int start = 0; start < 2; ++start) {
    helpers->StartTurn("help", Scenes::Find("posAnchorLeft"));
    helpers->StartTurn("help");
    EXPECT_TRUE(Logged("Hết turn help"));
    hand.Wait(0.5);
    std::vector<std::pair<int, int>> numbers;
    for (BaseEnemy& enemy : Turn("help").GetEnemyList()) numbers.push_back({enemy.uid, enemy.index});
    int first = 2 * start + 1;
    EXPECT_EQ(numbers, (std::vector<std::pair<int, int>>{{first, 0}, {first + 1, 1}}));
    std::vector<Ref<BaseEnemy>> helping;
    for (BaseEnemy& enemy : Turn("help").GetEnemyList()) helping.push_back(&enemy);
    for (Ref<BaseEnemy>& enemy : helping) Kill(enemy);
    EXPECT_FALSE(Turn("help").IsRunning());
  }

  // An enemy without a turn delays the victory only while it lives.
  auto loner = Pool::Named("EnemyPool")->Take("enemies/mite", {{0, 3}})->Get<BaseEnemy>();
  loner->Restart();
  KillAllBut(loner);
  hand.Wait(0.5);
  EXPECT_TRUE(outcomes.empty());
  Kill(loner);
  hand.Wait(0.5);
  EXPECT_EQ(outcomes, std::vector{GameStateType::Victory});

  helpers->StartTurn("help", {});
  EXPECT_FALSE(Turn("help").Get<FreeTurnPelarqo>()->target) << "a missing target replaces the last one";
}

// An enemy that dies while it is paused must fly at once when it is next spawned.
TEST_F(Levels, ARespawnedEnemyIsNotPaused) {
  Open("Waves");
  for (int frames : {30, 0}) {
    auto enemy = Pool::Named("EnemyPool")->Take("enemies/mite", {{0, 5}})->Get<BaseEnemy>();
    enemy->Restart();
    enemy->SetPath("paths/down", frames);
    hand.Wait(0.2);
    EXPECT_EQ(enemy->position().y == 5, frames > 0);
    Kill(enemy);
  }
}

TEST_F(Levels, TurnCirclesAboutTheirHubs) {
  constexpr float kRadius = 1.2f;
  Open("Wheels");
  for (auto& pattern : Player().object().GetAll<ZelbBaseShot>(true)) pattern->object().SetActive(false);
  hand.Wait(8);
  std::vector<std::pair<Ref<BaseEnemy>, Vec2>> before;
  for (BaseEnemy& enemy : LevelManager::aliveEnemy) before.push_back({&enemy, enemy.position()});
  ASSERT_EQ(before.size(), 12u);
  hand.Wait(0.5);
  for (auto& [enemy, was] : before) {
    float side = was.x < 0 ? 1 : -1;
    Vec2 hub{-1.5f * side, 3.8f}, spoke = enemy->position() - hub;
    EXPECT_NEAR(spoke.Length(), kRadius, 0.01);
    EXPECT_NEAR(AngleBetween(AngleOf(was - hub), AngleOf(spoke)), -72 * side, 3) << "1.5 units along the rim";
    for (auto& [other, unused] : before)
      EXPECT_TRUE(other == enemy || Distance(other->position(), enemy->position()) > 0.55f);
  }
}

// Adds up what the enemies of a level drop on average, as its scene has them.
TEST_F(Levels, DropTheGoldOfTheirBalance) {
  for (const char* level : {"Level1", "Level47", "Level104"}) {
    Open(level);
    float gold = 0;
    for (auto& turn : Level().object().GetAll<TurnDesignPelarqo1>()) {
      for (const MiniTurnLevelInGame& step : turn->listMiniTurn) {
        auto drop = step.enemyPrefab.Example()->Get<EnemyDropItem>();
        gold += float((drop->rateDropCoin + 1) * (drop->valueDropMin + drop->valueDropMax)) / 200;
      }
    }
    Recipe recipe = Recipe::Of(level);
    EXPECT_NEAR(gold / (float(recipe.balance.gold) * recipe.gold), 1, 0.03) << level;
  }
}

// Nothing drops close to a side of the screen, where the ends of a wide formation fly or wait.
TEST_F(Levels, GiveItemsToEnemiesThatCanDropThem) {
  constexpr float kReach = 3.6f - EnemyDropItem::kEdge;
  for (const char* level : {"Level2", "Level9"}) {
    Open(level);
    int items = 0;
    for (auto& turn : Level().object().GetAll<TurnDesignPelarqo1>()) {
      for (const MiniTurnLevelInGame& step : turn->listMiniTurn) {
        if (!step.enemyPrefab.Example()->Get<EnemyDropItem>()->isSpecial) continue;
        Vec2 place = step.newPath ? step.posStartPathNew : step.startPosition.at(0);
        EXPECT_LT(std::abs(place.x), kReach) << turn->object().name().str();
        ++items;
      }
    }
    EXPECT_GT(items, 2);
  }
}

TEST(Recipes, NameTheLineOfAMistake) {
  Engine engine;
  constexpr struct {
    const char *text, *fault;
  } cases[] = {
      {"5 mite vee dive", "x.txt:1: enemies need a wave"},
      {"wave\n\n  5 mite vee", "x.txt:3: expected: count"},
      {"wave\n5 gnat vee dive", "no template enemies/gnat"},
      {"wave\n5 mite heart dive", "no shape heart, but row"},
      {"wave\n5 mite vee items/Gem", "items/Gem is something else"},
      {"wave\n5 mite vee dive then items/Gem", "items/Gem is something else"},
      {"wave\n5 mite snake dive into vee", "into needs a path"},
      {"wave\n20 mite snake dive then hold into row", "stay out of sight"},
      {"wave\n16 mite circle settle step 1 then wheel", "stay out of sight"},
      {"wave\n0 mite vee dive", "needs an enemy"},
      {"wave\n5 mite vee dive Dance 1", "can't Dance"},
      {"wave\n5 mite vee dive Shoot 3", "waypoints 0 to 2"},
      {"wave\n5 mite vee dive Shoot soon", "whole number"},
      {"wave\n5 mite vee dive afer 2", "no field \"afer\""},
      {"wave within 3\n5 mite vee dive after 3", "too late"},
      {"wave within 3\n12 mite snake dive", "too late"},
      {"wave\n5 mite vee dive after", "needs a value"},
      {"skies world1", "no field \"skies\""},
      {"sky nowhere", "x.txt:1: there is no template skies/nowhere"},
      {"stretch 1,7\nwave difficulty 1\n5 mite vee dive", "x.txt: no wave has the difficulty 7"},
      {"wave difficulty 1 lasts 5\nwave difficulty 1 lasts 6", "difficulty 1 last different times"},
      {"wave difficulty 1 lasts 5\nwave difficulty 2 within 5", "only some of the waves"},
  };
  for (const auto& each : cases) {
    try {
      Recipe::Read("x.txt", each.text);
      ADD_FAILURE() << each.text;
    } catch (const DataError& error) {
      EXPECT_NE(std::string(error.what()).find(each.fault), std::string::npos) << error.what();
    }
  }
}

TEST(LevelTexts, SurviveARoundTripThroughJson) {
  std::string text = LevelLoader::ExportDataString(LevelData{{{"mite", 1.5f, "dive", "5"}}});
  EXPECT_EQ(Json::Parse(text)["enemies"].Items().at(0)["enemy_name"], "mite");
  auto enemy = LevelLoader::ParserDataFromJsonString<LevelData>(text).enemies.at(0);
  EXPECT_EQ(std::tie(enemy.time, enemy.pathStart, enemy.number), std::tuple(1.5f, "dive", "5"));
}

int CountObjects(const std::vector<SceneObject*>& objects) {
  int count = int(objects.size());
  for (const SceneObject* object : objects) count += CountObjects(object->children());
  return count;
}

// Finished waves leave no objects behind; only pools may grow, up to the most that is ever needed.
TEST_F(Levels, AnEndlessLevelKeepsGoingWithoutLeaks) {
  GameContext::modeGamePlay = Mode::EndLess;
  Open("Endless");
  auto playUntil = [&](int wave) {
    while (Level().currentWave < wave && Time::Now() < 3000) {
      Player().Aircraft()->aircraftIsReloading = true;
      hand.Wait(0.25);
      std::vector<Ref<BaseEnemy>> low;
      for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
        if (enemy.position().y < 2) low.push_back(&enemy);
      }
      for (Ref<BaseEnemy>& enemy : low) enemy->enemyCollisionBase->TakeDamage(400, false);
    }
    return CountObjects(Scenes::Roots());
  };
  playUntil(60);
  EXPECT_LT(Scenes::FindAll<WaveManager>().size(), 20u);
  int objects = playUntil(100);
  EXPECT_LT(playUntil(160), objects * 1.1);
  EXPECT_TRUE(outcomes.empty());
}

TEST_F(Levels, EndACollectionWithItsTwelfthWave) {
  GameContext::modeGamePlay = Mode::ClanWarCollection;
  Open("Level1");
  WaveManager::OnCollectionWaveEnded(11);
  hand.Wait(7);
  EXPECT_FALSE(LevelFlow::Instance()->IsLeaving());
  WaveManager::OnCollectionWaveEnded(12);
  hand.Wait(6);
  EXPECT_FALSE(LevelFlow::Instance()->IsLeaving());
  hand.Wait(1);
  EXPECT_EQ(CachePvp::winCollection, 1);
}

// Two players of a pair fly them on two screens.
TEST_F(Levels, WavesOfPairsBeginOnTimeWhateverIsShot) {
  PvPDataHelper::SetDataForPvP(R"({"miniDatas": [{"difficulty": 1, "index": 0}, {"difficulty": 4, "index": 0},
      {"difficulty": 2, "index": 0}, {"difficulty": 5, "index": 0}]})");
  auto wavesBySecond = [&](bool shoots) {
    GameContext::modeGamePlay = Mode::PVP2vs2;
    Open("PairWaves");
    hand.Wait(1);
    Level().NextWaveTime();
    std::vector<int> waves;
    for (int second = 0; second < 20; ++second) {
      if (shoots) KillAllBut();
      hand.Wait(1);
      waves.push_back(Level().currentWave);
    }
    return waves;
  };
  const std::vector<int> waves = wavesBySecond(true);
  EXPECT_EQ(waves, wavesBySecond(false));
  EXPECT_EQ(waves.back(), 3);
}

TEST_F(Levels, SlowTheBackgroundAfterTheShipArrives) {
  Open("Level1");
  auto stars = Scenes::Find("far")->Get<TiledSprite>();
  float racing = stars->speed.y, last = racing;
  while (Time::Now() < 6.5) {
    hand.Wait(0.1);
    EXPECT_GT(stars->speed.y, last * 0.85f);  // the speed never jumps
    last = stars->speed.y;
  }
  EXPECT_NEAR(last, racing / 4, 1e-4f);

  // Each shake shows the flash, which then disappears.
  Ref<SceneObject> flash = ShakeCamera::Instance()->fxLighObj;
  ShakeCamera::DoShake();
  hand.Wait(0.3);
  ShakeCamera::DoShake();
  EXPECT_TRUE(flash->active());
  hand.Wait(0.4);
  EXPECT_FALSE(flash->active()) << "the second shake does not prolong the first flash";
  hand.Wait(0.4);
  EXPECT_FALSE(flash->active());
  EXPECT_EQ(ShakeCamera::Instance()->bgShakeObj->localPosition(), Vec2());
}

}  // namespace
