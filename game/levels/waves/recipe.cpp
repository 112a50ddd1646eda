#include "game/levels/waves/recipe.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <map>
#include <sstream>

#include "engine/data/content.h"
#include "engine/data/file_of.h"
#include "game/levels/waves/flight.h"

namespace {

using Words = std::vector<std::string>;

// The named triggers of an enemy's action. A trigger may also be a waypoint's number, 2, or a time, 3s.
constexpr struct {
  const char* word;
  size_t type;  // an index into PointAndAction::listType
  int x;
} kMoments[] = {{"start", 1, 0}, {"killed", 2, 0}, {"each", 3, 1}, {"own", 4, 1}, {"late", 6, 0}};
constexpr size_t kPoint = 0, kAfterTime = 7;

bool IsNumber(const std::string& word) { return word.find_first_not_of("0123456789.,-") == word.npos; }

int WholeNumber(const std::string& word) {
  bool sound = !word.empty() && word.size() < 7 && word.find_first_not_of("0123456789") == word.npos;
  if (!sound) throw DataError("expected a whole number, not \"" + word + '"');
  return std::stoi(word);
}

PointAndAction ActionAt(const std::string& action, const std::string& moment) {
  for (const auto& each : kMoments) {
    if (moment == each.word) return {PointAndAction::listType[each.type], each.x, action};
  }
  if (!moment.ends_with('s')) return {PointAndAction::listType[kPoint], WholeNumber(moment), action};
  return {PointAndAction::listType[kAfterTime], 1000 * WholeNumber(moment.substr(0, moment.size() - 1)), action};
}

// Reads name-value pairs such as "after 2 at -1,0".
template <class Options>
void ReadOptions(const Words& words, size_t from, Options& options) {
  Json::Object members;
  for (size_t i = from; i < words.size(); i += 2) {
    if (i + 1 == words.size()) throw DataError('"' + words[i] + "\" needs a value");
    const std::string& value = words[i + 1];
    bool pair = value.find(',') != value.npos;
    members.push_back({words[i], IsNumber(value) ? Json::Parse(pair ? '[' + value + ']' : value) : Json(value)});
  }
  ReadKnownFields(Json(std::move(members)), options);
}

// Puts the default folder before a name that has none.
std::string In(const char* folder, const std::string& name) {
  return name.find('/') == name.npos ? folder + name : name;
}

Ref<SceneObject> Example(const std::string& name) {
  if (!Template::Exists(name)) throw DataError("there is no template " + name);
  return Template(name).Example();
}

template <class T>
Ref<T> ExampleWith(const std::string& name) {
  Ref<T> found = Example(name)->Get<T>();
  if (!found) throw DataError(name + " is something else");
  return found;
}

// The level waits for enemies that stay on the field, so they must be visible on every screen shape, and reachable.
void CheckThatTheyAreSeen(const Recipe::Group& group, int count) {
  Ref<Path> round = ExampleWith<Path>(group.then);
  for (int point = 0; point < round->count(); ++point) {
    for (int i = 0; i < count; ++i) {
      Vec2 place = group.PlaceToStay(i, count), at = round->Point(point) + place;
      if (group.turns())
        at = round->position() + group.at + round->points[size_t(point)].at * Distance(place, group.at);
      if (std::abs(at.x) > 3.5f || at.y > 6 || at.y < -2) throw DataError("some would stay out of sight");
    }
  }
}

void Check(const Recipe::Group& group, const Recipe::Wave& wave) {
  Ref<Path> path = ExampleWith<Path>(group.path);
  Ref<BaseEnemy> enemy = ExampleWith<BaseEnemy>(group.enemy);
  if (!group.drops.empty()) Example("items/" + group.drops);
  if (group.count < 1) throw DataError("a group needs an enemy");
  if (group.from != "left" && group.from != "right") throw DataError("from left or from right, not " + group.from);
  int line = group.line();
  if (!group.flight.empty() && !enemy->Get<BaseEnemyAI>())
    throw DataError(group.enemy + " can't fly a scripted flight");
  if (!group.flight.empty() && group.drift > 0) throw DataError("a scripted flight can't change the drift");
  if (!group.then.empty() && !enemy->GetActionByName("ChangeToPathLoop")) throw DataError(group.enemy + " can't stay");
  if (!group.into.empty() && group.then.empty()) throw DataError("into needs a path to stay on, such as: then hold");
  if (!group.then.empty()) CheckThatTheyAreSeen(group, line);
  float lastComes = group.after + float(group.flight.empty() ? line - 1 : line) * group.gap;
  if (wave.longest() > 0 && lastComes >= wave.longest()) throw DataError("its last one comes too late for its wave");
  for (const PointAndAction& action : group.actions) {
    if (!enemy->GetActionByName(action.actionName)) throw DataError(group.enemy + " can't " + action.actionName);
    if (action.type == PointAndAction::listType[kPoint] && action.x >= path->count()) {
      throw DataError(group.path + " has the waypoints 0 to " + std::to_string(path->count() - 1));
    }
  }
}

const WaveShape& ShapeNamed(const std::string& name) {
  const WaveShape* shape = WaveShape::Find(name);
  if (!shape) throw DataError("there is no shape " + name + ", but " + WaveShape::Names());
  return *shape;
}

// How far a path leads to either side of the screen's middle, without its first and last waypoint.
float SwayOf(const std::string& name) {
  Ref<Path> path = ExampleWith<Path>(name);
  float most = 0;
  for (int point = 1; point + 1 < path->count(); ++point) most = std::max(most, std::abs(path->Point(point).x));
  return most;
}

// The shape's usual step, or a smaller one where the formation would be too wide for a phone, or so deep that its last
// enemies would start in the dead zone above the screen.
float FittingStep(const Recipe::Group& group) {
  constexpr float kWidest = 3.2f, kDeepest = 7, kLeastStep = 0.55f;
  float sway = std::max(SwayOf(group.path), group.then.empty() ? 0 : SwayOf(group.then));
  Vec2 reach = group.shape->Reach(group.line());
  float step = group.shape->step;
  if (reach.x > 0) step = std::min(step, (kWidest - std::abs(group.at.x) - sway) / reach.x);
  if (reach.y > 0) step = std::min(step, kDeepest / reach.y);
  return std::max(step, kLeastStep);
}

Recipe::Group ReadGroup(const Words& words) {
  if (words.size() < 4) throw DataError("expected: count enemy shape path");
  Recipe::Group group;
  for (const std::string& word : words) group.words += (group.words.empty() ? "" : " ") + word;
  group.count = WholeNumber(words[0]);
  group.enemy = In("enemies/", words[1]);
  group.shape = &ShapeNamed(words[2]);
  group.gap = group.shape->gap;
  if (Flight::Exists(words[3])) group.flight = words[3];
  group.path = group.flight.empty() ? In("paths/", words[3]) : FileOf<Flight>(group.flight)->path;
  // A capitalised word starts an action of the enemy: "Shoot 1".
  Words options;
  for (size_t i = 4; i < words.size(); i += 2) {
    auto pair = words.begin() + long(i);
    bool hasValue = i + 1 < words.size();
    if (hasValue && std::isupper(static_cast<unsigned char>(pair[0][0])))
      group.actions.push_back(ActionAt(pair[0], pair[1]));
    else
      options.insert(options.end(), pair, pair + 1 + hasValue);
  }
  ReadOptions(options, 0, group);
  if (!group.then.empty()) group.then = In("paths/", group.then);
  if (group.step == 0) group.step = FittingStep(group);
  return group;
}

Recipe::Group& AddGroup(const Words& words, Recipe& level) {
  if (level.waves.empty()) throw DataError("enemies need a wave above them");
  Recipe::Group group = ReadGroup(words);
  Check(group, level.waves.back());
  return level.waves.back().groups.emplace_back(std::move(group));
}

// "boss widow after 2". It comes in along the path bosses/widow_entrance, or else straight from above. What a boss
// needs in its scene is the template of its name in bosses/scenes.
void ReadBoss(const Words& words, Recipe& level) {
  std::string entrance = "paths/bosses/" + words[1] + "_entrance";
  if (!Template::Exists(entrance)) entrance = "paths/boss";
  Words line{"1", In("bosses/", words[1]), "row", entrance, "Enter", "start"};
  line.insert(line.end(), words.begin() + 2, words.end());
  AddGroup(line, level).isBoss = true;
  if (std::string part = "bosses/scenes/" + words[1]; Template::Exists(part)) level.parts.push_back(part);
}

void ReadLine(const Words& words, Recipe& level) {
  const std::string& first = words[0];
  if (std::isdigit(static_cast<unsigned char>(first[0]))) {
    AddGroup(words, level);
  } else if (words.size() > 1 && first == "boss") {
    ReadBoss(words, level);
  } else if (first == "wave") {
    ReadOptions(words, 1, level.waves.emplace_back());
  } else if (words.size() > 1 && first == "stretch") {
    level.stretches.push_back({words[1]});
    ReadOptions(words, 2, level.stretches.back());
  } else if (words.size() > 1 && first == "with") {
    Example(words[1]);
    level.parts.push_back(words[1]);
  } else {
    ReadOptions(words, 0, level);
    Example("skies/" + level.sky);
  }
}

// Checks that every difficulty that an endless level's stretches use has waves.
void CheckStretches(const Recipe& level) {
  for (const Recipe::Stretch& stretch : level.stretches) {
    std::istringstream difficulties(stretch.waves);
    for (std::string each; std::getline(difficulties, each, ',');) {
      if (std::ranges::count(level.waves, WholeNumber(each), &Recipe::Wave::difficulty) == 0) {
        throw DataError("no wave has the difficulty " + each);
      }
    }
  }
}

// Waves of one difficulty share the time that they last. Either all waves of a file have one or none, because a match
// doesn't play both kinds.
void CheckWaveTimes(const Recipe& level) {
  std::map<int, float> lasts;
  for (const Recipe::Wave& wave : level.waves) {
    if (lasts.try_emplace(wave.difficulty, wave.lasts).first->second != wave.lasts)
      throw DataError("waves of the difficulty " + std::to_string(wave.difficulty) + " last different times");
    if ((wave.lasts > 0) != (level.waves[0].lasts > 0))
      throw DataError("only some of the waves say how long they last");
  }
}

// Runs `read`, and puts `place` before the message of any error.
void Naming(const std::string& place, const auto& read) {
  try {
    read();
  } catch (const DataError& error) {
    throw DataError(place + ": " + error.what());
  }
}

std::string LevelFile(const std::string& level) { return "levels/" + level + ".txt"; }

}  // namespace

