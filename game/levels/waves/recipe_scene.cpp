#include <cmath>
#include <map>

#include "engine/data/file_of.h"
#include "engine/object/scene.h"
#include "game/enemies/enemy_drop_item.h"
#include "game/levels/waves/flight.h"
#include "game/levels/waves/recipe.h"

namespace {

using Object = Json::Object;

constexpr float kBossLeavingSpeed = 3.5f;  // for a boss that flies away when it is beaten

Json Thing(std::string name, const char* behaviour, Object fields, Json::List children = {}) {
  return Object{{"name", std::move(name)}, {behaviour, std::move(fields)}, {"children", std::move(children)}};
}

Ref<BaseEnemy> ExampleOf(const Recipe::Group& group) { return Template(group.enemy).Example()->Get<BaseEnemy>(); }

float SpeedOf(const Recipe& level, const Recipe::Group& group) {
  return (group.speed > 0 ? group.speed : ExampleOf(group)->pathMover()->speed) * (group.isBoss ? 1 : level.pace);
}

float MeanValue(const EnemyDropItem& drop) { return float(drop.valueDropMin + drop.valueDropMax) / 2; }
float CoinChance(const EnemyDropItem& drop) { return float(drop.rateDropCoin + 1) / 100; }

// The gold that an enemy drops on average. It has a limit, because a heap of coins hides the shots behind it.
float GoldOf(const EnemyDropItem& drop, float factor) {
  constexpr float kMost = 45;
  return std::min(CoinChance(drop) * MeanValue(drop) * factor, kMost);
}

// The factor on its enemies' gold with which the level drops what its balance says. A boss's gold comes on top.
float GoldFactor(const Recipe& level) {
  if (level.balance.gold == 0) return level.gold;
  std::vector<std::pair<Ref<EnemyDropItem>, int>> drops;
  for (const Recipe::Wave& wave : level.waves) {
    for (const Recipe::Group& group : wave.groups) {
      if (auto drop = ExampleOf(group)->Get<EnemyDropItem>(); drop && !group.isBoss)
        drops.push_back({drop, group.count});
    }
  }
  // Each round hands what the limit cut off to the smaller enemies.
  float factor = 1;
  for (int round = 0; round < 8; ++round) {
    float sum = 0;
    for (const auto& [drop, count] : drops) sum += GoldOf(*drop, factor) * float(count);
    if (sum > 0) factor *= level.gold * float(level.balance.gold) / sum;
  }
  return factor;
}

// What a level changes in an enemy's drops. More gold first makes coins more frequent, and then more valuable.
Object Drops(const Recipe::Group& group, float goldFactor, bool carries, bool hasLuck) {
  constexpr float kFrequent = 0.6f;
  Object changed;
  Ref<EnemyDropItem> drop = ExampleOf(group)->Get<EnemyDropItem>();
  if (drop && drop->valueDropMax > 0 && goldFactor != 1) {
    float gold = GoldOf(*drop, goldFactor), worth = gold / std::max(CoinChance(*drop), kFrequent) / MeanValue(*drop);
    auto scaled = [&](int value) { return int(std::ceil(float(value) * worth)); };
    int least = scaled(drop->valueDropMin), most = scaled(drop->valueDropMax);
    int percent = int(std::lround(200 * gold / float(least + most)));
    changed = {{"valueDropMin", least}, {"valueDropMax", most}, {"rateDropCoin", percent - 1}};
  }
  bool drawsItem = drop && !drop->listRateItemDrop.empty(), drawsGun = drop && !drop->listRateItemBulletDrop.empty();
  if (carries) {
    Json item = Object{{"name", group.drops}, {"rateDropItem", 100}, {"itemObj", "items/" + group.drops}};
    changed.push_back({"isSpecial", true});
    changed.push_back({"listRateItemDrop", Json::List{std::move(item)}});
  } else if (!hasLuck && drawsItem) {
    changed.push_back({"listRateItemDrop", Json::List{}});
  }
  if (!hasLuck && drawsGun) changed.push_back({"listRateItemBulletDrop", Json::List{}});
  return changed;
}

// The enemy's template, with overrides if the level makes it tougher or changes its shots or drops. A kind without the
// action "ChangeSpeed" also gets its speed here.
Json Enemy(const Recipe& level, float goldFactor, const Recipe::Group& group, bool carries) {
  Ref<BaseEnemy> example = ExampleOf(group);
  float endure = (group.isBoss ? level.balance.bossEndure : level.endure * level.balance.endure) * group.endure;
  bool changesSpeed = example->GetActionByName("ChangeSpeed");
  Object drops = Drops(group, group.isBoss ? 1 : goldFactor, carries, level.luck > 0);
  if (level.eventItems > 0 && !group.isBoss) drops.push_back({"rateDropItemEvents", int(level.eventItems * 10)});
  float shotPace = group.isBoss ? 1 : level.balance.shotPace;
  if (endure == 1 && shotPace == 1 && drops.empty() && changesSpeed) return group.enemy;
  Object enemy{{"template", group.enemy},
               {example->type().name, Object{{"maxHP", int(float(example->maxHP) * endure)}, {"partsEndure", endure}}}};
  if (!changesSpeed) enemy.push_back({"PathMover", Object{{"speed", SpeedOf(level, group)}}});
  if (shotPace != 1) enemy.push_back({"ShotPace", Object{{"factor", shotPace}}});
  if (!drops.empty()) enemy.push_back({"EnemyDropItem", std::move(drops)});
  return enemy;
}

// A turn's path data, mirrored for enemies that come from the right.
Json PathOf(const std::string& name, Vec2 side) { return Object{{"template", name}, {"scale", WriteJson(side)}}; }

Vec2 StartOf(const std::string& path, Vec2 aside, Vec2 side) {
  return (Template(path).Example()->localPosition() + aside) * side;
}

// The actions that the line binds, and those that are bound for every enemy of its kind.
std::vector<PointAndAction> ActionsOf(const Recipe& level, const Recipe::Group& group) {
  Ref<BaseEnemy> example = ExampleOf(group);
  std::vector<PointAndAction> actions = group.actions;
  actions.push_back({"Dead by player", 0, "DropItem"});
  if (SpeedOf(level, group) != example->pathMover()->speed && example->GetActionByName("ChangeSpeed")) {
    actions.push_back({"Started", 0, "ChangeSpeed"});
  }
  if (example->GetActionByName("Arrive")) actions.push_back({"Started", 0, "Arrive"});
  if (!group.flight.empty()) actions.push_back({"Started", 0, "SetGoToPoint"});
  if (!group.then.empty()) {
    int last = Template(group.path).Example()->Get<Path>()->count() - 1;  // off screen
    actions.push_back({"Point = X", last - 1, "ChangeToPathLoop"});
  }
  return actions;
}

// The wheel's path, scaled and turned so that it begins at the end of `spoke`, which leads from the hub to an enemy.
Json WheelThrough(const std::string& name, Vec2 spoke, Vec2 side) {
  Json path = PathOf(name, side * spoke.Length());
  path["turn"] = AngleOf(spoke * side) - AngleOf({0, -1});
  return path;
}

// The fields of a step that flies a path. `stay` is the enemy's offset from the path that it stays on.
Object PathOrders(const Recipe& level, const Recipe::Group& group, Vec2 stay, Vec2 side) {
  Object made{{"enemyStartByNumber", false},
              {"enemyStartByPosition", true},
              {"newSpeed", group.isBoss ? kBossLeavingSpeed : SpeedOf(level, group)},
              {"timePauseAction", group.pause}};
  if (group.turns()) {
    made.push_back({"newPath", WheelThrough(group.then, stay - group.at, side)});
    made.push_back({"posStartPathNew", WriteJson(StartOf(group.then, group.at, side))});
  } else if (!group.then.empty()) {
    made.push_back({"newPath", PathOf(group.then, side)});
    made.push_back({"posStartPathNew", WriteJson(StartOf(group.then, stay, side))});
  }
  return made;
}

// The same for a scripted flight, whose points are shifted by `shift`.
Object FlightOrders(const Recipe& level, const Recipe::Group& group, Vec2 shift, Vec2 side) {
  FileOf<Flight> flight(group.flight);
  Object made{{"propertyFirst", Object{{"speed", SpeedOf(level, group)}}},
              {"TweenGoToPointEvent", true},
              {"tweenGoTPoint", WriteJson(flight->MovesFor(shift, side))}};
  if (Json exit = flight->attrSetPath; !exit.IsNull()) {
    if (const Json* path = exit.Find("newPath")) exit["newPath"] = PathOf(path->Text(), side);
    made.push_back({"SetNewPathEvent", true});
    made.push_back({"attrSetPath", std::move(exit)});
  }
  return made;
}

// Who carries the group's item: the last one that doesn't fly or wait along a side of the screen, where nothing drops.
int CarrierOf(const Recipe::Group& group, int count) {
  constexpr float kReach = 3.6f - EnemyDropItem::kEdge;  // on a phone
  const bool stays = !group.then.empty();
  for (int i = count; i-- > 0;) {
    Vec2 place = stays ? group.PlaceToStay(i, count) : group.at + group.shape->place(i, count) * group.step;
    if (std::abs(StartOf(stays ? group.then : group.path, place, {1, 1}).x) < kReach) return i;
  }
  return count - 1;
}

// One spawn step for each enemy.
Json::List Steps(const Recipe& level, float goldFactor, const Recipe::Group& group, int count, Vec2 side) {
  Json actions = WriteJson(ActionsOf(level, group));
  Json enemy = Enemy(level, goldFactor, group, false);
  const int carrier = group.drops.empty() ? -1 : CarrierOf(group, count);
  Json::List steps;
  for (int i = 0; i < count; ++i) {
    Vec2 place = group.shape->place(i, count) * group.step;
    Object made = (group.flight.empty() ? PathOrders : FlightOrders)(level, group, group.PlaceToStay(i, count), side);
    made.push_back({"enemyPrefab", i == carrier ? Enemy(level, goldFactor, group, true) : enemy});
    made.push_back({"startPosition", Json::List{WriteJson(place * side)}});
    made.push_back({"pointAndAction", actions});
    steps.push_back(std::move(made));
  }
  return steps;
}

Json Turn(const Recipe& level, float goldFactor, const Recipe::Wave& wave, const Recipe::Group& group, int count,
          bool fromRight) {
  Vec2 side{fromRight ? -1.f : 1.f, 1};
  Object turn{{"path", PathOf(group.path, side)},
              {"timeToBegin", group.after},
              {"timeToEnd", wave.longest() > 0 ? wave.longest() - group.after : -1},
              {"timeToNextEnemy", group.gap},
              {"listMiniTurn", Steps(level, goldFactor, group, count, side)}};
  if (group.drift > 0) {
    turn.push_back({"changeDurationCamera",
                    Object{{"changeSpeedCamera", true}, {"speedBG", group.drift}, {"speedDecor", group.drift * 1.3f}}});
  }
  Json made = Thing(group.words, group.flight.empty() ? "TurnDesignPelarqo1" : "TurnDesign", std::move(turn));
  made["at"] = WriteJson(StartOf(group.path, group.at, side));
  return made;
}

const bool known = Scenes::AddMaker({Recipe::Exists, [](const std::string& name) { return Recipe::Of(name).Scene(); }});

}  // namespace

