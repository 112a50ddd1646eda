/*
 * Spawns enemies from the pool into small scenes and checks how they take hits, attack, drop items
 * and return for another life, and how bullets behave around them. The fixture supplies an enemy
 * with Spawn and a player's bullet with Fire, and many tests then call the contact or damage
 * method directly, so that the result can be read in the same moment. Where timing matters,
 * hand.Wait moves the scene forward. Game mode, difficulty and the daily counts are kept outside
 * the scene, so tests that depend on them set them before Open.
 */
#include <cstdio>
#include <map>
#include <set>

#include "engine/draw/beam.h"
#include "engine/world/pool.h"
#include "game/enemies/butterfly_bomb_controller.h"
#include "game/enemies/clean_up_zones.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/enemies/enemy_bullets.h"
#include "game/enemies/enemy_change_animation.h"
#include "game/enemies/enemy_change_gun.h"
#include "game/enemies/enemy_drop_item.h"
#include "game/enemies/enemy_hp_bar.h"
#include "game/enemies/item_controller.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/frame/game_context.h"
#include "game/levels/data_change_ui.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/ships/ships.h"
#include "game/state/cache_game.h"
#include "game/state/cache_remote_config.h"
#include "tests/play.h"

namespace {

using Mode = GameContext::ModeGamePlay;

// The reset test needs more than the name: a kind listed here must have an EnemyAction2017 and a
// first child with a Sprite.
const char* const kEnemies[] = {"mite",  "dart", "lens", "saw",    "bastion", "ray",
                                "racer", "crab", "bomb", "spider", "hulk",    "tyrant"};

// Enemies of one kind, one after the other.
class Row : public TurnManager {
 public:
  MiniTurn step;
  int number = 1;
  FIELDS_AND(TurnManager, step, number)

 protected:
  // A single step holds the whole row, so its length depends on number alone.
  int StepCount() const override { return 1; }
  int EnemiesOf(int) const override { return number; }
  // They all start at the row's own position and share one step.
  void SpawnEnemy(int, int) override { InitEnemy(*Spawn(step, {position()}), step); }
};
COMPONENT(Row)

class Enemies : public Play {
 public:
  // An enemy freshly spawned from the pool.
  Ref<EnemyAction2017> Spawn(const std::string& kind, Vec2 at = {0, 2}) {
    auto enemy = Pool::Named("EnemyPool")->Take("enemies/" + kind, {at})->Get<EnemyAction2017>();
    // Unlike a spawn followed by a wait, this returns before a frame has passed, so a test can
    // still set the enemy up for its first one.
    enemy->Restart();
    return enemy;
  }

  // A bullet of the player, in flight.
  Ref<ZelbBullet> Fire(const std::string& tag, int power, Vec2 at) {
    // A template is kept for each tag and power, under a key such as "PlayerBullet60". The
    // reference stays empty until the first call fills it below, and later shots reuse it.
    Template& made = bullets_[tag + std::to_string(power)];
    Json data =
        Json::Parse(R"({"layer": "PlayerBullet", "ZelbBullet": {}, "BulletPlayerValue": {}, "CircleCollider": {}})");
    data["tag"] = tag;
    data["BulletPlayerValue"]["power"] = power;
    // This kind gets a skill component and two named children on top of the common parts.
    if (tag == "PlayerBulletStarbomb") {
      data["BulletActiveSkillPlane8"] = Json::Parse(R"({"circleCollider2D": ""})");
      data["children"] = Json::Parse(R"([{"name": "sBullet"}, {"name": "explosiveFx"}])");
    }
    if (!made) made = Template::FromData(data);
    return ZelbObjectPool::Instance()->GetBullet(made, at);
  }

