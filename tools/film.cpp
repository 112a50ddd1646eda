// film LEVEL|WORLD|campaign [SHIP'S LEVEL] [seedN] [FILE.png]: plays levels and draws them; see the script tools/film.
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <optional>

#include "engine/data/content.h"
#include "engine/data/random.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/world/contacts.h"
#include "engine/world/layers.h"
#include "game/bosses/boss_action.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_balance.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/start/direct_start.h"
#include "tests/dodger.h"
#include "tests/war_fight.h"
#include "tools/campaign.h"
#include "tools/problems.h"
#include "tools/rehearsal.h"
#include "tools/sheet.h"

namespace {

// Plays levels with a ship that dodges, prints how each went, and lays pictures of them out on one
// sheet. Play does the flying and counting for all; FilmLevel, FilmWorld and FilmCampaign each
// give it a function that decides after every step whether there is a picture and where it goes.
// main picks one of the three from the first word and moves into the folder of a Rehearsal before
// anything is played. The exit code tells whether the sheet could be saved.
constexpr int kColumns = 15, kRows = 14;
constexpr double kArrival = 4;  // seconds
constexpr int kSpareLives = 50;

// Uses the same borders as BulletsInSight, so that the two counts fit together.
int InSight() {
  int count = 0;
  for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
    Vec2 at = enemy.position();
    count += std::abs(at.x) < 3.6f && std::abs(at.y) < 6.4f;
  }
  return count;
}

int BulletsInSight() {
  return int(Contacts::Overlapping({{-3.6f, -6.4f}, {3.6f, 6.4f}}, 1u << LayerNumber("EnemyBullet")).size());
}

// How much there is to see: enemies, their bullets, and above all a boss.
int Spectacle() {
  constexpr int kBoss = 1000;
  auto boss = Scenes::FindFirst<BossAction>();
  // A boss counts only once it has come down below a height of 5. Its 1000 then outweighs the
  // enemies and bullets of a moment without it.
  return InSight() + BulletsInSight() + (boss && boss->position().y < 5 ? kBoss : 0);
}

// What happened in a stretch of a level. The dodger plays in steps of a little more than a second.
struct Tally {
  double start = 0;
  int steps = 0, seen = 0, bullets = 0, empty = 0, lives = 0;

  void Add(int inSight, int livesLost) {
    ++steps;
    seen += inSight;
    bullets += BulletsInSight();
    // Counts steps, which Print gives as seconds, since a step takes about one.
    empty += inSight == 0;
    // A life gained in a step makes the loss negative. It counts as 0, so that it doesn't hide
    // lives lost elsewhere.
    lives += std::max(livesLost, 0);
  }
  void Print() const {
    std::printf("%4.1f enemies in sight, none for %2d s, %4.1f bullets, lives lost: %d", double(seen) / steps, empty,
                double(bullets) / steps, lives);
  }
};

struct Options {
  std::optional<int> shipLevel;  // by default the ship that the level is made for
  int seed = 1;
  std::string file = "film.png";
};