// Those that come from both sides form up in two halves, each on its own side.
Vec2 Recipe::Group::PlaceToStay(int i, int ofLine) const {
  const WaveShape& form = into.empty() ? *shape : ShapeNamed(into);
  Vec2 place = form.place(i, ofLine) - form.Middle(ofLine);
  if (shape->bothSides && !into.empty()) place.x -= form.Reach(ofLine).x + 0.5f;
  return at + place * step;
}

bool Recipe::Exists(const std::string& level) {
  return level.find('/') == std::string::npos && !Content::Find(LevelFile(level)).empty();
}

Recipe Recipe::Of(const std::string& level) {
  Recipe recipe = Read(LevelFile(level), Content::ReadText(LevelFile(level)));
  recipe.balance = LevelBalance::Of(level);
  return recipe;
}

Recipe Recipe::Read(const std::string& file, const std::string& text) {
  Recipe level;
  std::istringstream lines(text);
  std::string line;
  for (int number = 1; std::getline(lines, line); ++number) {
    std::istringstream rest(line.substr(0, line.find('#')));
    Words words;
    for (std::string word; rest >> word;) words.push_back(word);
    if (!words.empty()) Naming(file + ':' + std::to_string(number), [&] { ReadLine(words, level); });
  }
  Naming(file, [&] { CheckStretches(level), CheckWaveTimes(level); });
  return level;
}