 private:
  std::map<std::string, Template> bullets_;
};

int CountActive(const Ref<SceneObject>& pool) {
  // Looks at direct children alone; objects that were given back and lie inactive in the pool
  // don't count.
  return int(
      std::count_if(pool->children().begin(), pool->children().end(), [](auto* each) { return each->active(); }));
}

// Six small ones and a big one come, shoot, and fall under bullets: the level ends once, and all counts agree.
TEST_F(Enemies, AWaveIsShotDownAndTheLevelEndsOnce) {
  Open("Fight");
  int victories = 0;
  // Counts the announcements instead of noting that there was one, since a level that ends twice
  // must be noticed.
  LevelManagerCore::Instance()->OnGameStateChange.Add(
      [&](GameStateType state) { victories += state == GameStateType::Victory; });
  int shots = 0;
  for (int i = 0; i < 60 * 20 && !victories; ++i) {
    hand.Wait(1 / 60.0);
    // Keeps the largest number seen at once, because by the end of the level the bullets may be
    // gone.
    shots = std::max(shots, int(ZelbObjectPool::Instance()->GetActiveBulletsList("bullets/bolt_flame").size()));
    // Lets the player shoot in every sixth frame, ten times a second.
    if (i % 6) continue;
    for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
      // Enemies are left alone until they come below y 0, which gives them time to fire; the test
      // requires at least one shot.
      if (enemy.position().y < 0) Fire("PlayerBullet", 60, enemy.position());
    }
  }
  EXPECT_EQ(victories, 1);
  EXPECT_GT(shots, 0);
  EXPECT_EQ(LevelManager::enemyKilled["Enemy2Normal_Ruoi"], 6);
  EXPECT_EQ(LevelManager::enemyKilled["Enemy1Elite_BoSungMay"], 1);
  EXPECT_EQ(MainScene::Instance()->numEnemyKilled, 7);
  // Six small ones at 10 points and a big one at 100 make 160, and both places that keep a score
  // must say so.
  EXPECT_EQ(PanelUITop::Instance()->curScore, 6 * 10 + 100);
  EXPECT_EQ(LevelManager::Score(), 6 * 10 + 100);
  EXPECT_GT(CountActive(&Pool::Named("ItemPool")->object()), 0);
  // Two more seconds give a second victory the time to show up.
  hand.Wait(2);
  EXPECT_EQ(victories, 1);
}

int CountActiveBelow(SceneObject& object) {
  int count = 0;
  // An inactive child is skipped together with everything below it, and the object itself is not
  // counted.
  for (SceneObject* each : object.children()) count += each->active() ? 1 + CountActiveBelow(*each) : 0;
  return count;
}

// No state of one spawn may leak into the next.
TEST_F(Enemies, AreResetAtEachSpawn) {
  Open("Field");
  for (const char* kind : kEnemies) {
    std::vector<std::string> lives;
    Ref<SceneObject> first;
    for (int life = 0; life < 3; ++life) {
      auto enemy = Spawn(kind);
      if (!first) first = &enemy->object();
      // Without the same object in each life the comparison would prove nothing about leftovers.
      EXPECT_EQ(first, &enemy->object());
      auto body = enemy->object().child(0);
      enemy->newSpeed = 1;
      // The path, a looping attack and a change of speed on the way give each life much state that
      // the next spawn has to clear.
      enemy->SetPathAndAction("paths/down", {{"Started", 0, "ShootLoopFast"}, {"Point = X", 1, "ChangeSpeed"}}, 0);
      enemy->StartFollowPlayer();
      std::string seen;
      // It dies with its second attack under way, just hit.
      for (int i = 0; i < 12; ++i) {
        hand.Wait(0.2);
        char line[200];
        // One line per 0.2 s holds height, angle, body width, picture, active parts and bullets.
        // Bullets are left out for enemies that change guns, since their choice of gun differs
        // from life to life.
        std::snprintf(line, sizeof line, "%.2f %.1f %.2f %s %d %d\n", enemy->position().y, enemy->object().angle(),
                      body->localScale().x, body->Get<Sprite>()->picture.str().c_str(),
                      CountActiveBelow(enemy->object()),
                      enemy->enemyChangeGunIns ? 0 : ZelbBulletManager::Instance()->activeBulletCount());
        seen += line;
      }
      // One point first, so that the enemy is still showing a hit when the second blow kills it.
      enemy->enemyCollisionBase->TakeDamage(1, false);
      enemy->enemyCollisionBase->TakeDamage(enemy->maxHP, false);
      EXPECT_FALSE(enemy->object().active());
      // Bullets left from this life would be counted in the next and make the texts differ.
      ZelbObjectPool::Instance()->ReleaseAllBullet();
      lives.push_back(seen);
    }
    EXPECT_EQ(lives[0], lives[1]) << kind;
    EXPECT_EQ(lives[0], lives[2]) << kind;
  }
}

