// hardness PLAYER [--seeds N] [--from LEVEL] [--to LEVEL] [--step N] [--LIMIT VALUE]: see the script tools/hardness.
#include <algorithm>
#include <charconv>
#include <cstdio>
#include <map>
#include <optional>
#include <set>

#include "engine/data/content.h"
#include "engine/data/random.h"
#include "engine/draw/beam.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/world/contacts.h"
#include "engine/world/layers.h"
#include "game/bosses/boss_action.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_balance.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/start/direct_start.h"
#include "tests/boss_watch.h"
#include "tests/dodger.h"
#include "tests/war_fight.h"
#include "tools/campaign.h"
#include "tools/problems.h"
#include "tools/rehearsal.h"

namespace {

struct Options {
  Limits limits;
  int seeds = 8, from = 1, to = GameContext::TOTAL_LEVEL, step = 1;
  std::string scenes = "Level";  // what the names of the scenes begin with
};

Options ReadOptions(int count, char** words) {
  const std::map<std::string, Limits> players{{"beginner", kBeginner},
                                              {"regular", kRegular},
                                              {"skilled", kSkilled},
                                              {"machine", {}},
                                              {"heedless", {.attention = 0}}};
  if (count % 2 != 0 || !players.contains(words[1])) throw std::runtime_error("see the head of tools/hardness");
  Options options{players.at(words[1])};
  std::map<std::string, double> given;
  for (int i = 2; i < count; i += 2) given[words[i]] = std::stod(words[i + 1]);
  auto read = [&]<class T>(const char* name, T& value) {
    if (auto found = given.extract(name)) value = T(found.mapped());
  };
  read("--seeds", options.seeds);
  read("--from", options.from);
  read("--to", options.to);
  read("--step", options.step);
  for (const auto& [option, scenes] : {std::pair{"--war", "LevelBoss"}, {"--collection", "LevelCollectionLv"}}) {
    int number = 0;
    read(option, number);
    if (number) options.from = options.to = number, options.scenes = scenes;
  }
  read("--reaction", options.limits.reaction);
  read("--interval", options.limits.interval);
  read("--misjudging", options.limits.misjudging);
  read("--speed", options.limits.topSpeed);
  read("--scatter", options.limits.scatter);
  read("--attention", options.limits.attention);
  if (!given.empty()) throw std::runtime_error("unknown option " + given.begin()->first);
  return options;
}

// Throws for a number without a scene, and names those that exist.
void ExpectScenes(const Options& options) {
  std::set<int> numbers;
  for (const std::string& level : Content::List("levels", ".txt")) {
    const char *end = level.data() + level.size(),
               *start = level.data() + std::min(options.scenes.size(), level.size());
    int number = 0;
    if (level.starts_with(options.scenes) && std::from_chars(start, end, number).ptr == end) numbers.insert(number);
  }
  for (int number = options.from; number <= options.to; number += options.step) {
    if (numbers.contains(number)) continue;
    std::string text = "there is no " + options.scenes + std::to_string(number) + ", only";
    for (int each : numbers) text += ' ' + std::to_string(each);
    throw std::runtime_error(text);
  }
}

// What most likely hit a ship here: the nearest bullet's gun, a beam, or an enemy.
std::string CulpritAt(Vec2 ship) {
  constexpr float kReach = 1.5f;
  std::string culprit = "?";
  float least = kReach;
  auto consider = [&](SceneObject& object, float distance) {
    if (distance >= least) return;
    least = distance;
    auto owner = object.GetInParents<BaseEnemy>();
    culprit = (owner && owner->ID != "" ? owner->ID + "/" : "") + object.name().str();
  };
  const uint32_t layers = 1u << LayerNumber("EnemyBullet") | 1u << LayerNumber("Enemy");
  for (auto& each : Contacts::Overlapping({ship - Vec2{kReach, kReach}, ship + Vec2{kReach, kReach}}, layers)) {
    auto bullet = each->object().GetInParents<ZelbBullet>();
    auto gun = bullet ? bullet->parentShot() : Ref<ZelbBaseShot>();
    // A missile knows no gun.
    SceneObject& source = gun ? gun->object() : bullet ? bullet->object() : each->object();
    consider(source, Distance(each->position(), ship));
    auto edge = each->Get<EdgeCollider>();
    for (Vec2 point : edge ? edge->points : std::vector<Vec2>())
      consider(source, Distance(each->object().world().Point(point), ship));
  }
  for (auto& beam : Scenes::FindAll<LaserBeam>()) {
    Vec2 to = ship - beam->position(), way = beam->Way();
    if (beam->on() && beam->isActive() && Dot(to, way) > 0)
      consider(beam->object(), std::abs(to.x * way.y - to.y * way.x));
  }
  return culprit;
}

// The sums of some flights.
struct Tally {
  double flights = 0, won = 0, unhurt = 0, lost = 0, lostToBoss = 0, seconds = 0;
  std::map<std::string, int> culprits;

