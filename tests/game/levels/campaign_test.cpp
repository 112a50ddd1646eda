// Plays every campaign and extra level, a world in each test, all further levels, and every wave of the endless mode
// and of matches.
#include "tools/campaign.h"

#include <map>
#include <set>

#include "engine/data/content.h"
#include "engine/draw/camera.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/world/contacts.h"
#include "engine/world/layers.h"
#include "game/bosses/boss_action.h"
#include "game/enemies/item_controller.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/levels/waves/level_manager.h"
#include "game/levels/waves/recipe.h"
#include "game/player/ships/aircraft.h"
#include "game/start/direct_start.h"
#include "game/state/cache_game.h"
#include "tests/dodger.h"
#include "tests/game/fight_play.h"
#include "tests/hunter.h"

namespace {

constexpr float kFrame = 1 / 30.f;
constexpr Vec2 kShortPhone{720, 1280}, kTallPhone{720, 1680};

bool IsOnScreen(Vec2 at, float margin) {
  Vec2 corner = Screen::Panels().Area().high;
  return std::abs(at.x) < corner.x + margin && std::abs(at.y) < corner.y + margin;
}
// The line of the level's file that brought it.
std::string LineOf(const BaseEnemy& enemy) { return enemy.parent()->name().str(); }

// The group of all levels that belong to no world, such as the collection levels. It leaves out tutorials, the event
// and the clan war's bosses, which are made in other ways.
constexpr int kOthers = Campaign::kWorlds + 1;

std::vector<std::string> LevelsOf(int group) {
  if (group != kOthers) return Campaign::LevelsOf(group);
  std::vector<std::string> others = Content::List("levels", ".txt");
  std::erase_if(others, [](const std::string& level) {
    auto begins = [&](const char* with) { return level.starts_with(with); };
    return !begins("Level") || begins("LevelTutorial") || begins("LevelSummer") || begins("LevelBoss");
  });
  for (int world = 1; world <= Campaign::kWorlds; ++world) {
    for (const std::string& level : Campaign::LevelsOf(world)) std::erase(others, level);
  }
  return others;
}

// Watches a level in which the ship holds its fire, and notes what is wrong with its design. Every enemy flies its
// whole path; one that stays is removed after a while.
class LevelSurvey {
 public:
  std::set<std::string> faults;

  void Look() {
    LookAtEnemies();
    LookAtBullets();
  }

 private:
  static constexpr float kLeastInReach = 1.8f, kLongestStay = 11, kLongestEmpty = 3, kOldestBullet = 25;  // seconds

  struct Flyer {
    std::string line;
    float inReach = 0;
    long lastFrame = 0;
  };
  struct Shot {
    Vec2 at;
    float age = 0;
  };

  void LookAtEnemies() {
    std::vector<Ref<BaseEnemy>> staying;
    empty_ += kFrame;
    for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
      if (IsOnScreen(enemy.position(), 0.3f)) empty_ = 0;
      if (!Hunter::CanBeShot(enemy)) continue;
      Flyer& flyer = flyers_.try_emplace(enemy.uid, LineOf(enemy)).first->second;
      flyer.lastFrame = Time::Frame();
      flyer.inReach += Hunter::IsInReach(enemy.position()) ? kFrame : 0;
      if (flyer.inReach > kLongestStay) staying.push_back(&enemy);
    }
    for (Ref<BaseEnemy>& enemy : staying) enemy->Die(EnemyKilledBy::Server);  // drops nothing
    std::erase_if(flyers_, [this](const auto& each) {
      const Flyer& flyer = each.second;
      if (flyer.lastFrame == Time::Frame()) return false;
      if (flyer.inReach < kLeastInReach) faults.insert("hardly within reach: " + flyer.line);
      return true;
    });
    int wave = static_cast<LevelManager&>(*LevelManagerCore::Instance()).currentWave;
    if (wave == 0) empty_ = 0;  // the ship arrives
    if (empty_ > kLongestEmpty) faults.insert("the screen is empty in wave " + std::to_string(wave));
  }

  // A bullet that has jumped came back to its pool and was fired again.
  void LookAtBullets() {
    auto before = std::exchange(shots_, {});
    for (auto& bullet : Contacts::Overlapping({{-99, -99}, {99, 99}}, 1u << LayerNumber("EnemyBullet"))) {
      auto flight = bullet->object().GetInParents<ZelbBullet>();
      if (!flight) continue;  // a cut, or an orb that is carried
      Vec2 at = bullet->position();
      auto known = before.find(bullet.Get());
      bool isNew = known == before.end() || Distance(known->second.at, at) > 1;
      Shot& shot = shots_[bullet.Get()] = {at, isNew ? 0 : known->second.age + kFrame};
      if (isNew && !IsOnScreen(at, 0.4f)) BlameShooterOf(*flight);
      if (shot.age > kOldestBullet) faults.insert("never comes back: " + bullet->object().name().str());
    }
  }

  // Bullets may burst outside the screen, and a hazard's meteors may fall from there as any others do.
  void BlameShooterOf(const ZelbBullet& bullet) {
    auto shooter = bullet.parentShot() ? bullet.parentShot()->object().GetInParents<BaseEnemy>() : Ref<BaseEnemy>{};
    if (shooter && Hunter::CanBeShot(*shooter) && !IsOnScreen(shooter->position(), 0.4f))
      faults.insert("fires from outside: " + LineOf(*shooter));
  }