struct Touching {
  const char* tag;
  int damage;              // to an enemy; a hazard never has any
  bool sparks, givenBack;  // at an enemy
  bool hazardSparks, hazardGivesBack;
};

TEST_F(Enemies, ReactToEachKindOfContact) {
  Open("Field");
  // A wind slash, for example, costs an enemy 7 points and makes sparks but flies on, while a
  // homing shot is given back by an enemy and not by a hazard.
  constexpr Touching cases[] = {
      {"PlayerBullet", 7, true, true, true, true},
      {"PlayerBulletBurstShot", 7, true, true, true, true},
      {"PlayerBulletStarbomb", 7, false, false, false, false},
      {"PlayerBulletHoming", 7, true, true, true, false},
      {"PlayerBulletWindSlash", 7, true, false, true, false},
      {"Wing2SmallBird", 7, true, false, true, false},
      {"PlayerMissile", 0, false, false, false, false},
      {"BulletItem", 7, true, true, true, false},
      {"BulletItemUndestroy", 7, true, false, true, false},
      {"EnemyBullet", 0, false, false, false, false},
  };
  Ref<SceneObject> effects = &Pool::Named("ExplosionPool")->object();
  for (const Touching& each : cases) {
    for (bool hazard : {false, true}) {
      SCOPED_TRACE(each.tag + std::string(hazard ? " on a hazard" : ""));
      auto enemy = Spawn("bastion");
      // The tag is set in both rounds, because the pooled enemy may still carry the one from
      // before.
      enemy->object().SetTag(hazard ? "Hazzard" : "Enemy");
      // Taken after the spawn, so the differences below come from the contact alone.
      int before = enemy->currentHP, sparks = CountActive(effects);
      Ref<ZelbBullet> bullet = Fire(each.tag, 7, {0, 0});
      // Called directly: the bullet is at (0, 0) and the enemy at (0, 2), so they need not meet.
      enemy->enemyCollisionBase->HandleContact(*bullet->Get<Collider>());
      EXPECT_EQ(before - enemy->currentHP, hazard ? 0 : each.damage);
      EXPECT_EQ(CountActive(effects) - sparks, hazard ? each.hazardSparks : each.sparks);
      EXPECT_EQ(!bullet->isActive(), hazard ? each.hazardGivesBack : each.givenBack);
      ZelbObjectPool::Instance()->ReleaseAllBullet();
      enemy->Die(EnemyKilledBy::DeadZone);
    }
  }
}

TEST_F(Enemies, TakeNoHitAfterTheLevelHasEnded) {
  Open("Field");
  auto enemy = Spawn("bastion");
  MainScene::Instance()->gameFinished = true;
  enemy->enemyCollisionBase->HandleContact(*Fire("PlayerBullet", 7, {0, 0})->Get<Collider>());
  EXPECT_EQ(enemy->currentHP, enemy->maxHP);
  // Contacts are ignored after the end, but damage dealt directly still kills, and the kill is
  // counted.
  enemy->enemyCollisionBase->TakeDamage(enemy->maxHP + 5, false);
  EXPECT_EQ(MainScene::Instance()->numEnemyKilled, 1);
  enemy->enemyCollisionBase->TakeDamage(1, false);  // of the same moment
  EXPECT_EQ(MainScene::Instance()->numEnemyKilled, 1);
}