  void Add(const Tally& other) {
    flights += other.flights, won += other.won, unhurt += other.unhurt;
    lost += other.lost, lostToBoss += other.lostToBoss, seconds += other.seconds;
  }
  void Print(const std::string& name) const {
    std::printf("%-9s %5.2f %8.2f %4.0f %% %5.0f %% %7.0f ", name.c_str(), lost / flights, lostToBoss / flights,
                100 * won / flights, 100 * unhurt / flights, seconds / flights);
  }
  void PrintCulprits() const {
    constexpr size_t kMost = 6;
    std::vector<std::pair<int, std::string>> order;
    for (const auto& [name, count] : culprits) order.emplace_back(-count, name);
    std::ranges::sort(order);
    order.resize(std::min(order.size(), kMost));
    for (const auto& [count, name] : order) std::printf(" %s:%d", name.c_str(), -count);
  }
};

// Adds one flight to `all`.
void Fly(const std::string& level, const Limits& limits, unsigned seed, Tally& all, BossWatch& boss) {
  constexpr int kSpareLives = 200;
  constexpr double kArrival = 3, kLongest = 600;  // seconds
  Rehearsal rehearsal;
  Store::Open(rehearsal.folder());
  Dodger::TakeShip(LevelBalance::Of(level));
  SelectLevelOfScene(level);
  Engine engine;
  Random::Seed(seed);
  Hand hand(engine);
  std::optional<WarLine> war;
  if (const WarBoss* foe = WarBossOf(level)) war.emplace(hand, *foe);
  Scenes::Load(level);
  hand.Wait(kArrival + Random::Share());
  const MainScene& scene = *MainScene::Instance();
  PlayerInit& player = *AllPlayerManager::LocalPlayer();
  player.ChangeNumberLife(kSpareLives);
  Dodger dodger(hand, player, limits, seed);
  boss.NextFlight();
  Tally flight{.flights = 1, .won = 1};
  for (double start = Time::Real(); !scene.gameFinished; flight.seconds = Time::Real() - start) {
    if (flight.seconds > kLongest) throw std::runtime_error(level + " doesn't end");
    const Vec2 place = player.Aircraft()->position();
    const int lost = dodger.Play(limits.interval);
    boss.Look(dodger);
    if (lost > 0) {
      flight.lost += lost;
      all.culprits[CulpritAt(place)] += lost;
      if (Scenes::FindFirst<BossAction>()) flight.lostToBoss += lost;
      if (player.Life() <= kSpareLives) flight.won = 0;
    }
  }
  flight.unhurt = flight.lost == 0;
  all.Add(flight);
}

}  // namespace

int main(int count, char** words) try {
  const Options options = ReadOptions(count, words);
  ExpectScenes(options);
  PrintOnlyProblems();
  std::map<int, Tally> worlds;
  std::puts("           lost  to boss    won  unhurt seconds  lost to, in all flights");
  for (int number = options.from; number <= options.to; number += options.step) {
    const std::string level = options.scenes + std::to_string(number);
    Tally tally;
    BossWatch boss;
    for (int seed = 1; seed <= options.seeds; ++seed)
      Fly(level, options.limits, unsigned(number * 1000 + seed), tally, boss);
    tally.Print(level);
    tally.PrintCulprits();
    boss.Print();
    std::puts("");
    std::fflush(stdout);
    if (options.scenes == "Level") worlds[(number - 1) / Campaign::kLevelsOfWorld + 1].Add(tally);
  }
  for (const auto& [world, tally] : worlds) tally.Print("World" + std::to_string(world)), std::puts("");
} catch (const std::exception& error) {
  std::fprintf(stderr, "hardness: %s\n", error.what());
  return 1;
}
