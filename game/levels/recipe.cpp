/*
 * Turns a level written as short lines of text into the JSON of a scene. The constructor reads the
 * lines into settings, waves and groups, and checks each group's names, waypoints and actions at
 * once, so that an error carries the file and line. Scene then builds the objects from what was
 * read: a group becomes one or two turns on a path, a wave a list of turns, and an endless level
 * keeps its waves in a cache by difficulty. The constants at the end register all this with Scenes
 * and ContentCheck.
 */
#include "game/levels/recipe.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <sstream>

#include "engine/data/check.h"
#include "engine/data/content.h"
#include "engine/object/loader.h"
#include "engine/object/scene.h"
#include "game/levels/wave_shapes.h"

namespace {

// When an enemy acts, as a recipe says it, besides the number of a waypoint: 2, and seconds: 3s.
constexpr struct {
  // These indexes, the two constants below and the 1 and 2 written out in Turn rest on the order
  // of PointAndAction::listType, so a change there must be followed here.
  const char* word;
  size_t type;  // in PointAndAction::listType
  int x;
} kMoments[] = {{"start", 1, 0}, {"killed", 2, 0}, {"each", 3, 1}, {"own", 4, 1}, {"late", 6, 0}};
constexpr size_t kPoint = 0, kAfterTime = 7;

bool IsNumber(const std::string& word) { return word.find_first_not_of("0123456789.,-") == word.npos; }

int WholeNumber(const std::string& word) {
  // Six digits keep std::stoi in range and leave ActionAt room to multiply by 1000: 999999 seconds
  // give 999,999,000, which still fits an int of 32 bits.
  if (word.empty() || word.size() > 6 || word.find_first_not_of("0123456789") != word.npos) {
    throw DataError("expected a whole number, not \"" + word + '"');
  }
  return std::stoi(word);
}

// Tries the fixed words, then seconds, then a waypoint: "killed" is in the table, "3s" becomes
// 3000 under kAfterTime, and "2" is waypoint 2. Anything else fails in WholeNumber.
PointAndAction ActionAt(const std::string& action, const std::string& moment) {
  for (const auto& each : kMoments) {
    if (moment == each.word) return {PointAndAction::listType[each.type], each.x, action};
  }
  if (moment.ends_with('s')) {
    return {PointAndAction::listType[kAfterTime], 1000 * WholeNumber(moment.substr(0, moment.size() - 1)), action};
  }
  return {PointAndAction::listType[kPoint], WholeNumber(moment), action};
}

// "after 2 at -1,0 Shoot 1": names with their values. What begins with a capital is an action of the enemy.
template <class Options>
void ReadOptions(const std::vector<std::string>& words, size_t from, Options& options,
                 std::vector<PointAndAction>* actions = nullptr) {
  // The pairs are gathered as JSON and then read into the fields together: "after 2" gives a
  // number, "at -1,0" the list [-1,0], and "from left" a text. Without a list of actions, as for a
  // wave, a capitalised name is treated as a field like the others.
  Json::Object members;
  for (size_t i = from; i < words.size(); i += 2) {
    if (i + 1 == words.size()) throw DataError('"' + words[i] + "\" needs a value");
    const std::string &name = words[i], &value = words[i + 1];
    if (actions && std::isupper(static_cast<unsigned char>(name[0]))) actions->push_back(ActionAt(name, value));
    else if (!IsNumber(value)) members.push_back({name, value});
    else members.push_back({name, Json::Parse(value.find(',') == value.npos ? value : '[' + value + ']')});
  }
  ReadKnownFields(Json(members), options);
}

// A name without a folder means the usual one.
std::string In(const char* folder, const std::string& name) { return name.find('/') == name.npos ? folder + name : name; }

Ref<SceneObject> Find(const std::string& name) {
  if (!Template::Exists(name)) throw DataError("there is no template " + name);
  return Template(name).Example();
}

}  // namespace

// ---- reading