TEST_F(Enemies, ShowTheirHitPointsForAMoment) {
  Open("Field");
  auto bar = Spawn("bastion")->enemyHpBarIns;
  struct Case {
    int hp, most;
    float shown;
  };
  // 30 of 40 fills 0.75 of the bar. Values below zero and above the maximum are held to 0 and 1,
  // and a maximum of 0 gives an empty bar rather than a division by zero.
  for (auto [hp, most, shown] : {Case{30, 40, 0.75f}, {-5, 40, 0}, {50, 40, 1}, {0, 0, 0}}) {
    bar->ChangeHPBar(hp, most);
    EXPECT_EQ(bar->clippedHp->clip.high.x, shown) << hp;
  }
  hand.Wait(0.2);
  // A second change starts the time anew: 0.2 s after it the bar is still there, although 0.4 s
  // have passed since the first, and 0.35 s after it the bar is gone.
  bar->ChangeHPBar(30, 40);
  hand.Wait(0.2);
  EXPECT_TRUE(bar->clippedHp->enabled());
  hand.Wait(0.15);
  EXPECT_FALSE(bar->clippedHp->enabled());
}

TEST_F(Enemies, GrowWithTheDifficulty) {
  struct Case {
    Mode mode;
    const char* difficulty;
    float levelFactor;
    int hp;
  };
  // The base is 1200. Hard doubles it, and the level's factor of 1.5 makes 3600; Hell makes four
  // times the base. A huge factor stops at the largest int and a factor of 0 leaves 1 point.
  // Outside the campaign neither counts.
  constexpr Case cases[] = {{Mode::Campaign, "Normal", 1, 1200},        {Mode::Campaign, "Hard", 1.5f, 3600},
                            {Mode::Campaign, "Hell", 1, 4800},          {Mode::Campaign, "Nightmare", 2, 1200},
                            {Mode::Campaign, "Hell", 1e9f, 2147483647}, {Mode::Campaign, "Normal", 0, 1},
                            {Mode::EndLess, "Hell", 2, 1200},           {Mode::pvp, "Hell", 2, 1200}};
  for (const Case& each : cases) {
    GameContext::modeGamePlay = each.mode;
    CacheGame::SetDifficultCampaign(each.difficulty);
    CacheGame::SetValueLevelModifiServer(CacheGame::GetCurrentLevel(), each.levelFactor);
    Open("Field");
    auto enemy = Spawn("bastion");
    hand.Wait(0.1);
    EXPECT_EQ(enemy->maxHP, each.hp) << each.difficulty << ' ' << each.levelFactor;
    EXPECT_EQ(enemy->currentHP, each.hp);
  }
  // Both values outlive the scene and would change the hit points in later tests.
  CacheGame::SetDifficultCampaign("Normal");
  CacheGame::SetValueLevelModifiServer(CacheGame::GetCurrentLevel(), 1);
}

// The lens fires 0.1 s into its second step, and closes its eye 0.31 s later.
TEST_F(Enemies, FireWhenTheirStepsSay) {
  Open("Field");
  auto lens = Spawn("lens");
  auto attack = lens->enemyChangeAnimation;
  auto beam = lens->object().GetInChildren<LaserBeam>();
  attack->ChangeAnim_Atk_Step2();
  // The checks lie on either side of the shot at 0.1 s, at 0.08 s and 0.13 s. The last one at 0.44
  // s comes just after the eye closes at 0.41 s.
  hand.Wait(0.08);
  EXPECT_FALSE(beam->on());
  hand.Wait(0.05);
  EXPECT_TRUE(beam->on());
  EXPECT_EQ(attack->Get<Animator>()->state(), "attack2");
  hand.Wait(0.31);
  EXPECT_EQ(attack->Get<Animator>()->state(), "attack3");
}