Json::List Recipe::Waves() const {
  const float goldFactor = GoldFactor(*this);
  Json::List made;
  for (const Wave& wave : waves) {
    Json::List turns;
    for (Group group : wave.groups) {
      bool fromRight = group.from == "right";
      int others = group.shape->bothSides ? group.count / 2 : 0;
      turns.push_back(Turn(*this, goldFactor, wave, group, group.count - others, fromRight));
      group.drops.clear();  // a group that comes from both sides drops its item only once
      if (others) turns.push_back(Turn(*this, goldFactor, wave, group, others, !fromRight));
    }
    made.push_back(Thing("Wave" + std::to_string(made.size() + 1), "WaveManager", {}, std::move(turns)));
  }
  return made;
}

Json Recipe::Cache() const {
  struct Alike {
    float seconds;
    Json::List waves;
  };
  std::map<int, Alike> byDifficulty;
  Json::List made = Waves(), containers, sections;
  for (size_t i = 0; i < made.size(); ++i) {
    Alike& alike = byDifficulty.try_emplace(waves[i].difficulty, Alike{waves[i].lasts, {}}).first->second;
    alike.waves.push_back(std::move(made[i]));
  }
  for (auto& [difficulty, of] : byDifficulty) {
    Object container{{"hardLevel", difficulty}, {"gos", std::move(of.waves)}};
    if (of.seconds > 0) container.push_back({"waveTime", of.seconds});
    containers.push_back(std::move(container));
  }
  for (const Stretch& each : stretches) sections.push_back(Object{{"zigzag", each.waves}, {"coeff", each.endure}});
  return Thing("Waves", "WaveCacheManager",
               {{"zigZags", std::move(sections)}, {"wavePrefabos", std::move(containers)}});
}

Json Recipe::Scene() const {
  // An empty first wave pauses the level until the ship has arrived and calls NextWave.
  Json::List inOrder{Thing("Start", "WaveManager", {})};
  if (stretches.empty()) {
    for (Json& wave : Waves()) inOrder.push_back(std::move(wave));
  }
  Json::List objects{Object{{"template", "levels/scene"}}, Object{{"template", "skies/" + sky}}};
  for (const std::string& part : parts) objects.push_back(Object{{"template", part}});
  objects.push_back(Thing("Level", "LevelManager", {}, std::move(inOrder)));
  if (!stretches.empty()) {
    Json cache = Cache();
    cache["WaveCacheManager"]["isEndless"] = true;
    cache["WaveCacheManager"]["levelManager"] = "Level";
    objects.push_back(std::move(cache));
  }
  return Object{{"preload", true}, {"objects", std::move(objects)}};
}