Recipe::Recipe(const std::string& level) : file_("levels/" + level + ".txt") {
  std::istringstream text(Content::ReadText(file_));
  std::string line;
  // Blank lines and comments count too, so the number in an error is the line's place in the file.
  for (int number = 1; std::getline(text, line); ++number) {
    std::istringstream rest(line.substr(0, line.find('#')));
    std::vector<std::string> words;
    for (std::string word; rest >> word;) words.push_back(word);
    if (words.empty()) continue;
    try {
      ReadLine(number, words);
    } catch (const DataError& error) {
      throw DataError(file_ + ':' + std::to_string(number) + ": " + error.what());
    }
  }
}

bool Recipe::Exists(const std::string& level) { return !Content::Find("levels/" + level + ".txt").empty(); }

void Recipe::ReadLine(int line, const std::vector<std::string>& words) {
  if (std::isdigit(static_cast<unsigned char>(words[0][0]))) return ReadGroup(line, words);
  if (words[0] != "wave") return ReadSetting(words);
  // The wave joins the list before its options are read. Groups go to the last wave, so they must
  // stand below their own.
  ReadOptions(words, 1, waves_.emplace_back());
  waves_.back().line = line;
}

void Recipe::ReadSetting(const std::vector<std::string>& words) {
  if (words.size() < 2) throw DataError('"' + words[0] + "\" needs a value");
  if (words[0] == "sky") sky_ = words[1];
  else if (words[0] == "with") parts_.push_back(words[1]);
  else if (words[0] == "pace") pace_ = FromJson<float>(Json::Parse(words[1]));
  else if (words[0] == "endure") endure_ = FromJson<float>(Json::Parse(words[1]));
  else if (words[0] == "stretch") stretches_.push_back({words[1], words.size() > 2 ? FromJson<float>(Json::Parse(words[2])) : 1});
  else throw DataError("a line begins with a number, wave, sky, with, pace, endure or stretch, not \"" + words[0] + '"');
}

void Recipe::ReadGroup(int line, const std::vector<std::string>& words) {
  if (waves_.empty()) throw DataError("the enemies need a wave above them");
  if (words.size() < 4) throw DataError("expected: count enemy shape path");
  Group group{.line = line, .count = WholeNumber(words[0]), .enemy = In("enemies/", words[1]), .shape = words[2], .path = In("paths/", words[3])};
  for (const std::string& word : words) group.words += (group.words.empty() ? "" : " ") + word;
  ReadOptions(words, 4, group, &group.actions);

  // WholeNumber lets 0 through, so an empty group is refused here.
  if (group.count < 1) throw DataError("a group needs an enemy");
  if (!WaveShape::Find(group.shape)) {
    throw DataError("there is no shape \"" + group.shape + "\", but " + WaveShape::Names());
  }
  if (group.from != "left" && group.from != "right") throw DataError("from left or from right, not " + group.from);
  Ref<Path> path = Find(group.path)->Get<Path>();
  auto enemy = Find(group.enemy)->Get<BaseEnemy>();
  if (!path || !enemy) throw DataError((path ? group.enemy : group.path) + " is something else");
  if (!group.drops.empty()) Find("items/" + group.drops);
  for (const PointAndAction& action : group.actions) {
    if (!enemy->GetActionByName(action.actionName)) throw DataError(group.enemy + " can't " + action.actionName);
    // Only for a waypoint action is x an index into the path: with 4 waypoints, 3 passes and 4 is
    // refused.
    if (action.type == PointAndAction::listType[kPoint] && action.x >= path->count()) {
      throw DataError(group.path + " has the waypoints 0 to " + std::to_string(path->count() - 1));
    }
  }
  waves_.back().groups.push_back(std::move(group));
}

// ---- what it becomes