TEST_F(Enemies, AreNamedWhenTheirGunsLackSteps) {
  struct Case {
    const char* kind;
    const char* id;
    bool lacksSteps;
  };
  // The ID alone doesn't decide: "EnemyNew" lacks steps with the guns of a mite but not with those
  // of a mule.
  for (const Case& each : {Case{"mite", "EnemyFlea", false}, {"mite", "EnemyNew", true}, {"mule", "EnemyNew", false}}) {
    Json data = Json::Parse(R"({"EnemyAction2017": {}})");
    data["template"] = std::string("enemies/") + each.kind;
    data["EnemyAction2017"]["ID"] = each.id;
    auto enemy = Template::FromData(data).Example()->Get<EnemyAction2017>();
    EXPECT_EQ(AttackSteps::LackedBy(*enemy), each.lacksSteps) << each.kind << ' ' << each.id;
  }
}

// A loop shoots once wherever it starts, then only while the enemy is on screen; also after a respawn.
TEST_F(Enemies, HoldTheirFireOffScreen) {
  Open("Field");
  Scenes::Find("zones")->SetActive(false);  // they would take the shots back before they are counted
  auto shotsWithin = [&](double seconds) {
    // Clearing first makes the result the bullets fired within this span, without those of the
    // span before.
    ZelbObjectPool::Instance()->ReleaseAllBullet();
    hand.Wait(seconds);
    return ZelbBulletManager::Instance()->activeBulletCount();
  };
  for (int life = 0; life < 2; ++life) {
    auto enemy = Spawn("mite", {0, 12});
    // At y 12 the enemy is above the screen. The loop would shoot every 0.5 s, but just the first
    // shot comes until the enemy is moved to y 4.
    enemy->ShootLoop(0.5f);
    EXPECT_EQ(shotsWithin(0.8), 1);
    EXPECT_EQ(shotsWithin(1.5), 0);
    enemy->SetPosition({0, 4});
    EXPECT_GT(shotsWithin(1.5), 0);
    enemy->Die(EnemyKilledBy::Player);
  }
}

// First after 2 s, then every 6; a kind without such an attack stays quiet.
TEST_F(Enemies, RunTestAttacksWithoutALevel) {
  Open("Field");
  for (const char* kind : {"mite", "hulk"}) {
    auto attack = Spawn(kind)->enemyChangeAnimation;
    attack->EnemyShootTest();
    // Shifts the samples to 0.2 s past the full second, so an attack that starts at 2 s is already
    // visible in the sample taken at 2.2 s.
    hand.Wait(0.2);
    std::vector<int> attacks;
    for (int second = 1; second < 16; ++second) {
      hand.Wait(1);
      if (attack->Get<Animator>()->state() != "idle") attacks.push_back(second);
    }
    // One side is made a string because comparing two char pointers would compare addresses.
    EXPECT_EQ(attacks, kind == std::string("mite") ? (std::vector{2, 8, 14}) : std::vector<int>()) << kind;
  }
}

TEST_F(Enemies, ChooseOtherGunsEachTime) {
  Open("Field");
  auto enemy = Spawn("bastion");
  std::vector<Ref<ZelbShotCtrl>> guns;
  for (auto& each : enemy->object().GetAll<ZelbShotCtrl>()) guns.push_back(each);
  ASSERT_GE(guns.size(), 3u);
  for (size_t sets = 1; sets <= 3; ++sets) {
    SCOPED_TRACE(sets);
    auto& choices = enemy->enemyChangeGunIns->listTypeGunEnemy;
    choices.clear();
    // Each set holds one gun, so the first gun in use tells which set was chosen.
    for (size_t i = 0; i < sets; ++i) choices.push_back({{guns[i]}});
    std::set<const ZelbShotCtrl*> chosen;
    for (int i = 0; i < 30; ++i) {
      auto before = enemy->gunCtrlList;
      enemy->enemyChangeGunIns->GetTypeGunToShoot();
      // With two or more sets the gun must differ from the one before in every draw; a single set
      // can just repeat itself.
      EXPECT_EQ(before == enemy->gunCtrlList, sets == 1);
      chosen.insert(enemy->gunCtrlList.at(0).Get());
    }
    // With 30 draws it is very unlikely that one of three sets is never chosen.
    EXPECT_EQ(chosen.size(), sets);
  }
}

