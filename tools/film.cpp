// film LEVEL [SHIP'S LEVEL] [FILE.png]: plays a whole level; see the script tools/film.
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/data/content.h"
#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "tests/dodger.h"
#include "tools/rehearsal.h"
#include "tools/sheet.h"

namespace {

constexpr int kColumns = 15, kRows = 14;
constexpr double kArrival = 4;  // seconds

int InSight() {
  int count = 0;
  for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
    Vec2 at = enemy.position();
    count += std::abs(at.x) < 3.6f && std::abs(at.y) < 6.4f;
  }
  return count;
}

// What happened while a wave was the newest.
struct Wave {
  int number = 0;
  double start = 0;
  int seconds = 0, seen = 0, empty = 0, lives = 0;

  void Tell() const {
    if (number == 0) return;  // the ship arrives
    std::printf("wave %2d  at %3.0f s  %4.1f enemies in sight", number, start, double(seen) / seconds);
    if (empty > 1) std::printf(", none for %d s", empty);
    if (lives > 0) std::printf(", lives lost: %d", lives);
    std::puts("");
  }
};

bool Play(const char* level, int shipLevel, const char* file) {
  Dodger::TakeShip(shipLevel);
  Engine engine;
  Hand hand(engine);
  Sheet film(kColumns, kRows, 180, 320);
  Scenes::Load(level);
  hand.Wait(kArrival);
  auto& manager = static_cast<LevelManager&>(*LevelManagerCore::Instance());
  const MainScene& scene = *MainScene::Instance();
  PlayerInit& player = *AllPlayerManager::LocalPlayer();
  Dodger dodger(hand, player);
  Wave wave;
  for (int second = 0; second < kColumns * kRows && !scene.gameFinished; ++second) {
    if (manager.currentWave != wave.number) {
      wave.Tell();
      wave = {manager.currentWave, Time::Now()};
    }
    wave.lives += dodger.Play(1);
    int seen = InSight();
    ++wave.seconds;
    wave.seen += seen;
    wave.empty += seen == 0;
    film.Add(second % kColumns, second / kColumns);
  }
  wave.Tell();
  std::printf("%s after %.0f s, %d lives left, %d of %d shot, %d gold picked up\n", player.Life() > 0 ? "won" : "lost",
              Time::Now(), player.Life(), scene.numEnemyKilled, scene.totalEnemyCanDie,
              PanelUITop::Instance()->curCoin);
  return film.Save(file);
}

}  // namespace

int main(int count, char** words) {
  if (count > 1 && !Scenes::Exists(words[1])) Content::AddFolder(SOURCE_DIR "/tests/content");
  if (count < 2 || !Scenes::Exists(words[1]))
    return std::fprintf(stderr, "which level? For example: tools/film Level4 6\n"), 1;
  std::string file = std::filesystem::absolute(count > 3 ? words[3] : "film.png");
  Log::SetOutput(false);  // some bosses log every hit
  Log::Listen([](Log::Kind kind, std::string_view text) {
    if (kind != Log::kInfo) std::fprintf(stderr, "%.*s\n", int(text.size()), text.data());
  });
  Rehearsal rehearsal;
  std::filesystem::current_path(rehearsal.folder());
  return Play(words[1], count > 2 ? std::atoi(words[2]) : 0, file.c_str()) ? 0 : 1;
}