Json Recipe::Scene() const {
  Json::List objects{Json::Object{{"template", "levels/scene"}}, Json::Object{{"template", "skies/" + sky_}}};
  for (const std::string& part : parts_) objects.push_back(Json::Object{{"template", part}});
  // The ship asks for the next wave when it has arrived: until then an empty one holds the level.
  Json::List waves{Json::Object{{"name", "Start"}, {"WaveManager", Json::Object{}}}};
  // With stretches, Level keeps only the empty wave, and the written ones go into Cache.
  if (stretches_.empty()) {
    for (Json& wave : Waves()) waves.push_back(std::move(wave));
  }
  objects.push_back(Json::Object{{"name", "Level"}, {"LevelManager", Json::Object{}}, {"children", std::move(waves)}});
  if (!stretches_.empty()) objects.push_back(Cache());
  return Json::Object{{"objects", std::move(objects)}};
}

Json::List Recipe::Waves() const {
  Json::List made;
  for (size_t i = 0; i < waves_.size(); ++i) made.push_back(MakeWave(i));
  return made;
}

// n counts from 0 but the names from 1. As Start comes first in a level without stretches, Wave1
// has index 1 there.
Json::Object Recipe::MakeWave(size_t n) const {
  Json::List turns;
  for (const Group& group : waves_[n].groups) AddTurns(waves_[n], group, turns);
  return {{"name", "Wave" + std::to_string(n + 1)}, {"WaveManager", Json::Object{}}, {"children", std::move(turns)}};
}

void Recipe::AddTurns(const Wave& wave, const Group& group, Json::List& turns) const {
  bool mirrored = group.from == "right";
  // Five enemies of a two-sided shape split into 3 on the group's own side and 2 on the other. A
  // single enemy leaves nobody for the other side, so there is no second turn.
  int others = WaveShape::Find(group.shape)->bothSides ? group.count / 2 : 0;
  turns.push_back(Turn(wave, group, group.count - others, mirrored));
  if (others) turns.push_back(Turn(wave, group, others, !mirrored));
}

Json Recipe::Turn(const Wave& wave, const Group& group, int count, bool mirrored) const {
  const WaveShape& shape = *WaveShape::Find(group.shape);
  // The factor -1 mirrors x: a path at 2,3 with an offset of 1,0 starts at 3,3 from the left and
  // at -3,3 from the right.
  Vec2 side{mirrored ? -1.f : 1.f, 1};
  float step = group.step > 0 ? group.step : shape.step;
  Vec2 start = (Template(group.path).Example()->localPosition() + group.at) * side;

  std::vector<PointAndAction> actions = group.actions;
  actions.push_back({PointAndAction::listType[2], 0, "DropItem"});
  float usual = Template(group.enemy).Example()->Get<PathMover>()->speed;
  // An enemy whose usual speed is 4, in a group that sets none, flies at 6 when the pace is 1.5.
  // ChangeSpeed is added only if the result differs from the usual speed, while newSpeed is
  // written either way.
  float speed = (group.speed > 0 ? group.speed : usual) * pace_;
  if (speed != usual) actions.push_back({PointAndAction::listType[1], 0, "ChangeSpeed"});

  Json::List steps;
  auto add = [&](int from, int to, bool drops) {
    if (from == to) return;
    Json::List places;
    for (int i = from; i < to; ++i) places.push_back(WriteJson(shape.place(i, count) * side * step));
    steps.push_back(Json::Object{{"enemyPrefab", Enemy(group, drops)},
                                 {"enemyStartByNumber", false},
                                 {"enemyStartByPosition", true},
                                 {"startPosition", std::move(places)},
                                 {"newSpeed", speed},
                                 {"timePauseAction", group.pause},
                                 {"pointAndAction", WriteJson(actions)}});
  };
  // Five enemies with drops become a step of 4 without the item and a step of 1, the last enemy,
  // with it. This happens in each turn, so a group on both sides has two carriers.
  int carriers = group.drops.empty() ? 0 : 1;
  add(0, count - carriers, false);
  add(count - carriers, count, true);

  Json path = mirrored ? Json(Json::Object{{"template", group.path}, {"scale", Json::List{-1, 1}}}) : Json(group.path);
  // A wave limit of 10 and a start after 3 give a timeToEnd of 7; without a limit it is -1. A gap
  // of 0 is a real value, so a negative one stands for the shape's own.
  Json::Object turn{{"path", std::move(path)},
                    {"timeToBegin", group.after},
                    {"timeToEnd", wave.within > 0 ? wave.within - group.after : -1},
                    {"timeToNextEnemy", group.gap >= 0 ? group.gap : shape.gap},
                    {"listMiniTurn", std::move(steps)}};
  if (group.sky > 0) {
    turn.push_back({"changeDurationCamera",
                    Json::Object{{"changeSpeedCamera", true}, {"speedBG", group.sky}, {"speedDecor", group.sky * 1.3f}}});
  }
  return Json::Object{{"name", group.words}, {"at", WriteJson(start)}, {"TurnDesignPelarqo1", std::move(turn)}};
}