TEST_F(Enemies, SomeBulletsBendTowardsTheShip) {
  Open("Field");
  auto bullet = ZelbObjectPool::Instance()->GetBullet("bullets/seeker_hot", {0, 4});
  bullet->Shot({}, {.speed = 2, .angle = 110}, {}, 0);
  hand.Wait(1.2);
  // From 110 degrees it has turned well towards the ship, which lies at 180 from here. Half a
  // second later the angle is exactly the same, so the turning has an end.
  float angle = bullet->object().angle();
  EXPECT_GT(angle, 150);
  hand.Wait(0.5);
  EXPECT_EQ(bullet->object().angle(), angle);
}

// ---- drops

// Kills one enemy many times, counting its drops by kind and removing them at once.
std::map<std::string, int> Kill(const std::string& kind, int times) {
  std::map<std::string, int> dropped;
  Ref<Pool> items = Pool::Named("ItemPool");
  std::vector<Ref<SceneObject>> fallen;
  // The listener keeps a reference to a local list and must be removed before this function
  // returns.
  items->onSpawned.Add([&](SceneObject& item) { fallen.push_back(&item); });
  auto enemy = Pool::Named("EnemyPool")->Take("enemies/" + kind, {{0, 2}})->Get<EnemyAction2017>();
  for (int i = 0; i < times; ++i) {
    // Drop is called without a death, so one enemy serves for all the rounds and no time passes
    // between them.
    enemy->enemyDropItem->Drop();
    for (auto& item : fallen) {
      ++dropped[item->Get<ItemController>()->typeItem];
      // Giving each item back at once keeps the pool small over 100,000 rounds.
      items->GiveBack(item);
    }
    fallen.clear();
  }
  items->onSpawned.RemoveAll();
  return dropped;
}

TEST_F(Enemies, DropWhatTheirTablesSay) {
  constexpr int kKills = 100'000;
  for (Mode mode : {Mode::Campaign, Mode::EndLess, Mode::Events, Mode::pvp, Mode::TryPlane, Mode::Tournament,
                    Mode::PVP2vs2, Mode::ClanWarCollection}) {
    SCOPED_TRACE(int(mode));
    GameContext::modeGamePlay = mode;
    // The counts of the day are kept between scenes, so without this a mode would start with the
    // limit already used up.
    CacheGame::SetNumGemGetToday(0);
    CacheGame::SetNumCardGetToday(0);
    Open("Field");
    auto dropped = Kill("bastion", kKills);
    bool keeps = mode == Mode::Campaign || mode == Mode::EndLess || mode == Mode::Events;
    auto expectShare = [&](const char* kind, double share) {
      // The tolerance grows with the share: 0.04 may be off by 0.005, and 0.251 by about 0.016.
      EXPECT_NEAR(dropped[kind] / double(kKills), share, 0.003 + share * 0.05) << kind;
    };
    // Has to come before the lookups below, since reading a missing kind with [] adds it to the
    // map.
    if (mode == Mode::ClanWarCollection) {
      EXPECT_TRUE(dropped.empty());
      continue;
    }
    // Gems and cards end with the day's limit, which the last gems may pass.
    int gems = dropped["Gem"], cards = 0;
    for (auto& [kind, count] : dropped) cards += kind.starts_with("Card") ? count : 0;
    EXPECT_EQ(gems, keeps ? CacheRemoteConfig::GetMaxGemDropOneDay() : 0);
    EXPECT_EQ(cards, keeps ? CacheRemoteConfig::GetMaxCardDropOneDay() : 0);
    int coins =
        dropped["CoinDiamond"] * 5 + dropped["CoinGold"] * 3 + dropped["CoinSilver"] * 2 + dropped["CoinCopper"];
    // Compares the worth per kill, not the number of coins, as each metal has its own value.
    EXPECT_NEAR(coins / double(kKills), keeps ? 35.5 : 0, 0.5);
    // 25 % of the kills drop one, but a campaign level has a limit.
    if (mode == Mode::Campaign)
      EXPECT_EQ(dropped["PowerUp"], DataChangeUI::Instance()->GetNumItemPowerMax() + 1);
    else
      expectShare("PowerUp", 0.251);
    expectShare("ActiveSkill", 0.04);
    expectShare("Life", 0.02);
    expectShare("Energy", 0.011);
    // The item guns share a cooldown, and no time passes here.
    int guns = 0;
    for (auto& [kind, count] : dropped) guns += kind.starts_with("ItemBullet") ? count : 0;
    EXPECT_EQ(guns, 1);
  }
}

