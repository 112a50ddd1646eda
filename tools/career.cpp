// career [--seed N] [--from WORLD] [--to WORLD] [--saves FOLDER] [--flights]: see the script tools/career.
#include "tests/career/career.h"

#include <cmath>
#include <cstdio>
#include <filesystem>

#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/start/direct_start.h"
#include "tools/campaign.h"
#include "tools/rehearsal.h"

namespace {

namespace files = std::filesystem;

// Plays the campaign's worlds one after the other as one career, prints a record of each, and then
// lets a ship without upgrades fight the bosses of the later worlds. PlayCareer has to come first,
// because the boss fights take their time limit from its records. One list in main gathers the
// faults of both parts: logged exceptions, what the records find wrong, and bosses that fall too
// easily. Any entry in it makes the exit code 1.
constexpr int kUpgradesMatterFrom = 3;  // the world

struct Options {
  int seed = 1, from = 1, to = Campaign::kWorlds;
  files::path saves;
  bool flights = false;

  // Holds the state in which a career enters that world: what is saved after world 3 goes to
  // world4.json, and --from 4 starts from it.
  files::path SaveOf(int world) const { return saves / ("world" + std::to_string(world) + ".json"); }
};

Options ReadOptions(int count, char** words) {
  Options options;
  for (int i = 1; i < count; ++i) {
    std::string word = words[i];
    // Moves `i` on to the value, so that the loop doesn't take it for an option. A missing value
    // throws.
    auto next = [&]() -> std::string {
      return ++i < count ? words[i] : throw std::runtime_error(word + " needs a value");
    };
    if (word == "--seed")
      options.seed = std::stoi(next());
    else if (word == "--from")
      options.from = std::stoi(next());
    else if (word == "--to")
      options.to = std::min(std::stoi(next()), Campaign::kWorlds);
    else if (word == "--saves")
      options.saves = next();
    else if (word == "--flights")
      options.flights = true;
    else
      throw std::runtime_error("unknown option " + word);
  }
  if (options.from != 1 && !files::exists(options.SaveOf(options.from)))
    throw std::runtime_error("--from needs the --saves of a run that has reached that world");
  return options;
}

void PrintFlight(const std::string& level, const Flight& flight) {
  std::printf("       %-11s%-4s after %3.0f s, lives lost: %d\n", level.c_str(), flight.won ? "won" : "LOST",
              flight.seconds, flight.livesLost);
}

std::vector<WorldRecord> PlayCareer(const Options& options) {
  Rehearsal rehearsal;
  const files::path save = files::path(rehearsal.folder()) / "store.json";
  // The save has to be in the folder before the store opens there, or the career would start from
  // nothing.
  if (options.from > 1) files::copy_file(options.SaveOf(options.from), save);
  Store::Open(rehearsal.folder());
  Engine engine;
  Career career(engine, options.seed);
  if (options.flights) career.onFlight = PrintFlight;

  std::vector<WorldRecord> records;
  WorldRecord::PrintHeading();
  for (int world = options.from; world <= options.to; ++world) {
    records.push_back(career.PlayWorld(world));
    records.back().Print();
    // Without a folder for saves, or if saving fails, the career simply goes on. Otherwise Save
    // comes before the copy, so that the copy has this world in it.
    if (options.saves.empty() || !Store::Save()) continue;
    files::create_directories(options.saves);
    files::copy_file(save, options.SaveOf(world + 1), files::copy_options::overwrite_existing);
  }
  return records;
}

// The percentage of its hit points that the world's boss loses in so many seconds to a new ship with lives to spare.
int DamageByNewShip(int world, double seconds) {
  constexpr int kSpareLives = 999;
  // A folder of its own, without the career's save, is what makes the ship a new one.
  Rehearsal rehearsal;
  Store::Open(rehearsal.folder());
  Engine engine;
  Phone phone(engine);
  // The boss waits in the last of the world's seven levels: for world 3 that is Level21.
  std::string level = "Level" + std::to_string(world * Campaign::kLevelsOfWorld);
  SelectLevelOfScene(level);
  Scenes::Load(level);
  phone.Wait(1);
  AllPlayerManager::LocalPlayer()->ChangeNumberLife(kSpareLives);
  // It would hardly get past the escort.
  for (; !Flight::Boss(); phone.Wait(1)) {
    for (auto& enemy : Scenes::FindAll<BaseEnemy>()) enemy->Die(EnemyKilledBy::Server);
  }
  Ref<BaseEnemy> boss = Flight::Boss();
  // Rounding up what is left keeps 100 for a beaten boss: with 1 of 1000 hit points left, 0.1 %
  // becomes 1 and the result is 99.
  return Flight::Fly(phone, seconds).won ? 100 : int(100 - std::ceil(100.0 * boss->currentHP / boss->maxHP));
}

void CheckThatUpgradesMatter(const std::vector<WorldRecord>& records, std::vector<std::string>& faults) {
  std::printf("\nWhat a ship that was never upgraded takes from each boss in twice the time:\n");
  for (const WorldRecord& record : records) {
    if (record.world < kUpgradesMatterFrom) continue;
    int percent = DamageByNewShip(record.world, 2 * record.bossSeconds);
    std::printf("%5d  %3d %%\n", record.world, percent);
    if (percent == 100) faults.push_back("a new ship beats the boss of world " + std::to_string(record.world));
  }
}

}  // namespace

int main(int count, char** words) try {
  Options options = ReadOptions(count, words);
  std::vector<std::string> faults;
  Log::SetOutput(false);
  // Listens before anything is played, so exceptions from the career and from the boss fights both
  // count, each with the scene it came from.
  Log::Listen([&](Log::Kind kind, std::string_view text) {
    if (kind == Log::kException) faults.push_back(Scenes::ActiveName() + ": " + std::string(text));
  });

  std::vector<WorldRecord> records = PlayCareer(options);
  WorldRecord::PrintIncome(records);
  for (const WorldRecord& record : records) std::ranges::copy(record.Faults(), std::back_inserter(faults));
  CheckThatUpgradesMatter(records, faults);
  for (const std::string& fault : faults) std::printf("FAULT: %s\n", fault.c_str());
  return faults.empty() ? 0 : 1;
} catch (const std::exception& error) {
  std::fprintf(stderr, "career: %s\n", error.what());
  return 1;
}