// The enemy itself, unless this level makes it stronger or it carries something.
Json Recipe::Enemy(const Group& group, bool drops) const {
  // The factors of level and group multiply: 1.5 and 2 make 3, so 100 hit points become 300.
  // Fractions are cut off: 15 hit points at 1.5 give 22.
  float endure = endure_ * group.endure;
  if (endure == 1 && !drops) return group.enemy;
  Json::Object enemy{{"template", group.enemy}};
  if (endure != 1) {
    auto example = Template(group.enemy).Example()->Get<BaseEnemy>();
    enemy.push_back({example->type().name, Json::Object{{"maxHP", int(float(example->maxHP) * endure)}}});
  }
  if (drops) {
    Json::Object item{{"name", group.drops}, {"rateDropItem", 100}, {"itemObj", "items/" + group.drops}};
    enemy.push_back({"EnemyDropItem", Json::Object{{"isSpecial", true}, {"listRateItemDrop", Json::List{std::move(item)}}}});
  }
  return enemy;
}

// An endless level draws its waves from those that are written, by their difficulty.
Json Recipe::Cache() const {
  // The map joins waves of equal difficulty and sorts the containers by it: difficulties 2, 1, 2
  // give a container 1 with Wave2, then a container 2 with Wave1 and Wave3. Waves keeps the order
  // of waves_, so one index fits both lists.
  std::map<int, Json::List> byDifficulty;
  Json::List made = Waves(), containers, stretches;
  for (size_t i = 0; i < waves_.size(); ++i) byDifficulty[waves_[i].difficulty].push_back(std::move(made[i]));
  for (auto& [difficulty, waves] : byDifficulty) {
    containers.push_back(Json::Object{{"hardLevel", difficulty}, {"gos", std::move(waves)}});
  }
  for (const Stretch& each : stretches_) stretches.push_back(Json::Object{{"zigzag", each.waves}, {"coeff", each.endure}});
  Json::Object cache{{"isEndless", true}, {"levelManager", "Level"}, {"zigZags", std::move(stretches)}, {"wavePrefabos", std::move(containers)}};
  return Json::Object{{"name", "Waves"}, {"WaveCacheManager", std::move(cache)}};
}

namespace {

// The constant exists for its initialiser, which registers the maker. A name without a recipe
// yields an empty Json.
const bool known = Scenes::AddMaker([](const std::string& name) { return Recipe::Exists(name) ? Recipe(name).Scene() : Json(); });

const bool checked = ContentCheck::Add([](const ContentCheck::Report& report) {
  for (const std::string& level : Content::List("levels", ".txt")) {
    // The try stands inside the loop, so a broken level is reported and the ones after it are
    // still checked.
    try {
      Recipe recipe(level);
      Loader::Check("levels/" + level, recipe.Scene()["objects"].Items(), report);
      // The waves are passed on their own as well, since an endless level nests them in its cache
      // and not under Level.
      Loader::Check("levels/" + level, recipe.Waves(), report);
    } catch (const DataError& error) {
      report(error.what());
    }
  }
});

}  // namespace