TEST_F(Enemies, GiveCoinsThatAreSaved) {
  Open("Field");
  auto ship = SceneObject::Make("ship")->Add<Aircraft1BataFD>();
  // The total is kept beyond this test, so the gain is measured against what was there before.
  int saved = CacheGame::GetTotalCoin(), worth = 0;
  auto enemy = Spawn("bastion");
  for (int i = 0; i < 50; ++i) enemy->enemyDropItem->Drop();
  for (auto& item : Pool::Named("ItemPool")->object().GetAll<ItemController>()) {
    const std::string& kind = item->typeItem;
    worth += kind == "CoinDiamond"  ? 5
             : kind == "CoinGold"   ? 3
             : kind == "CoinSilver" ? 2
             : kind == "CoinCopper" ? 1
                                    : 0;
    // The pickup is called directly, so the ship need not fly to the coins.
    if (kind.starts_with("Coin")) item->PlayerTriggerItem(*ship);
  }
  EXPECT_GT(worth, 0);
  EXPECT_EQ(PanelUITop::Instance()->curCoin, worth);
  EXPECT_EQ(CacheGame::GetTotalCoin() - saved, worth);
}

// ---- special fire

TEST_F(Enemies, ZonesTakeBulletsBack) {
  Open("Field");
  struct Case {
    const char* tag;
    bool atTheSide, atTheTop;
  };
  // A wind slash passes the sides but is taken at the top, and an undestroyable item bullet passes
  // both.
  constexpr Case cases[] = {
      {"PlayerBullet", true, true},          {"EnemyBullet", true, true}, {"PlayerBulletWindSlash", false, true},
      {"PlayerBulletStarbomb", false, true}, {"BulletItem", true, true},  {"BulletItemUndestroy", false, false}};
  auto zone = SceneObject::Make("zone")->Add<DeadZoneBullet>();
  for (const Case& each : cases) {
    for (auto type : {DeadZoneBullet::TypeZone::LeftRight, DeadZoneBullet::TypeZone::Top}) {
      zone->typeZone = type;
      auto bullet = Fire(each.tag, 1, {0, 0});
      // The zone is told of the contact directly, so neither it nor the bullet needs to be in a
      // particular place.
      zone->OnContact(*bullet->Get<Collider>());
      EXPECT_EQ(!bullet->isActive(), type == DeadZoneBullet::TypeZone::Top ? each.atTheTop : each.atTheSide)
          << each.tag;
    }
  }
}

