// film LEVEL|WORLD [SHIP'S LEVEL] [FILE.png]: plays a whole level, or all of a world; see the script tools/film.
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <optional>

#include "engine/data/content.h"
#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_balance.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/start/direct_start.h"
#include "tests/dodger.h"
#include "tools/campaign.h"
#include "tools/rehearsal.h"
#include "tools/sheet.h"

namespace {

constexpr int kColumns = 15, kRows = 14;
constexpr double kArrival = 4;  // seconds
constexpr int kSpareLives = 50;

int InSight() {
  int count = 0;
  for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
    Vec2 at = enemy.position();
    count += std::abs(at.x) < 3.6f && std::abs(at.y) < 6.4f;
  }
  return count;
}

// What happened in a stretch of a level. The dodger plays in steps of a little more than a second.
struct Tally {
  double start = 0;
  int steps = 0, seen = 0, empty = 0, lives = 0;

  void Add(int inSight, int livesLost) {
    ++steps;
    seen += inSight;
    empty += inSight == 0;
    lives += std::max(livesLost, 0);
  }
  void Print() const {
    std::printf("%4.1f enemies in sight, none for %2d s, lives lost: %d", double(seen) / steps, empty, lives);
  }
};

// Plays a level and prints how it went. `afterStep` gets the number of each step.
void Play(const std::string& level, std::optional<int> shipLevel, bool byWave, const auto& afterStep) {
  shipLevel ? Dodger::TakeShip(*shipLevel) : Dodger::TakeShip(LevelBalance::Of(level));
  SelectLevelOfScene(level);
  Engine engine;
  Hand hand(engine);
  Scenes::Load(level);
  hand.Wait(kArrival);
  auto& manager = static_cast<LevelManager&>(*LevelManagerCore::Instance());
  const MainScene& scene = *MainScene::Instance();
  PlayerInit& player = *AllPlayerManager::LocalPlayer();
  player.ChangeNumberLife(kSpareLives);
  Dodger dodger(hand, player);
  Tally all;
  std::map<int, Tally> waves;
  for (int step = 0; step < kColumns * kRows && !scene.gameFinished; ++step) {
    Tally& wave = waves.try_emplace(manager.currentWave, Time::Now()).first->second;
    int lost = dodger.Play(1);
    for (Tally* each : {&all, &wave}) each->Add(InSight(), lost);
    afterStep(step);
  }
  waves.erase(0);  // the ship arrives
  for (const auto& [number, wave] : byWave ? waves : decltype(waves){}) {
    std::printf("wave %2d at %3.0f s: ", number, wave.start);
    wave.Print();
    std::puts("");
  }
  std::printf("%-10s %s after %3.0f s: ", level.c_str(), scene.gameFinished ? "ended" : "NOT ENDED", Time::Now());
  all.Print();
  std::printf(", %d of %d shot, %d gold picked up\n", scene.numEnemyKilled, scene.totalEnemyCanDie,
              PanelUITop::Instance()->curCoin);
}

bool FilmLevel(const std::string& level, std::optional<int> shipLevel, const std::string& file) {
  Sheet film(kColumns, kRows, 180, 320);
  Play(level, shipLevel, true, [&](int step) { film.Add(step % kColumns, step / kColumns); });
  return film.Save(file.c_str());
}

// A row for each level, with every sixth step.
bool FilmWorld(int world, std::optional<int> shipLevel, const std::string& file) {
  constexpr int kEvery = 6;
  std::vector<std::string> levels = Campaign::LevelsOf(world);
  Sheet film(kColumns, int(levels.size()), 135, 240);
  for (int row = 0; const std::string& level : levels) {
    Play(level, shipLevel, false, [&](int step) {
      if (step % kEvery == kEvery / 2 && step / kEvery < kColumns) film.Add(step / kEvery, row);
    });
    ++row;
  }
  return film.Save(file.c_str());
}

}  // namespace

int main(int count, char** words) {
  std::string what = count > 1 ? words[1] : "", file = "film.png";
  std::optional<int> shipLevel;
  for (int i = 2; i < count; ++i) {
    if (std::string_view(words[i]).ends_with(".png"))
      file = words[i];
    else
      shipLevel = std::atoi(words[i]);
  }
  int world = what.starts_with("world") ? std::atoi(what.c_str() + 5) : 0;
  bool isWorld = world >= 1 && world <= Campaign::kWorlds;
  if (!isWorld && !Scenes::Exists(what)) Content::AddFolder(SOURCE_DIR "/tests/content");
  if (!isWorld && !Scenes::Exists(what))
    return std::fprintf(stderr, "which level or world? For example: tools/film Level4\n"), 1;
  file = std::filesystem::absolute(file);
  Log::SetOutput(false);  // some bosses log every hit
  Log::Listen([](Log::Kind kind, std::string_view text) {
    if (kind != Log::kInfo) std::fprintf(stderr, "%.*s\n", int(text.size()), text.data());
  });
  Rehearsal rehearsal;
  std::filesystem::current_path(rehearsal.folder());
  return (isWorld ? FilmWorld(world, shipLevel, file) : FilmLevel(what, shipLevel, file)) ? 0 : 1;
}