// Plays a level and prints how it went. `afterStep` gets the number of each step.
void Play(const std::string& level, const Options& options, bool byWave, const auto& afterStep) {
  Random::Seed(uint64_t(options.seed));
  options.shipLevel ? Dodger::TakeShip(*options.shipLevel) : Dodger::TakeShip(LevelBalance::Of(level));
  SelectLevelOfScene(level);
  Engine engine;
  Hand hand(engine);
  std::optional<WarLine> war;
  // Only for levels that WarBossOf knows. It is set up before the level loads and stays until the
  // flight is over.
  if (const WarBoss* boss = WarBossOf(level)) war.emplace(hand, *boss);
  Scenes::Load(level);
  hand.Wait(kArrival);
  auto& manager = static_cast<LevelManager&>(*LevelManagerCore::Instance());
  const MainScene& scene = *MainScene::Instance();
  PlayerInit& player = *AllPlayerManager::LocalPlayer();
  // Enough lives that a clumsy flight still goes on; the tallies show what it cost.
  player.ChangeNumberLife(kSpareLives);
  Dodger dodger(hand, player);
  Tally all;
  std::map<int, Tally> waves;
  // At most 210 steps, as many as FilmLevel's sheet has places. A level that needs longer is
  // reported as NOT ENDED.
  for (int step = 0; step < kColumns * kRows && !scene.gameFinished; ++step) {
    // The first step in a wave creates its tally with the present time as its start, and later
    // steps find it again. The wave is read before the dodger plays, so a step in which the next
    // wave begins still belongs to the old one.
    Tally& wave = waves.try_emplace(manager.currentWave, Time::Now()).first->second;
    int lost = dodger.Play(1);
    for (Tally* each : {&all, &wave}) each->Add(InSight(), lost);
    afterStep(step);
  }
  waves.erase(0);  // the ship arrives
  // Without `byWave` this goes through an empty map and prints nothing.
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

bool FilmLevel(const std::string& level, const Options& options) {
  Sheet film(kColumns, kRows, 180, 320);
  Play(level, options, true, [&](int step) { film.Add(step % kColumns, step / kColumns); });
  return film.Save(options.file.c_str());
}

// A row for each level, with every sixth step.
bool FilmWorld(int world, const Options& options) {
  constexpr int kEvery = 6;
  std::vector<std::string> levels = Campaign::LevelsOf(world);
  Sheet film(kColumns, int(levels.size()), 135, 240);
  for (int row = 0; const std::string& level : levels) {
    Play(level, options, false, [&](int step) {
      // Takes the middle of each six steps: steps 3, 9 and 15 go to columns 0, 1 and 2. Step 87
      // fills the last column, and later ones leave no picture.
      if (step % kEvery == kEvery / 2 && step / kEvery < kColumns) film.Add(step / kEvery, row);
    });
    ++row;
  }
  return film.Save(options.file.c_str());
}

// A column for each world, with the moment of each level at which most is in sight.
bool FilmCampaign(const Options& options) {
  Sheet film(Campaign::kWorlds, Campaign::kLevelsOfWorld, 180, 320);
  for (int world = 1; world <= Campaign::kWorlds; ++world) {
    // LevelsOf puts the two extra levels last, so this loop leaves them out.
    for (int row = 0; row < Campaign::kLevelsOfWorld; ++row) {
      // Below any possible count, so that even an empty first step gives a picture. Later steps
      // replace it only if they show more; of equals the earliest stays.
      int most = -1;
      Play(Campaign::LevelsOf(world)[size_t(row)], options, false, [&](int) {
        if (int spectacle = Spectacle(); spectacle > most) most = spectacle, film.Add(world - 1, row);
      });
    }
  }
  return film.Save(options.file.c_str());
}

}  // namespace

int main(int count, char** words) {
  std::string what = count > 1 ? words[1] : "";
  Options options;
  for (int i = 2; i < count; ++i) {
    std::string_view word = words[i];
    if (word.ends_with(".png"))
      options.file = word;
    else if (word.starts_with("seed"))
      options.seed = std::atoi(words[i] + 4);
    else
      options.shipLevel = std::atoi(words[i]);
  }
  // "world3" gives 3. Anything that gives no valid number is taken for the name of a level and
  // checked below.
  int world = what.starts_with("world") ? std::atoi(what.c_str() + 5) : 0;
  bool isWorld = world >= 1 && world <= Campaign::kWorlds, isLevel = !isWorld && what != "campaign";
  // The test levels are added only if the game itself has no level of that name.
  if (isLevel && !Scenes::Exists(what)) Content::AddFolder(SOURCE_DIR "/tests/content");
  if (isLevel && !Scenes::Exists(what))
    return std::fprintf(stderr, "which level or world? For example: tools/film Level4\n"), 1;
  // Has to come before the change of folder below, or a relative name would end up in the
  // rehearsal's folder.
  options.file = std::filesystem::absolute(options.file);
  PrintOnlyProblems();
  Rehearsal rehearsal;
  std::filesystem::current_path(rehearsal.folder());
  return (isLevel ? FilmLevel(what, options) : isWorld ? FilmWorld(world, options) : FilmCampaign(options)) ? 0 : 1;
}