  std::map<int, Flyer> flyers_;  // by uid
  std::map<const Collider*, Shot> shots_;
  float empty_ = 0;
};

// The best ship that may enter and the best wingmen, all fully evolved and upgraded.
void TakeStrongestCraftFor(const std::string& level) {
  constexpr int kTopRank = 6, kTopLevel = 180;
  auto top = [](auto type) { return LevelBalance::Craft{int(type), kTopRank, kTopLevel}; };
  Dodger::TakeShip(
      {.ship = level.ends_with("Ex") ? top(LevelBalance::Of(level).ship.type) : top(AircraftTypeEnum::ThunderBolt),
       .wingmen = {top(WingmanTypeEnum::Splasher), top(WingmanTypeEnum::LightningBlade)}});
}

class World : public FightPlay, public testing::WithParamInterface<int> {
 protected:
  static constexpr double kArrival = 3.5;  // seconds
  double longestLevel = 200;

  void Enter(const std::string& level) {
    SelectLevelOfScene(level);
    Open(level);
    start_ = Time::Now();
    hand.Wait(kArrival);
  }
  double Seconds() const { return Time::Now() - start_; }
  bool GoesOn() const { return !Level().gameFinished && Seconds() < longestLevel; }

  // Bosses have tests of their own, so the survey ends where one comes.
  std::set<std::string> Survey(const std::string& level) {
    Enter(level);
    HoldFire();
    LevelSurvey survey;
    auto bossIsThere = [] {
      for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
        if (enemy.Get<BossAction>()) return true;
      }
      return false;
    };
    while (GoesOn() && !bossIsThere()) {
      Player().Aircraft()->aircraftIsReloading = true;
      Player().Aircraft()->SetPosition({0, -5.5f});
      // A pick-up that fires, such as the bomb, would kill enemies before they have shown their way.
      for (auto& item : Scenes::FindAllWithTag("Item")) item->Get<ItemController>()->Despawn();
      engine.Frame(kFrame);
      survey.Look();
    }
    return survey.faults;
  }

 private:
  double start_ = 0;
};

TEST_P(World, KeepsItsEnemiesInSightAndInReach) {
  for (const std::string& level : LevelsOf(GetParam())) {
    for (Vec2 screen : {kTallPhone, kShortPhone}) {
      SCOPED_TRACE(level + (screen == kTallPhone ? " at 9:21" : " at 9:16"));
      Screen::SetPixels(screen);
      for (const std::string& fault : Survey(level)) ADD_FAILURE() << fault;
      EXPECT_LT(Seconds(), longestLevel) << "doesn't end";
    }
  }
}

// The endless mode and matches pick their waves at random; these scenes play them all in order.
constexpr std::string_view kInOrder = "InOrder";
const bool inOrder = Scenes::AddMaker({[](const std::string& name) { return name.ends_with(kInOrder); },
                                       [](const std::string& name) {
                                         Recipe recipe = Recipe::Of(name.substr(0, name.size() - kInOrder.size()));
                                         recipe.stretches.clear();
                                         return recipe.Scene();
                                       }});

using RandomWaves = World;

TEST_F(RandomWaves, KeepTheirEnemiesInSightAndInReach) {
  longestLevel = 2000;
  for (std::string library : {"Endless", "Matches", "PairMatches", "TournamentMatches"}) {
    SCOPED_TRACE(library);
    for (const std::string& fault : Survey(library.append(kInOrder))) ADD_FAILURE() << fault;
    EXPECT_TRUE(Level().gameFinished);
  }
}

TEST_P(World, GivesAStrongHunterTheStarForAllEnemies) {
  for (const std::string& level : LevelsOf(GetParam())) {
    for (const char* difficulty : {"Normal", "Hard", "Hell"}) {
      SCOPED_TRACE(level + " on " + difficulty);
      CacheGame::SetDifficultCampaign(difficulty);
      TakeStrongestCraftFor(level);
      Enter(level);
      for (Hunter hunter; GoesOn(); engine.Frame(kFrame)) hunter.Steer(kFrame);
      EXPECT_TRUE(Level().gameFinished) << "doesn't end";
      EXPECT_GE(Level().numEnemyKilled, Level().totalEnemyCanDie) << "enemies escape";
    }
  }
}

TEST_P(World, HasNoKindThatMakesUpMoreThanHalf) {
  std::map<std::string, int> counts;
  int all = 0;
  for (const std::string& level : LevelsOf(GetParam())) {
    for (const Recipe::Wave& wave : Recipe::Of(level).waves) {
      for (const Recipe::Group& group : wave.groups) counts[group.enemy] += group.count, all += group.count;
    }
  }
  for (const auto& [kind, count] : counts) EXPECT_LE(count * 2, all) << kind;
}

INSTANTIATE_TEST_SUITE_P(Campaign, World, testing::Range(1, kOthers + 1), [](const auto& group) {
  return group.param == kOthers ? "Others" : std::to_string(group.param);
});

}  // namespace