// Bullets go when they leave the middle, or else when they run into an edge.
TEST_F(Enemies, ABorderTakesBulletsBack) {
  for (bool centre : {true, false}) {
    SCOPED_TRACE(centre);
    Open("Empty");
    // The first box covers the middle up to 2 units from the centre; the other four begin 3 units
    // out, one on each side.
    Json border = Json::Parse(R"({"layer": "Zone", "BoxCollider": {"size": [4, 4]},
        "BoxCollider#2": {"size": [4, 4], "offset": [0, 5]}, "BoxCollider#3": {"size": [4, 4], "offset": [0, -5]},
        "BoxCollider#4": {"size": [4, 4], "offset": [5, 0]}, "BoxCollider#5": {"size": [4, 4], "offset": [-5, 0]}})");
    border["DestroyArea"]["m_useCenterCollider"] = centre;
    Instantiate(Template::FromData(border));
    auto bullet = ZelbObjectPool::Instance()->GetBullet("bullets/orb_hot", {0, 0});
    bullet->Shot({}, {.speed = 4}, {}, 0);
    // At speed 4 the bullet is 1.8 units out now and still inside the middle. At 2.4 units it has
    // left the middle but reached no edge, and at 3.6 it is inside an edge box.
    hand.Wait(0.45);
    EXPECT_TRUE(bullet->isActive());
    hand.Wait(0.15);
    EXPECT_EQ(bullet->isActive(), !centre);
    hand.Wait(0.3);
    EXPECT_FALSE(bullet->isActive());
  }
}

// An egg bursts after 0.66 s; a wheel stops, spins for a while, fires and is gone.
TEST_F(Enemies, SomeBulletsFireMoreBullets) {
  for (auto [kind, bursts, goes] : {std::tuple("bullets/egg_hot", 0.66, 0.66), {"bullets/wheel_hot", 1.9, 2.9}}) {
    SCOPED_TRACE(kind);
    for (int life = 0; life < 3; ++life) {
      Open("Field");
      auto bullet = ZelbObjectPool::Instance()->GetBullet(kind, {0, 3});
      bullet->Shot({}, {.speed = 1, .angle = 180}, {}, 0);
      auto shots = [] { return ZelbBulletManager::Instance()->activeBulletCount(); };
      // Looks 0.12 s before the burst, when the bullet itself is the one counted, and then 0.13 s
      // after it.
      hand.Wait(bursts - 0.12);
      EXPECT_EQ(shots(), 1);
      hand.Wait(0.25);
      EXPECT_GT(shots(), 1);
      // Ends 0.23 s after the time at which the bullet should be gone, which is 0.89 s for the
      // egg.
      hand.Wait(goes - bursts + 0.1);
      EXPECT_FALSE(bullet->isActive());
    }
  }
}

TEST_F(Enemies, SomeBulletsCanBeShotDown) {
  Open("Field");
  for (int life = 0; life < 2; ++life) {
    auto bullet = ZelbObjectPool::Instance()->GetBullet("bullets/mine_flame", {0, 1});
    auto box = bullet->object().GetInChildren<BulletHealthCollision>();
    // The first 80 points must not be enough and the second must. In the next life the mine has to
    // survive the first blow again, so its health must have been restored.
    box->TakeDamage(80, false);
    EXPECT_TRUE(bullet->isActive());
    box->TakeDamage(80, false);
    EXPECT_FALSE(bullet->isActive());
    // No time passes between the lives, so the first explosion is still active when the second one
    // appears.
    EXPECT_EQ(CountActive(&Pool::Named("ExplosionPool")->object()), life + 1);
  }
}

// It aims for 1.5 s, dives some 6 units to where the ship was, and is gone 0.95 s later.
TEST_F(Enemies, AKamikazeDivesAtTheShip) {
  Open("Field");
  auto enemy = Pool::Named("EnemyPool")->Take("enemies/moth", {{0, 2}})->Get<EnemyAction2017>();
  enemy->Restart();
  enemy->Get<ButterflyBombController>()->StartFindPlayerAction();
  hand.Wait(1.4);
  EXPECT_EQ(enemy->position(), (Vec2{0, 2}));
  // 2.8 s after the start the dive from y 2 to y -4.2 is over, but the enemy is still there for a
  // moment.
  hand.Wait(1.4);
  EXPECT_LT(Distance(enemy->position(), {0, -4.2f}), 0.2f);
  EXPECT_TRUE(enemy->object().active());
  hand.Wait(0.95);
  EXPECT_FALSE(enemy->object().active());
  // Nobody shot it, yet its own end counts as a kill.
  EXPECT_EQ(MainScene::Instance()->numEnemyKilled, 1);
}

}  // namespace
